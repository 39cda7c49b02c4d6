import { statSync } from 'node:fs';
import { registerHooks } from 'node:module';

// Node.js runs TypeScript as it is, but knows neither "@/" nor names without an ending.
// Of a platform's two files it can run the browser's.
const source = new URL('../src/', import.meta.url);
const endings = ['', '.web.ts', '.ts', '/index.ts'];

registerHooks({
  resolve(name, context, next) {
    const isOurs = /^(@|\.\.?)(\/|$)/.test(name) && !context.parentURL?.includes('/node_modules/');
    if (!isOurs) return next(name, context);
    const url = name.startsWith('@/') ? new URL(name.slice(2), source) : new URL(name, context.parentURL);
    const file = endings
      .map((ending) => new URL(url.href.replace(/\/$/, '') + ending))
      .find((candidate) => statSync(candidate, { throwIfNoEntry: false })?.isFile());
    return next(file?.href ?? name, context);
  },
});
