import { type HttpInterceptorFn, HttpXhrBackend } from '@angular/common/http';
import { inject } from '@angular/core';

/** The last of the chain: only the older of the browser's two ways to send a request tells how far an upload is. */
export const uploadInterceptor: HttpInterceptorFn = (request, next) =>
  request.reportUploadProgress ? inject(HttpXhrBackend).handle(request) : next(request);
