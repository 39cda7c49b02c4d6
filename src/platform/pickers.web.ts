import type { FilePicker } from './pickedFile';

const fileInput =
  (attributes: { accept?: string; capture?: string }): FilePicker =>
  () =>
    new Promise((resolve) => {
      const input = Object.assign(
        document.createElement('input'),
        { type: 'file', hidden: true },
        attributes,
      );
      const finish = () => {
        const file = input.files?.[0];
        input.remove();
        if (!file) return resolve('cancelled');
        resolve({ file, uri: URL.createObjectURL(file), name: file.name, size: file.size, type: file.type });
      };
      input.addEventListener('change', finish);
      input.addEventListener('cancel', finish);
      // Safari tells nothing to an input that isn't in the page.
      document.body.appendChild(input).click();
    });

export const takePhoto = fileInput({ accept: 'image/*', capture: 'environment' });
export const pickPhoto = fileInput({ accept: 'image/*' });
export const pickDocument = fileInput({});
