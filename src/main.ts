import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy } from '@angular/router';
import { IonApp, IonRouterOutlet, provideIonicAngular, IonicRouteStrategy } from '@ionic/angular';
@Component({ selector: 'app-root', imports: [IonApp, IonRouterOutlet], template: '<ion-app><ion-router-outlet /></ion-app>' })
class AppComponent {}
bootstrapApplication(AppComponent, { providers: [provideIonicAngular({ useSetInputAPI: true, innerHTMLTemplatesEnabled: true }), provideRouter([]), { provide: RouteReuseStrategy, useClass: IonicRouteStrategy }] });
