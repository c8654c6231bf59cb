import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import { ResponseStatus } from '@app/models/common/enumerations';

/** Asks the server to send a member the way to a new password. */
@Service()
export class GenerateNewPasswordCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** True for any answer: whether an account of that name exists is nobody's business. Without one the message may be on its way. */
  async execute(usernameOrEmail: string): Promise<boolean> {
    const center = this.utilitiesService.isPersonalizedApp() ? { id_application: customization.filterApp } : {};
    const params = { username_email: usernameOrEmail, ...center };
    const { code, success } = await this.authService.send(this.apiRoutes.getNewPasswordCodeUrl(), params, { isPublic: true });
    return success === ResponseStatus.SUCCESS || code !== undefined;
  }
}
