/** Tells which environment and data centre an address belongs to. */
export * as DowntimeHandler from './downtime-handler';
