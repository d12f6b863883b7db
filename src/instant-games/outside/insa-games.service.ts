import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ScriptLoaderService } from '../../core/browser/script-loader.service';
import { BettingApi } from '../../core/http/platform-api';

export interface InsaGamesAuthToken {
  token: string;
  /** In seconds. */
  expiresIn: number;
}

/** The game studio brings an element for its games, and knows a customer by a token of a few minutes. */
@Injectable({ providedIn: 'root' })
export class InsaGamesService {
  private readonly api = inject(BettingApi);
  private readonly scripts = inject(ScriptLoaderService);
  private failures = 0;

  generateAuthToken(): Observable<InsaGamesAuthToken> {
    return this.api.get('insagames/token');
  }

  /** Loads the element's script from the studio's folder. Fails when it does not come. */
  loadElement(folder: string | undefined): Observable<true> {
    // Only browsers without modules load it.
    this.scripts.load(folder && `${folder}insa-games.js`, { id: 'script-insagames', attributes: { nomodule: '' } });
    // A browser never asks twice for a module that it could not load, except under another address.
    const address = folder && `${folder}insa-games.esm.js${this.failures ? `?${this.failures}` : ''}`;
    return this.scripts.load(address, { id: 'script-insagames-esm', attributes: { type: 'module' } }).pipe(
      map((isLoaded) => {
        if (isLoaded) return isLoaded;
        this.failures++;
        throw new Error("The studio's script is missing.");
      }),
    );
  }
}
