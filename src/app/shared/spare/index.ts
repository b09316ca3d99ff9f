// Asked for together with the rest of the shared pieces, though no page of the app uses them so far.
export * from './add-host.directive';
export * from './element-functions';
export * from './ui-action';
