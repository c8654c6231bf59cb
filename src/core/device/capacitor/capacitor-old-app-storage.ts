import { OldAppStorage } from '../old-app-storage';

/** The group in which the storage plugin of the previous app stored its values, as JSON. */
const GROUP = 'NativeStorage';

export class CapacitorOldAppStorage extends OldAppStorage {
  async read(key: string): Promise<unknown> {
    const { Preferences } = await openGroup();
    const { value } = await Preferences.get({ key });
    return value === null ? null : JSON.parse(value);
  }

  async write(key: string, value: unknown): Promise<void> {
    const { Preferences } = await openGroup();
    await Preferences.set({ key, value: JSON.stringify(value) });
  }

  /** Never clears the whole group: on iOS it holds the settings of the system and of other plugins too. */
  async remove(key: string): Promise<void> {
    const { Preferences } = await openGroup();
    await Preferences.remove({ key });
  }
}

/** Returns the module: a promise would take the plugin itself for another promise. */
async function openGroup() {
  const plugin = await import('@capacitor/preferences');
  await plugin.Preferences.configure({ group: GROUP });
  return plugin;
}
