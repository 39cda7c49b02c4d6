import './resolve.ts';

// Only now can the rest be found: it is imported as everywhere else, without an ending.
const { listen } = await import('./listen');
listen(process.env);
