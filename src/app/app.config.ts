import {
  ApplicationConfig,
  Injectable,
  provideAppInitializer,
  provideZoneChangeDetection,
} from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { ModalController } from '@ionic/angular/modal-controller';
import { initialize } from '@ionic/core/components';
import { TranslateLoader, provideTranslateService } from '@ngx-translate/core';
import { from } from 'rxjs';
import { PAGES } from './navigation/page-registry';
import { pages } from './pages';

/** The translation tables lie beside the app. */
@Injectable()
class TableLoader implements TranslateLoader {
  getTranslation(language: string) {
    return from(fetch(`./assets/i18n/${language}.json`).then((answer) => answer.json()));
  }
}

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
    ModalController,
    provideTranslateService({ loader: { provide: TranslateLoader, useClass: TableLoader } }),
    { provide: PAGES, useValue: pages },
  ],
};
