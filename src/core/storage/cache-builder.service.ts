import { Service } from '@angular/core';
import type { Credentials } from '@app/models/accounts/credentials';
import type { MyIds } from '@app/models/accounts/my-ids';
import { StoredAccount } from '@app/models/accounts/stored-account';
import { UserDetails } from '@app/models/accounts/user-details';
import { AppData } from '@app/models/center/app-data';
import { Language } from '@app/models/center/language';
import type { DataRecord } from '@app/models/common/data-record';
import { CustomField } from '@app/models/forms/custom-field';
import type { Pack } from '@app/models/packs/pack';
import { PosCategory } from '@app/models/shop/pos-category';
import { PosItem } from '@app/models/shop/pos-item';
import { PurchasableItemType } from '@app/models/shop/purchasable-item-type';
import { ShopItem } from '@app/models/shop/shop-item';
import { VoucherTicketItem } from '@app/models/shop/voucher-ticket-item';
import { safeParse, summarize, type GenericSchema } from 'valibot';
import { errorAgent } from '../monitoring/error-agent';
import { DEFAULT_LANGUAGE } from '../language/default-language';
import { appDataRules, customFieldRules, languageRules, storedAccountRules } from './cache-rules';

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Stored = any;

/**
 * Builds the app's records from stored data. Copies only the fields that a record has in this version. Returns undefined for
 * invalid data, which is then loaded again.
 */
@Service()
export class CacheBuilder {
  buildAppData(stored: Stored): AppData | undefined {
    return attempt(() => restore(AppData, this.validateCachedData(stored, 'AppData', appDataRules)));
  }

  buildMyDetails(stored: Stored): UserDetails | undefined {
    return attempt(() => restore(UserDetails, { ...stored, requiredFields: this.buildCustomFields(stored.requiredFields) }));
  }

  buildEntryPointUserDetails(stored: Stored): MyIds | undefined {
    return attempt(() => pick(stored, ['idUser', 'idApplication', 'idLanguage']));
  }

  buildCredentials(stored: Stored): Credentials | undefined {
    return attempt(() => pick(stored, ['usernameOrEmail', 'password']));
  }

  /** Leaves out invalid accounts. Without a name in its credentials an account signs in with its user name. */
  buildStoredAccounts(stored: Stored): StoredAccount[] {
    return listOf(stored, (entry) => {
      const account = restore(StoredAccount, this.validateCachedData(entry, 'StoredAccount', storedAccountRules));
      const { usernameOrEmail, password } = account.credentials;
      return { ...account, credentials: { usernameOrEmail: usernameOrEmail || account.username, password } };
    });
  }

  /** Throws when one field is invalid, so that the whole record counts as invalid. */
  buildCustomFields(stored: Stored): CustomField[] {
    try {
      return stored.map((entry: Stored) => {
        // Validators are functions and cannot be stored.
        const field = { ...entry, customValidations: [] };
        return restore(CustomField, this.validateCachedData(field, 'CustomField', customFieldRules));
      });
    } catch {
      throw new Error('Cannot build custom fields because there is missing data or incorrect info');
    }
  }

  buildLanguages(stored: Stored): Language[] | undefined {
    return attempt(() => stored.map((entry: Stored) => this.buildLanguage(entry)));
  }

  buildLanguage(stored: Stored): Language {
    return attempt(() => restore(Language, this.validateCachedData(stored, 'Language', languageRules))) ?? DEFAULT_LANGUAGE;
  }

  buildActivityCategories(stored: Stored) {
    return pickAll(stored, ['id', 'type', 'name', 'image', 'availableOnline', 'defaultView']);
  }

  buildCourseCategories(stored: Stored) {
    return pickAll(stored, ['id', 'type', 'name', 'image', 'availableOnline', 'parentCategoryId']);
  }

  buildResourceCategory(stored: Stored) {
    return attempt(() => ({
      ...pick(stored, [
        'id',
        'type',
        'name',
        'image',
        'notes',
        'availableOnline',
        'minUsersForBooking',
        'maxUsersForBooking',
        'canAddOtherUsers',
        'mustAddAllUsers',
        'canAddGuests',
        'specialTermsHtml',
      ]),
      customForm: this.buildCustomFields(stored.customForm),
    }));
  }

  /** One invalid category makes the whole list count as not cached. */
  buildResourceCategories(stored: Stored) {
    return attempt(() =>
      stored.map((entry: Stored) => {
        const category = this.buildResourceCategory(entry);
        if (!category) throw new Error('A resource category cannot be read');
        return category;
      }),
    );
  }

  buildSelectedResourceCategory(stored: Stored, id: number | string) {
    return attempt(() => this.buildResourceCategory(stored.find((entry: Stored) => Number(entry.id) === Number(id))));
  }

  buildPackCategories(stored: Stored) {
    return pickAll(stored, ['id', 'type', 'name', 'image']);
  }

  buildPacks(stored: Stored): Pack[] | undefined {
    return pickAll(stored, [
      'id',
      'idCategory',
      'name',
      'minUsers',
      'maxUsers',
      'depositPercentage',
      'isDepositAllowed',
      'description',
      'image',
      'minPrice',
      'maxPrice',
      'duration',
      'posItems',
      'availableBookings',
    ]);
  }

  buildResources(stored: Stored) {
    return pickAll(stored, ['id', 'name', 'featuredImg', 'availableOnline', 'idVenue']);
  }

  buildExerciseCategories(stored: Stored) {
    return pickAll(stored, ['id', 'category']);
  }

  buildRegisteredUsersOnDevice(stored: Stored) {
    return pickAll(stored, ['idUser', 'idApplication']);
  }

  buildAppOnSocialState(stored: Stored) {
    return attempt(() => pick(stored, ['idApplication', 'isOnSocial']));
  }

  buildPurchasableItems(stored: Stored) {
    return attempt(() => ({
      memberships: this.buildShopItems(stored.memberships, PurchasableItemType.MEMBERSHIP),
      credits: this.buildShopItems(stored.credits, PurchasableItemType.CREDIT),
      vouchers: this.buildVoucherTicketItems(stored.vouchers),
      tickets: this.buildVoucherTicketItems(stored.tickets),
    }));
  }

  buildShopItems(stored: Stored, type: PurchasableItemType): ShopItem[] {
    switch (type) {
      case PurchasableItemType.MEMBERSHIP:
        return listOf(stored, ({ id, name }) => ShopItem.of({ id, name }));
      case PurchasableItemType.CREDIT:
        return listOf(stored, (entry) => restore(ShopItem, entry));
      default:
        return [];
    }
  }

  buildVoucherTicketItems(stored: Stored): VoucherTicketItem[] {
    return listOf(stored, (entry) => restore(VoucherTicketItem, entry));
  }

  buildPOSCategories(stored: Stored): PosCategory[] | undefined {
    return attempt(() => stored.map((entry: Stored) => restore(PosCategory, entry)));
  }

  buildPOSItems(stored: Stored): PosItem[] | undefined {
    return attempt(() => stored.map((entry: Stored) => restore(PosItem, entry)));
  }

  buildCartItems(stored: Stored) {
    return pickAll(stored, ['id', 'name', 'price', 'quantity', 'type', 'receiptsBefore']) ?? [];
  }

  buildAppAccessData(stored: Stored) {
    return pickAll(stored, ['idUser', 'status']);
  }

  buildAppBasicData(stored: Stored) {
    return attempt(() => ({
      ...pick(stored, ['idApplication', 'name', 'logo', 'email', 'currency']),
      modules: stored.modules.map((entry: Stored) => pick(entry, ['id', 'name'])),
    }));
  }

  buildIgnoredMemberships(stored: Stored) {
    return pickAll(stored, ['id', 'expirationDateFromCache']);
  }

  buildApplicationVenues(stored: Stored) {
    return pickAll(stored, ['id', 'name']);
  }

  buildApplicationPenalties(stored: Stored) {
    return pickAll(stored, ['id', 'name']);
  }

  /** Returns the stored data, repaired by the rules where possible. */
  validateCachedData(stored: Stored, label: string, rules: GenericSchema): Stored {
    const { issues, output } = safeParse(rules, stored);
    if (!issues) return output;
    if (errorAgent.isInstalled()) errorAgent.track(`Cache data error building: ${label} ${summarize(issues)}`);
    throw new Error('The cached data might have missing or incorrect info');
  }
}

/** Creates the record and copies its stored fields. */
function restore<Kind extends DataRecord>(kind: new () => Kind, stored: Stored): Kind {
  const record = new kind();
  return Object.assign(record, pick(stored, Object.keys(record)));
}

function attempt<T>(build: () => T): T | undefined {
  try {
    return build();
  } catch {
    return undefined;
  }
}

/** Copies the named fields. Returns undefined for anything but an object. */
function pick(stored: Stored, fields: readonly string[]): Stored {
  if (typeof stored !== 'object' || stored === null) throw new TypeError('This is no record');
  return Object.fromEntries(fields.filter((field) => field in stored).map((field) => [field, stored[field]]));
}

function pickAll(stored: Stored, fields: readonly string[]): Stored[] | undefined {
  return attempt(() => stored.map((entry: Stored) => pick(entry, fields)));
}

/** Builds a list without its invalid entries. */
function listOf<T>(stored: Stored, build: (entry: Stored) => T): T[] {
  return Array.isArray(stored) ? stored.flatMap((entry) => attempt(() => build(entry)) ?? []) : [];
}
