/** The moment a control takes what was typed and validates it. */
export const FormUpdateMode = { BLUR: 'blur', CHANGE: 'change', SUBMIT: 'submit' } as const;
export type FormUpdateMode = (typeof FormUpdateMode)[keyof typeof FormUpdateMode];
