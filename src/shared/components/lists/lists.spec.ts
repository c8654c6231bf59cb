import type { DebugElement, Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { PopoverController } from '@app/core/overlays/popover-controller';
import { TranslateService } from '@ngx-translate/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { provideCore } from '@app/testing/core';
import { PopoverService } from '../../popovers/popover.service';
import { CheckboxListComponent } from './checkbox-list.component';
import { FilterTextRowComponent } from './filter-text-row.component';
import { IconFormatSelectorComponent } from './icon-format-selector.component';
import { PopoverRowComponent } from './popover-row.component';
import { SearchRowComponent } from './search-row.component';

describe('Lists', () => {
  const dismiss = vi.fn();

  beforeEach(() => {
    dismiss.mockClear();
    TestBed.configureTestingModule({ providers: provideCore({}, { provide: PopoverController, useValue: { dismiss } }) });
  });

  async function show<T>(component: Type<T>, inputs: Record<string, unknown>): Promise<ComponentFixture<T>> {
    const fixture = TestBed.createComponent(component);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    return fixture;
  }

  const elements = (fixture: ComponentFixture<unknown>, selector: string) => fixture.debugElement.queryAll(By.css(selector));

  const fire = ({ nativeElement }: DebugElement, name: string, detail: object) =>
    nativeElement.dispatchEvent(new CustomEvent(name, { detail }));

  it('finds texts whatever their case and accents, letter by letter', async () => {
    const valuesToSearch = ['José Luis', 'JOSÉ  LUIS', 'Josefa', 'Ana'];
    const fixture = await show(SearchRowComponent, { valuesToSearch });
    const found: string[][] = [];
    const typed: string[] = [];
    fixture.componentInstance.filteredValues.subscribe((values) => found.push(values));
    fixture.componentInstance.filterValueChange.subscribe((text) => typed.push(text));
    const [field] = elements(fixture, 'ion-input');
    for (const value of ['jose', 'jósé l', '', 'x']) fire(field, 'ionInput', { value });
    await fixture.whenStable();
    elements(fixture, 'button')[0].nativeElement.click();
    expect(found).toEqual([valuesToSearch.slice(0, 3), ['José Luis'], valuesToSearch, [], valuesToSearch]);
    expect(typed).toEqual(['jose', 'jósé l', '', 'x', '']);
  });

  it.each([
    ['numbers', false],
    ['texts', true],
  ])("changes the opener's own list of checked %s and publishes it on its channel alone", async (_, idsAreString) => {
    const checkedItemIds = [1, 0];
    const checkedItemStringIds = ['1', '0'];
    const numbers = vi.fn();
    const texts = vi.fn();
    TestBed.inject(PopoverService).checkedItemIdsSubject.subscribe(numbers);
    TestBed.inject(PopoverService).checkedItemStringIdsSubject.subscribe(texts);
    const items = [0, 1, 2].map((id) => ({ id: idsAreString ? `${id}` : id, actionName: `Item ${id}` }));
    const fixture = await show(CheckboxListComponent, { items, checkedItemIds, checkedItemStringIds, idsAreString });
    const boxes = elements(fixture, 'ion-checkbox');
    fire(boxes[0], 'ionChange', {});
    fire(boxes[2], 'ionChange', {});
    await fixture.whenStable();
    expect(boxes.map(({ nativeElement }) => nativeElement.checked)).toEqual([false, true, true]);
    const [changed, channel, silent] = idsAreString ? [checkedItemStringIds, texts, numbers] : [checkedItemIds, numbers, texts];
    expect(changed.map(Number)).toEqual([1, 2]);
    expect(channel).toHaveBeenCalledTimes(2);
    expect(channel.mock.lastCall![0]).toBe(changed);
    expect(silent).not.toHaveBeenCalled();
  });

  it.each([
    [3, 'show_last_3', undefined, undefined],
    [4, 'show_last_3', 'All (4)', 'show_all'],
    [4, 'show_all', 'Only 3', 'show_last_3'],
    [4, 'dont_show', undefined, undefined],
  ])('offers the rest of %i rows when %i', async (rowAmount, filterValue, text, next) => {
    const translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('en', { show_all: 'All', show_last_quantity: 'Only %quantity%' });
    translateService.use('en');
    const fixture = await show(FilterTextRowComponent, { rowAmount, filterValue });
    const change = vi.fn();
    fixture.componentInstance.filterValue.subscribe(change);
    const button = elements(fixture, 'button')[0]?.nativeElement;
    expect(button?.textContent).toBe(text);
    button?.click();
    expect(change.mock.lastCall?.[0]).toBe(next);
  });

  it('closes an action popover with the tapped type, also 0, and with none when the member goes back', async () => {
    const rows = Array.from({ length: 200 }, (_, type) => ({ type, text: `Action ${type}` }));
    const fixture = await show(PopoverRowComponent, { elements: rows });
    const buttons = elements(fixture, 'button');
    expect(buttons).toHaveLength(150);
    buttons[0].nativeElement.click();
    window.dispatchEvent(new PopStateEvent('popstate'));
    expect(dismiss.mock.calls).toEqual([[0], [undefined]]);
  });

  it('tells of every tap on a format, also on the one that is shown', async () => {
    const fixture = await show(IconFormatSelectorComponent, { selectedFormat: 'card' });
    const change = vi.fn();
    fixture.componentInstance.selectedFormatChange.subscribe(change);
    const [cards, list] = elements(fixture, 'button');
    for (const button of [cards, list, list]) button.nativeElement.click();
    expect(change.mock.calls).toEqual([['card'], ['list'], ['list']]);
  });
});
