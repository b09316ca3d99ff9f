/** An error that comes back on every turn must not flood the server. */
export const logsPerRun = 20;
