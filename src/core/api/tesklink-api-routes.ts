import { Service } from '@angular/core';
import { environment } from '@app/environments/environment';

/** The addresses of the cross-centre platform. */
@Service()
export class TesklinkApiRoutes {
  private readonly baseUrl = environment.tesklinkUrl;

  refreshTokenUrl(): string {
    return this.baseUrl + 'token/refresh';
  }

  getApplicationsUrl(): string {
    return this.baseUrl + 'getApplicationsFromSocialNetwork';
  }

  /** The centre's id is appended. */
  getApplicationUrl(): string {
    return this.baseUrl + 'application/';
  }

  createAndBindNewAccountUrl(): string {
    return this.baseUrl + 'user/createTeskAccountAndBind';
  }

  isApplicationInSocialUrl(): string {
    return this.baseUrl + 'application/applicationIsInSocial';
  }

  requestAccountDeletionUrl(): string {
    return this.baseUrl + 'secure/user/requestAccountDeletion';
  }

  changePasswordUrl(): string {
    return this.baseUrl + 'secure/user/changePassword';
  }

  changeUsernameUrl(): string {
    return this.baseUrl + 'secure/user/changeUsername';
  }

  createAccountUrl(): string {
    return this.baseUrl + 'user/createAccount';
  }
}
