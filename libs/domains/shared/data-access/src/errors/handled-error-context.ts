import { HttpContextToken } from '@angular/common/http';

/** Marks a request whose caller deals with its errors: the request chain then reports none. */
export const HandledErrorContextToken = new HttpContextToken<boolean>(() => false);
