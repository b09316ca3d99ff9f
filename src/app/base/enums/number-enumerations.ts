// The server sends the names of these members, the client's own values carry the numbers: compare by `enumToString`.

export enum FsaRequestStatus {
  OPEN,
  PENDING,
  CONFIRMED,
  REJECTED,
}

export enum ElectionStatus {
  NEW,
  ACTIVE,
  DONE,
  OPEN,
  CLOSED,
}

/** The lower the number, the more severe. */
export enum MessageSeverity {
  SEVERE,
  ERROR,
  WARNING,
  INFO,
  CONFIRMATION,
}
