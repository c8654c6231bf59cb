/*
 * Maps whether a password is shown to icon classes: slashed eye while it is shown.
 */
import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'passwordIcon' })
export class PasswordIconPipe implements PipeTransform {
  transform(shown: boolean): string {
    return shown ? 'fal fa-eye-slash' : 'fal fa-eye';
  }
}
