/** The state of a real-time connection. */
export const ConnectionStatus = { Connecting: 'Connecting', Connected: 'Connected', Closed: 'Closed' } as const;
export type ConnectionStatus = (typeof ConnectionStatus)[keyof typeof ConnectionStatus];

/** Why a real-time connection ended. */
export const DisconnectReason = {
  ManualDisconnect: 'Manual Disconnect',
  TimeoutDisconnect: 'Timeout Disconnect',
  ErrorDisconnect: 'Error Disconnect',
  InvalidToken: 'Invalid Token',
} as const;
export type DisconnectReason = (typeof DisconnectReason)[keyof typeof DisconnectReason];
