type QueryValue = string | number | boolean | Date | null | undefined;
export type QueryParameters = Readonly<Record<string, QueryValue | readonly QueryValue[]>>;

/** The query text of the parameters, beginning with "?". Absent values are left out, lists repeat their name. */
export function toQueryString(parameters: QueryParameters): string {
  const pairs = Object.entries(parameters).flatMap(([name, value]) =>
    (Array.isArray(value) ? (value as QueryValue[]) : [value as QueryValue])
      .filter((single) => single !== null && single !== undefined)
      .map((single) => `${encodeURIComponent(name)}=${encodeURIComponent(asText(single))}`),
  );
  return `?${pairs.join('&')}`;
}

function asText(value: NonNullable<QueryValue>): string {
  return value instanceof Date ? value.toISOString() : String(value);
}
