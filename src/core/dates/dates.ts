/** Adds months in place. A day that the target month lacks rolls over into the next one. */
export function addMonthsToDate(date: Date, months: number): Date {
  date.setMonth(date.getMonth() + months);
  return date;
}
