import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { descriptionSchema } from '@wv/core/util';
import { type Observable, map } from 'rxjs';
import * as z from 'zod/mini';

const { socialProfile, updateProfile, uploadMedia, usernameCheck } = API.community;

const CommunityProfileSchema = z
  .object({
    /** The address of the picture; empty without one. */
    avatar: descriptionSchema,
    bio: descriptionSchema,
    id: z.string(),
    username: z.string(),
  })
  .check(z.describe('CommunityProfile'));
export type CommunityProfile = z.output<typeof CommunityProfileSchema>;

const NameCheckSchema = z.object({}).check(z.describe('CommunityNameCheck'));
const UploadedMediaSchema = z.object({ fileId: z.string() }).check(z.describe('UploadedCommunityMedia'));

/** What is left out stays as it is. */
export interface CommunityProfileChanges {
  /** The client's profile id. */
  id: string;
  username?: string;
  bio?: string;
  avatarFileId?: string;
}

/** How other members of the community see the client. The caller decides what to log. */
@Service()
export class CommunityProfileApiService {
  private readonly gateway = inject(Gateway);

  getUserProfile(id: number): Observable<CommunityProfile> {
    return this.gateway.get(socialProfile, CommunityProfileSchema, { params: { id } });
  }

  /** Fails with the status 409 if another member has the name. */
  usernameCheck(body: { username: string }): Observable<unknown> {
    return this.gateway.post(usernameCheck, NameCheckSchema, { body });
  }

  /** Returns the picture's file id. It is shown to nobody before it is saved with the profile. */
  uploadImage(picture: File): Observable<string> {
    const body = new FormData();
    body.append('files', picture);
    return this.gateway.post(uploadMedia, UploadedMediaSchema, { body }).pipe(map(({ fileId }) => fileId));
  }

  updateUserData(changes: CommunityProfileChanges): Observable<unknown> {
    return this.gateway.put(updateProfile, z.unknown(), { changes, headers: { 'vz-profile-id': changes.id } });
  }
}
