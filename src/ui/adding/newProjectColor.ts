import { PROJECT_COLORS_PANEL } from '../theme';

const presets = PROJECT_COLORS_PANEL.map(({ PRIMARY }) => PRIMARY);

/** Any preset that no project has yet, as long as there is one. The colours in use come without their "#". */
export const drawProjectColor = (usedColors: readonly string[], random = Math.random) => {
  const free = presets.filter((preset) => !usedColors.includes(preset.slice(1)));
  const candidates = free.length > 0 ? free : presets;
  return candidates[Math.floor(random() * candidates.length)]!;
};
