import type { Store } from '@/data/manager/storeTypes';
import type { Template, TemplateAttachment, TemplateTag } from '@/data/model';
import type * as Server from '@/data/model/server';
import { derived } from '../derived';
import { idsOf } from '../idLists';

type TemplateAnswer = Pick<Server.Template, 'id'> & Partial<Server.Template>;
type CategoryAnswer = Pick<Server.TemplateCategory, 'id'> & Partial<Server.TemplateCategory>;

export function setTemplates({ collections }: Store, templates: readonly TemplateAnswer[]) {
  collections
    .get('templateAttachments')
    .setEntities(templates.flatMap(({ attachments = [] }) => attachments));
  collections.get('templateTags').setEntities(templates.flatMap(({ tags = [] }) => tags));
  collections.get('templates').setEntities(
    templates.map((template) => ({
      ...template,
      ...(template.attachments && { attachmentIds: idsOf(template.attachments) }),
      ...(template.tags && { tagIds: idsOf(template.tags) }),
    })),
  );
  return idsOf(templates);
}

export function setTemplateCategory(store: Store, category: CategoryAnswer) {
  const { id, name, translations, children, templates } = category;
  for (const child of children ?? []) setTemplateCategory(store, child);
  store.collections.get('templateCategories').setEntity({
    id,
    name: translations?.fr || name,
    ...(children && { categoryIds: idsOf(children) }),
    ...(templates && { templateIds: setTemplates(store, templates) }),
  });
}

interface TemplateParts {
  attachments?: TemplateAttachment[];
  tags?: TemplateTag[];
}
const withParts = derived((template: Template, parts: TemplateParts) => ({ ...template, ...parts }));

export const getDetailedTemplate = ({ collections }: Store, template: Template) =>
  withParts(template, {
    ...(template.attachmentIds && {
      attachments: collections.get('templateAttachments').getEntities(template.attachmentIds),
    }),
    ...(template.tagIds && { tags: collections.get('templateTags').getEntities(template.tagIds) }),
  });
export type DetailedTemplate = ReturnType<typeof getDetailedTemplate>;
