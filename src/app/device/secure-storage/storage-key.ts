/** What the app keeps in the phone's secure store. Under another key, participants would lose what they have there. */
export const StorageKey = {
  ACCOUNTS: 'user-accounts',
  ACCEPTED_PRIVACY_POLICIES: 'privacy-policies-accepted',
  READ_NOTIFICATIONS: 'read-notifications',
  COMPLETE_TUTORIALS: 'complete-tutorials',
} as const;
