/** What a text field is for; the device chooses its keyboard by it. */
export const InputType = {
  TEXT: 'text',
  PASSWORD: 'password',
  NUMBER: 'number',
  TEL: 'tel',
  EMAIL: 'email',
  SEARCH: 'search',
  URL: 'url',
} as const;
export type InputType = (typeof InputType)[keyof typeof InputType];

/** Icons of the button at the end of a field. */
export const InputUtilIcon = {
  HELP: 'help-circle',
  MORE: 'ellipsis-horizontal',
  EYE: 'eye',
  EYE_OFF: 'eye-off',
  PEOPLE: 'people-outline',
} as const;
export type InputUtilIcon = (typeof InputUtilIcon)[keyof typeof InputUtilIcon];
