import { inject, Pipe, type PipeTransform } from '@angular/core';
import { UrlFriendlyGeneratorService } from '../../routing/url-friendly-generator.service';
import { ScopeToken } from '../../configuration/tokens';
import { UrlConfiguration } from '../../configuration/url-configuration';
import { Scope } from '../../wire/configuration-enumerations';
import { type EventLinkInput, eventLink } from './event-link';

/** Route segments of an event's page, from the event itself or from its line on the bet slip. */
@Pipe({ name: 'kqEventLink', pure: false })
export class KqEventLinkPipe implements PipeTransform {
  private readonly slugs = inject(UrlFriendlyGeneratorService);
  private readonly readable = inject(ScopeToken) === Scope.Customer;
  private input?: EventLinkInput | null;
  private segments: (string | number)[] | null = null;

  transform(input: EventLinkInput | null | undefined): (string | number)[] | null {
    if (input !== this.input) {
      this.input = input;
      this.segments = input
        ? eventLink(input, this.readable ? (text) => this.slugs.getUrlFriendlyText(text) : null)
        : null;
    }
    return this.segments;
  }
}

/** Addresses that begin with "//" get the secure scheme. */
@Pipe({ name: 'kqToSecureUrl' })
export class KqToSecureUrlPipe implements PipeTransform {
  transform(address: string): string {
    return address.startsWith('https:') ? address : `https:${address}`;
  }
}

@Pipe({ name: 'kqVirtualTeamImageLink' })
export class KqVirtualTeamImageLinkPipe implements PipeTransform {
  private readonly urls = inject(UrlConfiguration);

  transform(team: string): string {
    return `${this.urls.virtualTeamsFlagsBaseUrl}${team}.png`;
  }
}
