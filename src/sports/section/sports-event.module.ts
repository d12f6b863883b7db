import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { sportsRoutes } from './sports-routes';

@NgModule({ imports: [RouterModule.forChild(sportsRoutes)] })
export class KqSportsEventModule {}
