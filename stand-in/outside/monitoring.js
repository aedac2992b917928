/** Plays the monitoring service: it keeps what it is told of faults. */
const noticed = [];
globalThis.newrelic = {
  noticed,
  noticeError: (error, attributes) => noticed.push({ message: error.message, ...attributes }),
  setUserId: () => {},
  setApplicationVersion: () => {},
};
