/** Hours, minutes and seconds, each with two digits at least. */
export function writeRemainingTime(seconds: number): string {
  const whole = Math.max(Math.floor(seconds), 0);
  return [Math.floor(whole / 3600), Math.floor((whole % 3600) / 60), whole % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
}
