import { ApplicationConfig, Injectable, provideZoneChangeDetection } from '@angular/core';
import { provideIonicAngular } from '@ionic/angular';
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

export const appConfig: ApplicationConfig = {
  providers: [
    provideZoneChangeDetection({ eventCoalescing: true }),
    provideIonicAngular({
      mode: 'ios',
      backButtonText: '',
      // The app's own handler decides what the device's back key does.
      hardwareBackButton: false,
      scrollAssist: false,
    }),
    provideTranslateService({ loader: { provide: TranslateLoader, useClass: TableLoader } }),
    { provide: PAGES, useValue: pages },
  ],
};
