/** The picture of a horse-race bet type, in the look of a boosted one where it is. */
export function betTypePicture(betTypeId: number, booster: boolean, iconUrl?: string | null): string {
  const address = iconUrl || `/assets/images/horse-racing/bettype-${betTypeId}.svg`;
  return booster ? address.replace(/(?=\.[^.]*$)/, '-booster') : address;
}
