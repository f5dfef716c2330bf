// Builds the app for the development server when its sources have changed.
import { buildApp } from './project.mjs';

await buildApp();
