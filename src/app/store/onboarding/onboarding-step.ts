/** The steps of the onboarding; each name is also the end of its page's address. */
export enum OnboardingStep {
  WELCOME = 'welcome',
  CURRENCY = 'currency',
  FORMAT = 'format',
  DATE_OF_BIRTH = 'dob-capture',
  CONTACT_DATA = 'contact-data',
  SECURITY_APP_INTRO = 'security-app-intro',
  SECURITY_APP_ACTIVATION = 'security-app-activation',
  SECURITY_APP_FINAL = 'security-app-final',
  SECURITY_PHONE_INTRO = 'security-phone-intro',
  SECURITY_PHONE = 'security-phone',
  SECURITY_CODE = 'security-code',
  SECURITY_FINAL = 'security-final',
  SECURITY_SKIP = 'security-skip',
  AGREEMENTS_INTRO = 'agreements-intro',
  AGREEMENTS = 'agreements',
}
