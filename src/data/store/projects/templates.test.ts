import { beforeEach, expect, test } from 'vitest';
import { type App, signedIn, world } from '@/testing/signedIn';
import { aFile, openStandIn } from '../exchanges.fixtures';
import {
  createTemplate,
  createTemplateAttachment,
  deleteTemplate,
  deleteTemplateAttachment,
  fetchTemplate,
  fetchTemplateCategories,
  fetchTemplateCategory,
  getTemplate,
  getTemplateCategories,
  getTemplates,
} from './templates.records';

const urgent = { id: 'urgent', name: 'Urgent', moderationStatus: 1 };
const plan = { id: 'plan', name: 'Plan', tags: [urgent], attachments: [{ id: 'sketch', filename: 'a.png' }] };
const move = { id: 'move', name: 'Move', tags: [urgent] };
const category = (id: string, content: object) => ({ id, name: id, children: [], templates: [], ...content });
const categories = [
  category('work', {
    translations: { en: 'Work', fr: 'Travail' },
    children: [category('offices', { translations: { en: 'Offices' }, children: [category('desks', {})] })],
    templates: [plan, move],
  }),
  category('home', { templates: [plan] }),
];

let app: App;
const answer = (result: unknown) => {
  app.network.fetch = async () => Response.json({ result });
};

beforeEach(async () => {
  ({ app } = await signedIn(world()));
  answer(categories);
  await app.fetch(fetchTemplateCategories());
});

test('categories keep their depth, and take a translated name where there is one', () => {
  expect(app.select(getTemplateCategories()).categories).toMatchObject([
    { name: 'Travail', categories: [{ name: 'offices', categories: [{ id: 'desks', categories: [] }] }] },
    { id: 'home' },
  ]);
});

test('a template shows its tags and files, and nothing where it never had any', async () => {
  const { templates } = app.select(getTemplates({ category: 'work' }));
  expect(templates).toMatchObject([{ tags: [urgent], attachments: [{ id: 'sketch' }] }, { tags: [urgent] }]);
  expect(templates[1]).not.toHaveProperty('attachments');

  answer({ ...move, name: 'Removal' });
  await app.fetch(fetchTemplate({ templateId: 'move' }));
  expect(app.select(getTemplate({ templateId: 'move' })).template).toMatchObject({ name: 'Removal' });
});

test('a project has the template made from it last; a deleted one leaves every list', async () => {
  const projects = app.store.collections.get('projects');
  projects.setEntity({ id: 'house', templateIds: ['move'], fromTemplateId: 'plan' });
  answer({ id: 'new', name: 'New' });
  await app.modify(createTemplate, { category: 'home', project: 'house', name: 'New' });
  expect(projects.getEntity('house')).toMatchObject({ templateIds: ['new'] });
  expect(app.select(getTemplates({ category: 'home' })).templates).toHaveLength(2);

  app.network.fetch = async () => new Response(null, { status: 204 });
  await app.modify(deleteTemplate, { templateId: 'plan', projectId: 'house' });
  expect(projects.getEntity('house')).toMatchObject({ templateIds: ['new'], fromTemplateId: null });
  expect(app.select(getTemplates({ category: 'home' })).templates).toMatchObject([{ id: 'new' }]);
  expect(app.select(getTemplates({ category: 'work' })).templates).toMatchObject([{ id: 'move' }]);
});

test("a template's files come and go", async () => {
  const { app, answer } = await openStandIn();
  const templateId = 'e';
  answer({ id: 'c', name: 'Houses', templates: [{ id: templateId, attachments: [{ id: 'a' }] }] });
  await app.fetch(fetchTemplateCategory({ category: 'c' }));
  answer({ id: 'b' });
  await app.modify(createTemplateAttachment, { templateId, file: aFile });
  await app.modify(deleteTemplateAttachment, { templateId, attachmentId: 'a' });
  expect(app.select(getTemplates({ category: 'c' })).templates).toMatchObject([
    { attachments: [{ id: 'b' }] },
  ]);
});
