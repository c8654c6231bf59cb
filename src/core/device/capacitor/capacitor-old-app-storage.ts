import { OldAppStorage } from '../old-app-storage';

/** The group in which the storage plugin of the previous app stored its values, as JSON. */
const GROUP = 'NativeStorage';

export class CapacitorOldAppStorage extends OldAppStorage {
  async read(key: string): Promise<unknown> {
    const { Preferences } = await import('@capacitor/preferences');
    await Preferences.configure({ group: GROUP });
    const { value } = await Preferences.get({ key });
    return value === null ? null : JSON.parse(value);
  }

  /** Never clears the whole group: on iOS it holds the settings of the system and of other plugins too. */
  async remove(key: string): Promise<void> {
    const { Preferences } = await import('@capacitor/preferences');
    await Preferences.configure({ group: GROUP });
    await Preferences.remove({ key });
  }
}
