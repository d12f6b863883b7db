import icons from '../../styles/section-icons.css' with { loader: 'file' };

/** Adds the icons that several sections show. */
export function addSharedIcons(document: Document): void {
  addIcons(document, icons);
}

/**
 * Adds a sheet of icons. No page waits for it: until it is there, their places are empty. The icons of one section
 * come with its layout, which imports their sheet as a file.
 */
export function addIcons(document: Document, sheet: string): void {
  if (document.head.querySelector(`link[href="${sheet}"]`)) return;
  const link = document.createElement('link');
  const attributes = { rel: 'stylesheet', href: sheet, media: 'print', onload: "this.media = 'all'" };
  for (const [name, value] of Object.entries(attributes)) link.setAttribute(name, value);
  link.setAttribute('data-beasties-skip', '');
  document.head.appendChild(link);
}
