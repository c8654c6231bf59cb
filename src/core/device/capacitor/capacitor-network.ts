import { Network } from '../network';

export class CapacitorNetwork extends Network {
  async isConnected(): Promise<boolean> {
    const { Network: network } = await import('@capacitor/network');
    return (await network.getStatus()).connected;
  }
}
