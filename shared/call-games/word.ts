export const WORD_RULES = {
  LETTERS_MIN: 3,
  LETTERS_MAX: 5,
  /** Guesses of each player. */
  ROWS: 6,
  PLAYERS_MIN: 2,
  PLAYERS_MAX: 12,
  CHOOSE_MS: 45_000,
  REVEAL_MS: 7000,
  /** The guessing times and numbers of rounds that a host may choose. */
  SECONDS: [60, 90, 120, 180, 240],
  ROUNDS: [1, 2, 3],
  POWER_CHANCE: 0.2,
  /** Powers that a player holds at once. */
  POWERS_MAX: 3,
} as const

/** `ms` is how long a power lasts on the others' screens. */
export const WORD_POWERS = [
  { id: 'blur', name: 'Neblina', desc: 'Deixa a tela de todo mundo embaçada.', ms: 5000 },
  { id: 'shake', name: 'Terremoto', desc: 'Sacode a tela dos outros sem dó.', ms: 4000 },
  { id: 'flip', name: 'Cambalhota', desc: 'Vira a grade de todo mundo de cabeça para baixo.', ms: 6000 },
  { id: 'ink', name: 'Tinta', desc: 'Joga tinta na tela de quem está tentando.', ms: 7000 },
  { id: 'dark', name: 'Apagão', desc: 'Apaga a luz: só uma lanterna no mouse.', ms: 6000 },
  { id: 'freeze', name: 'Gelo', desc: 'Congela o teclado dos outros por um instante.', ms: 3000 },
] as const
export type WordPower = (typeof WORD_POWERS)[number]['id']

export const findWordPower = (id: string) => WORD_POWERS.find((power) => power.id === id)
