interface NumberFormat {
  /** French writes the decimal mark as a comma. */
  isFrench: boolean;
}

/** Keeps what can stand in a number, with the decimal mark of the language; meant for every keystroke. */
export const autoCorrectNumberStr = (
  text: string,
  { isFrench, isInteger = false }: NumberFormat & { isInteger?: boolean },
) => {
  const mark = isFrench ? ',' : '.';
  const [decimals = '', ...wholes] = text
    .replace(isInteger ? /[^0-9]/g : /[^0-9,.]/g, '')
    .split(/[,.]/)
    .reverse();
  if (wholes.length === 0) return decimals;
  return `${wholes.reverse().join('') || '0'}${mark}${decimals}`;
};

/** The number at the start of the text, or `NaN`. */
export const castNumberStrToNumber = (text: string, { isFrench }: NumberFormat) =>
  Number.parseFloat(isFrench ? text.replace(',', '.') : text);

export const formatNumberForEditing = (value: number, { isFrench }: NumberFormat) =>
  isFrench ? String(value).replace('.', ',') : String(value);

/** With a point and never with an exponent, which a field would read as more digits. */
export const toPlainDecimal = (value: number) =>
  value.toLocaleString('en-US', { useGrouping: false, maximumSignificantDigits: 15 });
