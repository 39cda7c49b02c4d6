export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

const STYLE = `body { max-width: 24em; margin: 3em auto; padding: 0 1.5em; font: 16px/1.4 system-ui, sans-serif; color: #002a3d }
[role=button] { display: inline-block; padding: 0.7em 2em; border-radius: 0.4em; color: #fff; background: #002a3d; text-decoration: none }`;

/** A page of an outside service that this one plays. */
export const providerPage = (provider: string, body: string) => {
  const title = provider.replace(/^./, (letter) => letter.toUpperCase());
  return new Response(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title><style>${STYLE}</style><h1>${title}</h1>${body}
<p><small>The local service plays this page. Nothing reaches ${title}.</small></p>`,
    { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
  );
};
