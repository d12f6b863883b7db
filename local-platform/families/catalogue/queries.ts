import type { Request } from 'express';
import { type Language, languageOf } from '../../world/text.ts';

/** What a request asks for: every value of a query key, whether it comes once or repeated. */
export class Query {
  readonly language: Language;
  private readonly values: Record<string, unknown>;

  constructor(request: Request) {
    this.language = languageOf(request.headers['accept-language']);
    this.values = request.query;
  }

  text(key: string): string | undefined {
    return this.texts(key)[0];
  }

  texts(key: string): string[] {
    const value = this.values[key];
    return (Array.isArray(value) ? value : [value]).filter((one) => typeof one === 'string' && one !== '') as string[];
  }

  number(key: string): number | undefined {
    return this.numbers(key)[0];
  }

  numbers(key: string): number[] {
    return this.texts(key)
      .map(Number)
      .filter((value) => !Number.isNaN(value));
  }

  time(key: string): number | undefined {
    const time = Date.parse(this.text(key) ?? '');
    return Number.isNaN(time) ? undefined : time;
  }

  /** The wanted part of a list. Without a length the platform decides. */
  page<T>(list: readonly T[], usual = 20): T[] {
    const offset = this.number('offset') ?? 0;
    return list.slice(offset, offset + (this.number('length') ?? usual));
  }
}
