export * from './cultures';
export { loadRemainingStaticTranslations, loadStaticTranslations } from './static-texts';
export * from './static-translations';
export * from './translation-parser';
export * from './translator';
