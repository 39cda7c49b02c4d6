import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { PickedFile } from '@/platform/pickedFile';
import { form } from './body';

export const createTemplate = (rest: RestClient, body: object) =>
  rest.request<Server.Envelope<Server.Template>>({ url: path('templates'), method: 'POST', body });

export const getTemplate = (rest: RestClient, templateId: Server.Id) =>
  rest.request<Server.Envelope<Server.Template>>({ url: path('templates', value(templateId)) });

export const deleteTemplate = (rest: RestClient, templateId: Server.Id) =>
  rest.request<void>({ url: path('templates', value(templateId)), method: 'DELETE' });

export const createTemplateAttachment = (
  rest: RestClient,
  templateId: Server.Id,
  { file }: { file: PickedFile },
) =>
  rest.request<Server.Envelope<Server.TemplateAttachment>>({
    url: path('templates', value(templateId), 'attachments'),
    method: 'POST',
    body: form({ attachment: file }),
    isFormData: true,
  });

export const deleteTemplateAttachment = (rest: RestClient, templateId: Server.Id, attachmentId: Server.Id) =>
  rest.request<void>({
    url: path('templates', value(templateId), 'attachments', value(attachmentId)),
    method: 'DELETE',
  });

export const getTemplateCategories = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.TemplateCategory[]>>({ url: path('templates', 'categories') });

export const getTemplateCategory = (rest: RestClient, categoryId: Server.Id) =>
  rest.request<Server.Envelope<Server.TemplateCategory>>({
    url: path('templates', 'categories', value(categoryId)),
  });
