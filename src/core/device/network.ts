export abstract class Network {
  abstract isConnected(): Promise<boolean>;
}
