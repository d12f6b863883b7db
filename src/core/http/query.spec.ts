import { QueryBuilderService } from './query-builder.service';
import { type QueryParameters, toQueryString } from './query-string';

describe('queries', () => {
  it.each<[QueryParameters, string]>([
    [
      { offset: 0, length: 21, entryPointId: null, betTypeIds: [5, 7], searchTerm: 'a b&c' },
      '?offset=0&length=21&betTypeIds=5&betTypeIds=7&searchTerm=a%20b%26c',
    ],
    [{ willBeLive: false, text: '', ids: [] }, '?willBeLive=false&text='],
    [{ from: new Date('2024-03-01T11:00:00+01:00') }, '?from=2024-03-01T10%3A00%3A00.000Z'],
    [{ date: null, time: undefined }, '?'],
  ])('writes %j', (parameters, text) => {
    expect(toQueryString(parameters)).toBe(text);
    const params = new QueryBuilderService().buildHttpParams(parameters);
    expect(new URLSearchParams(params.toString()).toString()).toBe(new URLSearchParams(text).toString());
  });
});
