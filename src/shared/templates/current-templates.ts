import type { ContentTemplate, TemplatesFile } from '../../core/wire/content';

/** The file without the entries that are over or have yet to begin. One with a date that cannot be read is left out. */
export function currentTemplates(file: TemplatesFile, now: Date): TemplatesFile {
  const isCurrent = ({ startDate, endDate }: ContentTemplate): boolean =>
    (startDate == null || new Date(startDate) < now) && (endDate == null || new Date(endDate) > now);
  return Object.fromEntries(Object.entries(file).map(([anchor, templates]) => [anchor, templates.filter(isCurrent)]));
}
