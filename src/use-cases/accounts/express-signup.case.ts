import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { ResponseStatus } from '@app/models/common/enumerations';
import { readNumber, readText } from '@app/models/common/read';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';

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

  /** The values are keyed "fields[5]". */
  execute(
    { idApplication, signature, tags, items, memberships, tickets, vouchers }: SignupLink,
    values: Readonly<Record<string, unknown>>,
    wishes: { news: boolean; promotions: boolean },
  ): Promise<Sent<ExpressSignupResult>> {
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
    return this.authService.send(this.apiRoutes.expressSignupUrl(), params, {
      isPublic: true,
      read: ({ data, success }) => {
        const [idUser, token] = [readNumber(data?.id_user), readText(data?.token)];
        return success === true && idUser && token ? { success: ResponseStatus.SUCCESS, idUser, token } : null;
      },
    });
  }
}
