/*
 * Serves the side bar, in which each user has entries of their own for projects and folders. The
 * tree is two levels deep: user.items holds the top, and the children of a folder hold the rest.
 * Requests find an entry, check the body and then move it with placeItem, which keeps the order.
 * Archiving or deleting a folder reaches further, as it also acts on the projects inside that the
 * user administers.
 */
import { PRESET_PRIMARY_COLORS } from '@/data/model/colors';
import { ITEMS_INPUTS_LENGTHS } from '@/data/model/items';
import { itemAnswer } from '../answers/projects';
import { isFolderOf, placeItem, removeItem, siblingsOf } from '../changes/items';
import { archiveProject, deleteProject } from '../changes/projects';
import { color, flag, name, orNull, place, read, text } from '../http/body';
import { found, malformed, notFound, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { isAdministrator } from '../rights';
import { type Item, newId, type State, type User } from '../state';

/**
 * The first character of each preset is cut off to match the form in which a chosen colour
 * arrives, such as E5CD87.
 */
const presets = Object.values(PRESET_PRIMARY_COLORS).map((preset) => preset.slice(1));

/**
 * Remembers a colour once, and only if it is not a preset. The list belongs to the user's
 * preferences and is changed in place.
 */
const keepColor = (user: User, chosen: string) => {
  const { projectColors } = user.preferences;
  if (!presets.includes(chosen) && !projectColors.includes(chosen)) projectColors.push(chosen);
};

const ownItem = ({ state, user, path }: Signed<'item'>): Item => {
  const item = found(state.items.get(path.item));
  // An entry must belong to the user and still be listed among its siblings. Either failure gives
  // the same answer as an unknown id.
  if (item.user !== user.id || !siblingsOf(state, item).includes(item.id)) throw notFound();
  return item;
};

/** The projects of an entry, or of what is in a folder, that the user may archive and delete. */
const administered = (state: State, user: User, item: Item) =>
  [item, ...item.children.map((id) => state.items.get(id)!)]
    .flatMap(({ project }) => (project === null ? [] : state.projects.get(project)!))
    .filter((project) => isAdministrator(user, project));

export const sideBarRequests = [
  signed('GET me/sidebar/items/', (ask) => {
    const { state, user } = ask;
    // Each folder is followed directly by its children. One step down is enough because folders do
    // not nest.
    const items = user.items.flatMap((id) => [id, ...state.items.get(id)!.children]);
    return { result: items.map((id) => itemAnswer(ask, state.items.get(id)!)) };
  }),

  signed('POST me/sidebar/items/', (ask) => {
    const { state, user } = ask;
    const fields = read(ask.body, {
      name: name(ITEMS_INPUTS_LENGTHS.ADD_FOLDER_INPUT_LENGTH),
      project: text,
    });
    if (fields.name === undefined) throw malformed('a folder needs a name');
    // Only the top level is searched, so a project already in a folder cannot start a new one. A
    // missing project field matches no entry, since entries hold an id or null.
    const item = found(
      user.items.map((id) => state.items.get(id)!).find(({ project }) => project === fields.project),
    );
    // The copy takes over the remaining fields of the project's entry, such as its user; the ones
    // that make it a folder are replaced.
    const folder: Item = {
      ...item,
      id: newId(state, 'item'),
      name: fields.name,
      project: null,
      children: [],
    };
    state.items.set(folder.id, folder);
    // The folder takes the place of the project, so the index must be read before the project
    // moves into it.
    placeItem(state, folder, null, user.items.indexOf(item.id));
    placeItem(state, item, folder.id, 0);
    return { result: itemAnswer(ask, folder) };
  }),

  signed('PATCH me/sidebar/items/:item/', (ask) => {
    const { state, user } = ask;
    const item = ownItem(ask);
    const fields = read(ask.body, {
      name: name(ITEMS_INPUTS_LENGTHS.ADD_FOLDER_INPUT_LENGTH),
      color,
      parent: orNull(text),
      position: place,
      isActive: flag,
    });
    const isFolder = item.project === null;
    if (fields.name !== undefined && !isFolder) throw malformed('a project is not renamed here');
    // The defaults apply to undefined alone: a missing parent keeps the present one, while null
    // moves the entry to the top level. A missing position keeps the present index.
    const { parent = item.parent, position = siblingsOf(state, item).indexOf(item.id) } = fields;
    if (parent !== null && isFolder) throw wrong(texts.folderInFolder);
    if (parent !== null && !isFolderOf(user, state.items.get(parent))) throw notFound();

    // The checks are done by this point; a refusal further down would leave a request half
    // applied.
    if (fields.name !== undefined) item.name = fields.name;
    if (fields.color !== undefined) {
      item.color = fields.color;
      keepColor(user, fields.color);
    }
    placeItem(state, item, parent, position);
    if (fields.isActive !== false) return { result: itemAnswer(ask, item) };

    // The list of projects is complete before the loop starts, so it does not shift when archiving
    // takes entries out of the folder.
    for (const project of administered(state, user, item)) archiveProject(state, user, project);
    // The answer is made while the entry still exists, because an emptied folder is removed next.
    // A folder with projects that the user does not administer stays.
    const result = itemAnswer(ask, item);
    if (isFolder && item.children.length === 0) removeItem(state, item);
    return { result };
  }),

  signed('DELETE me/sidebar/items/:item/', (ask) => {
    const { state, user } = ask;
    const item = ownItem(ask);
    if (item.project !== null) throw malformed('a project is not deleted here');
    for (const project of administered(state, user, item)) deleteProject(state, user, project);
    // As with archiving, projects the user may not delete keep the folder alive.
    if (item.children.length === 0) removeItem(state, item);
    return undefined;
  }),
];
