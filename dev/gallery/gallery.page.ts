import { NgComponentOutlet } from '@angular/common';
import { Component, type Type } from '@angular/core';
import { sections } from './sections';

/** Every control in every state: what a developer opens first and what the visual checks photograph. */
@Component({
  selector: 'app-gallery',
  imports: [NgComponentOutlet],
  templateUrl: './gallery.page.html',
  styleUrl: './gallery.page.css',
})
export class GalleryPage {
  protected readonly sections: [string, Type<unknown>][];

  constructor() {
    const settings = new URLSearchParams(location.search);
    const only = settings.get('only')?.split(',');
    const page = document.documentElement;
    page.classList.toggle('dark', settings.has('dark'));
    page.dir = settings.has('rtl') ? 'rtl' : 'ltr';
    page.lang = settings.has('rtl') ? 'ar' : 'en';
    this.sections = Object.entries(sections).filter(([name]) => !only || only.includes(name));
  }
}
