import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { OperatorFiles } from '../../core/http/platform-api';
import type { PointsOfSale } from '../../core/wire/points-of-sale';

@Injectable({ providedIn: 'root' })
export class AboutService {
  private readonly files = inject(OperatorFiles);

  getPointsOfSale(): Observable<PointsOfSale> {
    return this.files.get('points-of-sale.json');
  }
}
