import { defineCollection } from './collection';
import type * as Server from './server';
import { without } from './without';

export interface Template extends Omit<Server.Template, 'attachments' | 'tags'> {
  attachmentIds?: Server.Id[];
  tagIds?: Server.Id[];
}
const trimTemplate = without(['attachments', 'tags']);
export const templatesDef = defineCollection<Template, { attachments: unknown; tags: unknown }>()({
  key: 'templates',
  idKey: 'id',
  entitySetter: (template) => trimTemplate(template) as Template,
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
const trimCategory = without(['children', 'templates', 'translations']);
export const templateCategoriesDef = defineCollection<
  TemplateCategory,
  { children: unknown; templates: unknown; translations: unknown }
>()({
  key: 'templateCategories',
  idKey: 'id',
  entitySetter: (category) => trimCategory(category) as TemplateCategory,
});
