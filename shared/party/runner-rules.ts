/** x runs along the track, y up. Lengths in metres, speeds in metres per second, times in milliseconds. */
export const RUNNER_RULES = {
  READY_MS: 4_000,
  OVER_MS: 5_500,
  /** Time that the last runner left has to run. */
  SOLO_MS: 60_000,
  CAP_MS: 360_000,
  SILENT_MS: 6_000,
  V0: 7.5,
  /** Speed gained per second. */
  ACC: 0.11,
  VMAX: 24,
  /** Speed factors while holding forward and back. */
  FWD: 1.3,
  BACK: 0.62,
  GRAV: 34,
  JUMP: 12,
  JUMP2: 10.8,
  ROLL_MS: 620,
  FLIP_MS: 520,
  WALL_TOP: 7,
  HALF_W: 0.27,
  TALL: 1.55,
  /** Height while rolling or flipping. */
  LOW: 0.72,
  BOX: 1,
  GLASS_Y: 0.86,
  GLASS_TOP: 4.6,
  GLASS_W: 0.2,
  CHUNK: 40,
  /** The track's start is free of obstacles. */
  FREE: 34,
  BOOST_MS: 4_000,
  BOOST_MUL: 1.45,
  INV_MS: 5_000,
  WAVE_RANGE: 16,
  WAVE_MS: 1_600,
  WAVE_SLOW: 0.4,
  PICK_R: 0.95,
} as const

export const RUNNER_POWERS = {
  boost: { name: 'Turbo', desc: 'Dispara para a frente por 4 segundos.', color: '#ff9f1a' },
  inv: {
    name: 'Invencível',
    desc: 'Por 5 segundos nada te derruba: quebra caixa, vidro e serra, e passa por cima de buraco.',
    color: '#ffd23f',
  },
  wave: {
    name: 'Onda de choque',
    desc: 'Empurra e segura quem estiver perto de você (na frente ou atrás).',
    color: '#7c5cff',
  },
} as const
export type RunnerPower = keyof typeof RUNNER_POWERS

/** The track's speed this long after the start. */
export function runnerSpeed(ms: number): number {
  const { VMAX, V0, ACC } = RUNNER_RULES
  return Math.min(VMAX, V0 + (ACC * Math.max(0, ms)) / 1000)
}
