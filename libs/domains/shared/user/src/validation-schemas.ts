import { descriptionSchema, extraSchema, momentSchema, readableListSchema } from '@wv/core/util';
import * as z from 'zod/mini';
import { DocumentStatus, DocumentType, ValidationStatus } from './validation';

const ValidationDocumentSchema = z.object({
  id: z.string(),
  name: z.string(),
  size: z.number(),
  extension: z.string(),
  uploaded_at: z.number(),
  submitted_at: z.nullable(z.number()),
});

export const ClientValidationStateSchema = z
  .object({
    flows: z.array(
      z.object({
        status: z.enum(DocumentStatus),
        type: z.string(),
        documents: z.optional(z.array(ValidationDocumentSchema)),
      }),
    ),
    flowId: z.string(),
    status: z.enum(ValidationStatus),
    auto: z.optional(z.boolean()),
  })
  .check(z.describe('ClientValidationStateSchema'));
export type ClientValidationState = z.output<typeof ClientValidationStateSchema>;

export const UploadedDocumentStatus = {
  Received: 'Received',
  Validated: 'Validated',
  Rejected: 'Rejected',
  Clarify: 'Clarify',
  Deleted: 'Deleted',
} as const;
export type UploadedDocumentStatus = (typeof UploadedDocumentStatus)[keyof typeof UploadedDocumentStatus];

export const UploadedDocumentSchema = z.object({
  id: z.string(),
  type: extraSchema(z.enum(DocumentType)),
  fileName: descriptionSchema,
  status: extraSchema(z.enum(UploadedDocumentStatus)),
  date: momentSchema,
});

export const UploadedDocumentsSchema = z
  .object({ data: z.object({ documents: readableListSchema(UploadedDocumentSchema) }) })
  .check(z.describe('UploadedDocumentsSchema'));
