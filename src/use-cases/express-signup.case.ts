import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber, readText } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import { replyError } from '@app/models/common/reply-error';
import { firstValueFrom } from 'rxjs';
import { ErrorTextService } from './error-text.service';
import type { UseCaseResult } from '@app/models/common/use-case-result';

/** What a centre's sign-up link says. */
export interface SignupLink {
  idApplication: number;
  /** Sent back as it came. */
  signature: string;
  tags: (number | string)[];
  items: number[];
  memberships: number[];
  tickets: number[];
  vouchers: number[];
}

export interface ExpressSignupResult extends UseCaseResult {
  idUser?: number;
  token?: string;
}

/** Registers somebody who came with a centre's link. */
@Service()
export class ExpressSignupCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly errorTextService = inject(ErrorTextService);

  /** The values are keyed "fields[5]". Without a message no answer came: the account may have been made. */
  async execute(
    { idApplication, signature, tags, items, memberships, tickets, vouchers }: SignupLink,
    values: Readonly<Record<string, unknown>>,
    wishes: { news: boolean; promotions: boolean },
  ): Promise<ExpressSignupResult> {
    const lists = Object.entries({ tags, memberships, pos_items: items, tickets, vouchers })
      .filter(([, list]) => list.length)
      .map(([name, list]) => [name, JSON.stringify(list)]);
    const params = {
      receive_mail_events: wishes.news,
      receive_marketing_promotions: wishes.promotions,
      id_application: idApplication,
      signature,
      ...Object.fromEntries(lists),
      ...Object.fromEntries(Object.entries(values).filter(([, value]) => value !== '' && value !== null)),
    } as ApiParams;
    const reply = await firstValueFrom(this.authService.callApi(this.apiRoutes.expressSignupUrl(), ApiMethod.POST, params));
    if (!reply) return { success: ResponseStatus.API_ERROR };
    const data = replyData(reply);
    const [idUser, token] = [readNumber(data?.['id_user']), readText(data?.['token'])];
    if (reply['success'] === true && idUser && token) return { success: ResponseStatus.SUCCESS, idUser, token };
    const message = this.errorTextService.getErrorText('error.', replyError(reply) ?? 'unknown');
    return { success: ResponseStatus.API_ERROR, message };
  }
}
