import { defineCollection } from './collection';
import type * as Server from './server';
import { without } from './without';

export interface Template extends Omit<Server.Template, 'attachments' | 'tags'> {
  attachmentIds?: Server.Id[];
  tagIds?: Server.Id[];
}
const fieldsDroppedFromTemplate = new Set(['attachments', 'tags'] as const);
export const templatesDef = defineCollection<Template, { attachments: unknown; tags: unknown }>()({
  key: 'templates',
  idKey: 'id',
  entitySetter: (template) => without(template, fieldsDroppedFromTemplate) as Template,
});

export type TemplateAttachment = Server.TemplateAttachment;
export const templateAttachmentsDef = defineCollection<TemplateAttachment>()({
  key: 'templateAttachments',
  idKey: 'id',
});

export type TemplateTag = Server.TemplateTag;
export const templateTagsDef = defineCollection<TemplateTag>()({ key: 'templateTags', idKey: 'id' });

export interface TemplateCategory extends Pick<Server.TemplateCategory, 'id' | 'name'> {
  color?: string;
  templateIds: Server.Id[];
  categoryIds: Server.Id[];
}
const fieldsDroppedFromCategory = new Set(['children', 'templates', 'translations'] as const);
export const templateCategoriesDef = defineCollection<
  TemplateCategory,
  { children: unknown; templates: unknown; translations: unknown }
>()({
  key: 'templateCategories',
  idKey: 'id',
  entitySetter: (category) => without(category, fieldsDroppedFromCategory) as TemplateCategory,
});
