import { Component, inject } from '@angular/core';
import { ActivatedRoute, type Routes } from '@angular/router';
import { RoutingService } from '../../navigation/routing.service';
import { ErrorPage } from './error.page';

@Component({
  selector: 'app-unbuilt',
  imports: [ErrorPage],
  template: '<app-error />',
  // The page inside must fill this one.
  styles: 'app-error { display: contents }',
})
export class UnbuiltPage {
  constructor() {
    const { requiredKeys } = inject(ActivatedRoute).snapshot.data;
    if (requiredKeys.length) void inject(RoutingService).checkParams(requiredKeys);
  }
}

export const unbuiltPage = (requiredKeys: string[]): Routes => [{ path: '**', component: UnbuiltPage, data: { requiredKeys } }];
