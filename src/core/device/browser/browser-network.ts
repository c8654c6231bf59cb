import { Network } from '../network';

export class BrowserNetwork extends Network {
  isConnected(): Promise<boolean> {
    return Promise.resolve(navigator.onLine);
  }
}
