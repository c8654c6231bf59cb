import { Service } from '@angular/core';
import { LocalStorageService } from './local-storage.service';
import { StorageKey } from './storage-key';

/** The tokens of the back office and of the cross-centre platform, stored as raw texts. */
@Service()
export class TokenService {
  setSportTokens(token: string, recoveryToken?: string | null): void {
    LocalStorageService.setStorageData(StorageKey.SPORT_TOKEN, token);
    if (recoveryToken) this.setSportRecoveryToken(recoveryToken);
  }

  setSportRecoveryToken(recoveryToken: string): void {
    LocalStorageService.setStorageData(StorageKey.RECOVERY_TOKEN, recoveryToken);
  }

  getSportTokenFromCache(): string | null {
    return LocalStorageService.getStorageData(StorageKey.SPORT_TOKEN);
  }

  getRecoveryTokenFromCache(): string | null {
    return LocalStorageService.getStorageData(StorageKey.RECOVERY_TOKEN);
  }

  setSocialTokens(token: string, refreshToken: string): void {
    LocalStorageService.setStorageData(StorageKey.SOCIAL_TOKEN, token);
    LocalStorageService.setStorageData(StorageKey.SOCIAL_RECOVERY_TOKEN, refreshToken);
  }

  getSocialTokenFromCache(): string | null {
    return LocalStorageService.getStorageData(StorageKey.SOCIAL_TOKEN);
  }

  getSocialRecoveryTokenFromCache(): string | null {
    return LocalStorageService.getStorageData(StorageKey.SOCIAL_RECOVERY_TOKEN);
  }
}
