import { Component, computed, input, output } from '@angular/core';
import type { ChatUser } from '@app/models/chats/chat';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';

/** A person with an icon to add or remove them. */
@Component({
  selector: 'user-card',
  imports: [CustomImgComponent],
  template: `
    @let parts = name();
    <custom-img [link]="user().avatar" />
    <!-- Bound, as the template's own line breaks would be blanks in the name. -->
    <p>
      <span [textContent]="parts.before"></span>
      <mark [textContent]="parts.match"></mark>
      <span [textContent]="parts.after"></span>
    </p>
    @if (iconClass()) {
      <button
        type="button"
        [attr.aria-label]="iconLabel() + ' ' + user().fullName"
        [class.to-add]="iconClass().includes('fa-check')"
        (click)="iconClick.emit(user().idUser)"
      >
        <i [class]="iconClass()" aria-hidden="true"></i>
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-3);
      box-sizing: border-box;
      min-height: 64px;
      padding: var(--space-2) var(--space-2) var(--space-2) var(--space-3);
      border-block-end: 1px solid var(--color-border);
    }

    p {
      flex: 1;
      min-width: 0;
      font-weight: var(--weight-medium);
      line-height: var(--line-tight);
      overflow-wrap: break-word;
    }

    mark {
      background: none;
      color: var(--color-accent);
    }

    button {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--tap-size);
      height: var(--tap-size);
      padding: 0;
      border: 0;
      border-radius: 50%;
      background: none;
      color: var(--color-text);
      cursor: pointer;
      font-size: 24px;
    }

    .to-add {
      background: var(--color-tint);
    }
  `,
})
export class UserCardComponent {
  readonly user = input.required<ChatUser>();
  readonly iconClass = input('');
  /** What a screen reader says of the icon, before the name. */
  readonly iconLabel = input('');
  readonly highlightText = input('');

  readonly iconClick = output<number>();

  protected readonly name = computed(() => {
    const [name, wanted] = [this.user().fullName, this.highlightText()];
    const start = wanted ? name.toLowerCase().indexOf(wanted.toLowerCase()) : -1;
    if (start < 0) return { before: name, match: '', after: '' };
    const end = start + wanted.length;
    return { before: name.slice(0, start), match: name.slice(start, end), after: name.slice(end) };
  });
}
