import icons from '../../styles/section-icons.css' with { loader: 'file' };

const ID = 'section-icons';

/** Adds the icons that only sections show. No page waits for them: until they are there, their places are empty. */
export function addSectionIcons(document: Document): void {
  if (document.getElementById(ID)) return;
  const link = document.createElement('link');
  const attributes = { id: ID, rel: 'stylesheet', href: icons, media: 'print', onload: "this.media = 'all'" };
  for (const [name, value] of Object.entries(attributes)) link.setAttribute(name, value);
  link.setAttribute('data-beasties-skip', '');
  document.head.appendChild(link);
}
