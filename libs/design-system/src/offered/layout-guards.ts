import { inject } from '@angular/core';
import type { CanMatchFn } from '@angular/router';
import { BreakpointsService } from '../breakpoints/breakpoints.service';

/** Two routes of one path, one for each layout. */
export const CanMatchDesktop: CanMatchFn = () => inject(BreakpointsService).isDesktopWeb();
export const CanMatchMobile: CanMatchFn = () => inject(BreakpointsService).isMobile();
