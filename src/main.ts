import { bootstrapApplication } from '@angular/platform-browser';
import { productionBuild } from '@app/base/settings/build-kind';
import { loadStaticTranslations } from '@app/base/translations';
import { provideDeviceServices } from '@app/device/provide-device-services';
import { AppComponent } from './app/app.component';
import { appConfig } from './app/app.config';
import { loadDevelopmentWizards } from './app/routes/development-pages';

async function start(): Promise<void> {
  // The first page speaks the language of the device at once.
  const [deviceServices] = await Promise.all([provideDeviceServices(), loadStaticTranslations(navigator.language)]);
  const developmentWizards = await loadDevelopmentWizards?.();
  await bootstrapApplication(AppComponent, appConfig({ deviceServices, developmentWizards }));
}

if (productionBuild) {
  // What participants run writes nothing to the console, errors included.
  console.log = console.warn = console.info = console.error = () => undefined;
}
// Whoever looks at the stack in the midst of the script's first run, as developer tools do at each request, has the
// engine read all of it a second time.
Promise.resolve()
  .then(start)
  .catch((failure) => console.error(failure));
