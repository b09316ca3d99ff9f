type PhoneNumberRules = typeof import('./phone-number-rules');

let loading: Promise<PhoneNumberRules> | undefined;
let loaded: PhoneNumberRules | undefined;

/** The rules carry the numbering plans of the world, so they come with the first phone number and not at start. */
export function loadPhoneNumberRules(): Promise<PhoneNumberRules> {
  loading ??= import('./phone-number-rules').then(
    (rules) => (loaded = rules),
    (failure: unknown) => {
      loading = undefined;
      throw failure;
    },
  );
  return loading;
}

export function loadedPhoneNumberRules(): PhoneNumberRules | undefined {
  return loaded;
}
