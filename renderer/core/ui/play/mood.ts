export const MOODS = [
  'studio',
  'word',
  'pet',
  'city',
  'karaoke',
  'party',
  'casino',
  'battle',
  'cave',
  'farm',
  'village',
  'lake',
] as const

/** As `data-play` on the root of a stage or dialog, it recolours everything inside. */
export type Mood = (typeof MOODS)[number]
