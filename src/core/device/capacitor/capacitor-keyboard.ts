import { map, merge } from 'rxjs';
import { Keyboard } from '../keyboard';
import { fromListener } from './from-listener';

export class CapacitorKeyboard extends Keyboard {
  readonly isOpen = merge(
    fromListener<unknown>(async (notify) => {
      const { Keyboard: keyboard } = await import('@capacitor/keyboard');
      return keyboard.addListener('keyboardWillShow', notify);
    }).pipe(map(() => true)),
    fromListener<void>(async (notify) => {
      const { Keyboard: keyboard } = await import('@capacitor/keyboard');
      return keyboard.addListener('keyboardWillHide', notify);
    }).pipe(map(() => false)),
  );

  async showAccessoryBar(): Promise<void> {
    const { Keyboard: keyboard } = await import('@capacitor/keyboard');
    await keyboard.setAccessoryBarVisible({ isVisible: true });
  }
}
