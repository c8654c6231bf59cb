import type { ActivatedRouteSnapshot } from '@angular/router';
import type { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { SignupLink } from '@app/use-cases/accounts/express-signup.case';

/** Null when something in it is missing or is no list. */
export function readSignupLink(
  { paramMap, queryParamMap }: ActivatedRouteSnapshot,
  utilitiesService: UtilitiesService,
): SignupLink | null {
  const idApplication = Number(paramMap.get('idApplication'));
  const signature = queryParamMap.get('signature');
  const lists = ['tags', 'pos_items', 'memberships', 'tickets', 'vouchers'].map((name) =>
    utilitiesService.validateAndProcessUrlParam(queryParamMap.get(name)),
  );
  if (!idApplication || !signature || lists.includes(null)) return null;
  const [tags, ...offers] = lists as (number | string)[][];
  const [items, memberships, tickets, vouchers] = offers.map((ids) => ids.map(Number));
  return { idApplication, signature, tags, items, memberships, tickets, vouchers };
}
