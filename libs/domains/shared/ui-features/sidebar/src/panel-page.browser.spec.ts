import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { page, userEvent } from 'vitest/browser';
import { PanelPageDirective } from './panel-page.directive';
import { SidebarService } from './sidebar.service';

const load = vi.fn(async () => Settings);

@Component({ template: '' })
class Settings {}

@Component({ imports: [PanelPageDirective], template: '<button type="button" [wvPanelPage]="load">Settings</button>' })
class Menu {
  protected readonly load = load;
}

it("fetches a page's code while the pointer is on its way, and opens it at the press", async () => {
  const open = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: SidebarService, useValue: { open } }] });
  TestBed.createComponent(Menu);
  const button = page.getByRole('button', { name: 'Settings' });
  await userEvent.hover(button);
  expect([load.mock.calls.length > 0, open.mock.calls.length]).toEqual([true, 0]);
  await userEvent.click(button);
  expect(open).toHaveBeenCalledExactlyOnceWith(Settings, expect.anything());
});
