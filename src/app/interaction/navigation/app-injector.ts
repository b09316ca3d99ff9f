import type { Injector } from '@angular/core';

/** The application's injector for objects that are made outside of injection; unset until the root component starts. */
export class AppInjector {
  static injector?: Injector;
}
