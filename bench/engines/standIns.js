// What a phone has and the engine's command lacks. This file is not lowered.

const errors = [];
globalThis.console = { error: (error) => errors.push(error?.stack ?? String(error)) };
globalThis.tellRows = (rows) => print(JSON.stringify({ rows, errors }));
globalThis.tellError = (error) => {
  console.error(error);
  tellRows([]);
};

// Whole milliseconds are all that it knows.
globalThis.performance = { now: Date.now };

const teach = (target, name, value) => Object.defineProperty(target, name, { value, writable: true });
teach(Array.prototype, 'at', function (index) {
  return this[index < 0 ? this.length + index : index];
});
teach(Array.prototype, 'toReversed', function () {
  return this.slice().reverse();
});
teach(Promise, 'withResolvers', () => {
  const parts = {};
  parts.promise = new Promise((resolve, reject) => Object.assign(parts, { resolve, reject }));
  return parts;
});
