import { defineCollection } from './collection';
import type * as Server from './server';

export interface Template extends Omit<Server.Template, 'attachments' | 'tags'> {
  attachmentIds?: Server.Id[];
  tagIds?: Server.Id[];
}
export const templatesDef = defineCollection<Template, { attachments: unknown; tags: unknown }>()({
  key: 'templates',
  idKey: 'id',
});

export type TemplateAttachment = Server.TemplateAttachment;
export const templateAttachmentsDef = defineCollection<TemplateAttachment>()({
  key: 'templateAttachments',
  idKey: 'id',
});

export type TemplateTag = Server.Template['tags'][number];
export const templateTagsDef = defineCollection<TemplateTag>()({ key: 'templateTags', idKey: 'id' });

export interface TemplateCategory extends Pick<Server.TemplateCategory, 'id' | 'name'> {
  color?: string;
  templateIds: Server.Id[];
  categoryIds: Server.Id[];
}
export const templateCategoriesDef = defineCollection<
  TemplateCategory,
  { children: unknown; templates: unknown; translations: unknown }
>()({
  key: 'templateCategories',
  idKey: 'id',
});
