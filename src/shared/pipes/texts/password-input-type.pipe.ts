/*
 * Maps whether a password is shown to the input's type, masked unless the flag is true.
 */
import { Pipe, type PipeTransform } from '@angular/core';

@Pipe({ name: 'passwordInputType' })
export class PasswordInputTypePipe implements PipeTransform {
  transform(shown: boolean): 'password' | 'text' {
    return shown ? 'text' : 'password';
  }
}
