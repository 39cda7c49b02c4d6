const STEPS = 20;
const USUAL_DAY = 32;

const CENTRE = 35;
export const DISC = { outer: 25, inner: 0 };
export const RING = { outer: 35, inner: 30 };

export type Tone = 'empty' | 'completed' | 'late';

/** One tone over a share of the circle, clockwise from the top, on another. */
interface Fill {
  share: number;
  tone: Tone;
  ground: Tone;
  percent: number;
}

/** What exceeds the available time is late, and so is all time of a day on which none is available. */
export function fillOf(duration: number, available: number, period: number): Fill {
  const reference = [available, period].find((slots) => slots > 0) ?? USUAL_DAY;
  const steps = Math.round((duration / reference) * STEPS);
  const tones: Tone[] = available > 0 ? ['empty', 'completed', 'late'] : ['empty', 'late'];
  const rounds = Math.min(Math.max(1, Math.ceil(steps / STEPS)), tones.length - 1);
  return {
    share: Math.min(1, steps / STEPS - (rounds - 1)),
    tone: tones[rounds]!,
    ground: tones[rounds - 1]!,
    percent: Math.round((duration / reference) * 100),
  };
}

const toHundredths = (value: number) => Math.round(value * 100) / 100;

export function circlePoints(
  centreX: number,
  centreY: number,
  radius: number,
  startAngle: number,
  fraction: number,
  factor = 1,
) {
  const angle = startAngle + 2 * Math.PI * fraction * factor;
  return {
    x: toHundredths(centreX - radius * Math.cos(angle)),
    y: toHundredths(centreY - radius * Math.sin(angle)),
  };
}

/** The outline of a share of the disc or the ring. It goes in two halves: one arc can't end where it began. */
export function sectorPath({ outer, inner }: typeof RING, share: number) {
  const point = (radius: number, fraction: number) => {
    const { x, y } = circlePoints(CENTRE, CENTRE, radius, Math.PI / 2, fraction);
    return `${x} ${y}`;
  };
  const arc = (radius: number, sweep: 0 | 1, to: number) =>
    `A${radius} ${radius} 0 0 ${sweep} ${point(radius, to)}`;
  const forth = `M${point(outer, 0)}${arc(outer, 1, share / 2)}${arc(outer, 1, share)}`;
  return `${forth}L${point(inner, share)}${arc(inner, 0, share / 2)}${arc(inner, 0, 0)}Z`;
}
