/** A computed colour as the outside services want it: "rgba(0, 108, 167, 0.5)" is "#006ca7". */
export function hexColor(computed: string): string {
  const parts = computed.replace(/^rgba?\(|[\s)]/g, '').split(',');
  return `#${parts
    .slice(0, 3)
    .map((part) => Number.parseInt(part, 10).toString(16).padStart(2, '0'))
    .join('')}`;
}
