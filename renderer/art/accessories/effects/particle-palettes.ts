/**
 * Plain data for drifting particles: colour lists as hex strings, and by layer the starts and
 * travels of shooting stars. Nothing is computed here.
 */
export const HEART_COLORS = ['#fb7185', '#f472b6', '#fda4af', '#ec4899', '#f9a8d4']
export const NOTE_COLORS = ['#a78bfa', '#60a5fa', '#f472b6', '#2dd4bf', '#fbbf24', '#fb7185']
/**
 * Fill and darker vein sit in one entry, so that a single pick yields a matching pair; split into
 * two lists, they could fall out of step.
 */
export const LEAF_COLORS = [
  { fill: '#4ade80', vein: '#15803d' },
  { fill: '#a3e635', vein: '#4d7c0f' },
  { fill: '#facc15', vein: '#a16207' },
  { fill: '#86efac', vein: '#15803d' },
  { fill: '#fb923c', vein: '#9a3412' },
]
export const EMBER_COLORS = ['#fb923c', '#f97316', '#fbbf24', '#ef4444', '#fdba74']
export const STARLET_COLORS = ['#fde047', '#fbbf24', '#fcd34d', '#a5f3fc', '#f9a8d4']
export const PETAL_COLORS = ['#fbcfe8', '#f9a8d4', '#fce7f3', '#f472b6']
export const CONFETTI_COLORS = ['#f43f5e', '#3b82f6', '#facc15', '#22c55e', '#a855f7', '#fb923c']

/** By layer: where each starts, and how far its head travels. */
export const SHOOTING_STARS = {
  back: [
    { x: 6, y: 14, dx: 40, dy: 26 },
    { x: 66, y: 6, dx: 40, dy: 26 },
  ],
  front: [
    { x: 86, y: 8, dx: 26, dy: 18 },
    { x: 3, y: 44, dx: 24, dy: 18 },
  ],
}
