import { HttpTransportType, HubConnectionBuilder, LogLevel } from '@microsoft/signalr';
import type { HubConnection } from './hub-connection';

/** A new connection to a hub, not started yet. This file brings the protocol's client: only load it on demand. */
export function createHubConnection(address: string): HubConnection {
  return new HubConnectionBuilder()
    .withUrl(address, { skipNegotiation: true, transport: HttpTransportType.WebSockets })
    .configureLogging(LogLevel.None)
    .build();
}
