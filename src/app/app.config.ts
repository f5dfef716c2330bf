import {
  ApplicationConfig,
  provideAppInitializer,
  provideZoneChangeDetection,
} from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';
import { LATER_PAGES, PAGES } from './navigation/page-registry';
import { pages } from './pages';

const SCREEN_FRAMEWORK = {
  mode: 'ios' as const,
  backButtonText: '',
  // The app's own handler decides what the device's back key does.
  hardwareBackButton: false,
  scrollAssist: false,
  animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
};

export const appConfig: ApplicationConfig = {
  providers: [
    provideZoneChangeDetection({ eventCoalescing: true }),
    // What the framework's own provider does, less the router that it brings along.
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(SCREEN_FRAMEWORK);
    }),
    { provide: ConfigToken, useValue: SCREEN_FRAMEWORK },
    AngularDelegate,
    { provide: PAGES, useValue: pages },
    {
      provide: LATER_PAGES,
      useValue: async () => (await import('./registry')).laterPages,
    },
  ],
};
