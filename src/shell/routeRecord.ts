import { matchRoutes } from 'react-router';

/** Who may see a route: everybody, those who are signed in, those who are not. */
export const routeTypeEnum = { ALL: 'all', AUTH: 'auth', NOT_AUTH: 'notAuth' } as const;
export type RouteType = (typeof routeTypeEnum)[keyof typeof routeTypeEnum];

/** The parameters in a path: `:name`, or `:name?` where it may be left out. */
export type RouteParams<Path extends string> = Path extends `${infer First}/${infer Rest}`
  ? RouteParams<First> & RouteParams<Rest>
  : Path extends `:${infer Name}?`
    ? { [Key in Name]?: string }
    : Path extends `:${infer Name}`
      ? { [Key in Name]: string }
      : unknown;

type Given<Params> = {
  [Name in keyof Params]: Params[Name] | (undefined extends Params[Name] ? null : never);
};
type GetPathname<Path extends string> =
  unknown extends RouteParams<Path> ? () => string : (params: Given<RouteParams<Path>>) => string;

export interface RouteRecord<Path extends string> {
  path: Path;
  type: RouteType;
  /** The Android back button leaves the app from here. */
  isRoot: boolean;
  getPathname: GetPathname<Path>;
}

/** Parameters are encoded here, and the router decodes them. Those that are left out leave an empty segment. */
const pathnameOf = <Path extends string>(path: Path) =>
  ((params: Record<string, string | null | undefined> = {}) =>
    path
      .replace(/\/\*$/, '')
      .replace(/:(\w+)\??/g, (_, name: string) =>
        encodeURIComponent(params[name] ?? ''),
      )) as GetPathname<Path>;

export const route = <const Path extends string>(
  path: Path,
  type: RouteType,
  isRoot = false,
): RouteRecord<Path> => ({
  path,
  type,
  isRoot,
  getPathname: pathnameOf(path),
});

/** A part of a screen with a place of its own. The screen draws it as a nested route. */
export const childRoute = <const Parent extends string, const Path extends string>(
  parent: { path: `${Parent}/*` },
  path: Path,
) => ({
  path,
  getPathname: pathnameOf(`${parent.path.slice(0, -2) as Parent}/${path}`),
});

/** The parameters of a pathname that is one of the route's, else null. */
export const matchRoute = <Path extends string>(record: { path: Path }, pathname: string) =>
  (matchRoutes([record], pathname)?.[0]?.params ?? null) as RouteParams<Path> | null;
