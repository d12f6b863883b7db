import type { ContentTemplate, TemplatesFile } from '../../core/wire/content';

/**
 * The file without the entries that are over or have yet to begin. One with a date that cannot be read is left out, and
 * so is whatever else an operator's hand may have left in the file: it must not take the others with it.
 */
export function currentTemplates(file: TemplatesFile, now: Date): TemplatesFile {
  const isCurrent = (template: ContentTemplate | null): boolean => {
    if (!template?.type) return false;
    const { startDate, endDate } = template;
    return (startDate == null || new Date(startDate) < now) && (endDate == null || new Date(endDate) > now);
  };
  const entries = Object.entries((file as TemplatesFile | null) ?? {});
  return Object.fromEntries(
    entries.map(([anchor, templates]) => [anchor, Array.isArray(templates) ? templates.filter(isCurrent) : []]),
  );
}
