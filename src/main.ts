import { bootstrapApplication } from '@angular/platform-browser';
import { MyApp } from './app/my-app';
import { appConfig } from './app/app.config';

bootstrapApplication(MyApp, appConfig).catch((failure) => console.error(failure));
