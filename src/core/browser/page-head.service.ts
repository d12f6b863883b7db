import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Title } from '@angular/platform-browser';
import type { SearchEngineData } from '../wire/operator-configuration';

/** The head of the document: title, descriptions and links, each written once however often it is set. */
@Injectable({ providedIn: 'root' })
export class PageHeadService {
  private readonly document = inject(DOCUMENT);
  private readonly title = inject(Title);

  get hasDescription(): boolean {
    return !!this.document.querySelector('meta[name*="description"]');
  }

  setTitle(title: string): void {
    this.title.setTitle(title);
  }

  setSearchEngineData({ title, description, keywords }: SearchEngineData): void {
    this.title.setTitle(title);
    if (description) this.setMeta('description', description);
    if (keywords) this.setMeta('keywords', keywords);
  }

  /** Sets the address of the link with this relation, and adds the link where there is none. */
  setLink(relation: string, href: string, attributes: Record<string, string> = {}): void {
    const link = this.document.querySelector(`link[rel~="${relation}"]`) ?? this.document.createElement('link');
    for (const [name, value] of Object.entries({ rel: relation, href, ...attributes })) link.setAttribute(name, value);
    if (!link.parentNode) this.document.head.appendChild(link);
  }

  private setMeta(name: string, content: string): void {
    const meta = this.document.querySelector(`meta[name="${name}"]`) ?? this.document.createElement('meta');
    meta.setAttribute('name', name);
    meta.setAttribute('content', content);
    if (!meta.parentNode) this.document.head.appendChild(meta);
  }
}
