import * as templatesApi from '@/data/api/templates';
import { fetcher, modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { TemplateCategory } from '@/data/model';
import type { Id, Template } from '@/data/model/server';
import type { PickedFile } from '@/platform/pickedFile';
import { idsOf } from '../idLists';
import { getDetailedTemplate, setTemplateCategory, setTemplates } from './templates';

interface CategoryTree extends TemplateCategory {
  categories: CategoryTree[];
}

const getCategories = (store: Store, ids: readonly Id[] | undefined): CategoryTree[] =>
  store.collections
    .get('templateCategories')
    .getEntities(ids)
    .map((category) => ({ ...category, categories: getCategories(store, category.categoryIds) }));

export const getTemplateCategories = selector(({ store }) => ({
  categories: getCategories(store, store.root.getEntity().rootTemplateCategoryIds),
}));

export const getTemplates = selector(({ store, param }: { store: Store; param: { category: Id } }) => {
  const category = store.collections.get('templateCategories').getEntity(param.category);
  return {
    templates: store.collections
      .get('templates')
      .getEntities(category?.templateIds)
      .map((template) => getDetailedTemplate(store, template)),
  };
});

export const getTemplate = selector(({ store, param }: { store: Store; param: { templateId: Id } }) => {
  const template = store.collections.get('templates').getEntity(param.templateId);
  return { template: template && getDetailedTemplate(store, template) };
});

export const fetchTemplateCategories = fetcher({
  requestName: 'fetchTemplateCategories',
  fetch: ({ clients }: RequestContext<void>) => templatesApi.getTemplateCategories(clients.restClient),
  onSuccess: ({ store, response: { result } }) => {
    for (const category of result) setTemplateCategory(store, category);
    store.root.setEntity({ rootTemplateCategoryIds: idsOf(result) });
  },
});

export const fetchTemplateCategory = fetcher({
  requestName: 'fetchTemplateCategory',
  fetch: ({ clients, param }: RequestContext<{ category: Id }>) =>
    templatesApi.getTemplateCategory(clients.restClient, param.category),
  onSuccess: ({ store, response }) => setTemplateCategory(store, response.result),
});

export const fetchTemplate = fetcher({
  requestName: 'fetchTemplate',
  fetch: ({ clients, param }: RequestContext<{ templateId: Id }>) =>
    templatesApi.getTemplate(clients.restClient, param.templateId),
  onSuccess: ({ store, response }) => void setTemplates(store, [response.result]),
});

type NewTemplate = { category: Id; project: Id } & Partial<Omit<Template, 'id' | 'attachments' | 'tags'>>;

export const createTemplate = modifier({
  requestName: 'createTemplate',
  modify: ({ clients, param }: RequestContext<NewTemplate>) =>
    templatesApi.createTemplate(clients.restClient, param),
  onSuccess: ({ store: { collections }, store, response, param }) => {
    if (!response) return;
    const templateIds = setTemplates(store, [response.result]);
    const categories = collections.get('templateCategories');
    if (categories.getEntity(param.category)?.templateIds) {
      categories.updateEntityArray(param.category, 'templateIds', templateIds);
    }
    collections.get('projects').updateEntity({ id: param.project, templateIds });
  },
});

export const deleteTemplate = modifier({
  requestName: 'deleteTemplate',
  modify: ({ clients, param }: RequestContext<{ templateId: Id; projectId?: Id }>) =>
    templatesApi.deleteTemplate(clients.restClient, param.templateId),
  onSuccess: ({ store: { collections }, param: { templateId, projectId } }) => {
    const categories = collections.get('templateCategories');
    for (const { id, templateIds } of categories.getAllEntities()) {
      if (templateIds?.includes(templateId)) categories.removeEntityArray(id, 'templateIds', [templateId]);
    }
    if (!projectId) return;
    collections.get('projects').removeEntityArray(projectId, 'templateIds', [templateId]);
    collections.get('projects').updateEntity({ id: projectId, fromTemplateId: null });
  },
});

export const createTemplateAttachment = modifier({
  requestName: 'createTemplateAttachment',
  modify: ({ clients, param }: RequestContext<{ templateId: Id; file: PickedFile }>) =>
    templatesApi.createTemplateAttachment(clients.restClient, param.templateId, param),
  onSuccess: ({ store: { collections }, response, param }) => {
    if (!response) return;
    collections.get('templateAttachments').setEntity(response.result);
    collections.get('templates').updateEntityArray(param.templateId, 'attachmentIds', [response.result.id]);
  },
});

export const deleteTemplateAttachment = modifier({
  requestName: 'deleteTemplateAttachment',
  modify: ({ clients, param }: RequestContext<{ templateId: Id; attachmentId: Id }>) =>
    templatesApi.deleteTemplateAttachment(clients.restClient, param.templateId, param.attachmentId),
  onSuccess: ({ store: { collections }, param }) =>
    collections.get('templates').removeEntityArray(param.templateId, 'attachmentIds', [param.attachmentId]),
});
