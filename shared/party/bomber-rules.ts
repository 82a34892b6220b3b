/** Times in milliseconds, lengths in cells. */
export const BOMBER_RULES = {
  PLAYERS_MAX: 6,
  READY_MS: 3_500,
  ROUND_MS: 150_000,
  /** The walls start closing in this long after a round has started, … */
  SUDDEN_AT_MS: 95_000,
  /** … one cell at a time. */
  SUDDEN_STEP_MS: 230,
  OVER_MS: 4_500,
  TICK_MS: 50,
  FUSE_MS: 2_600,
  DUD_FUSE_MS: 380,
  REMOTE_MS: 15_000,
  /** Delay of a bomb that another one's flames set off. */
  CHAIN_MS: 70,
  FLAME_MS: 650,
  SPEED0: 3.6,
  SPEED_STEP: 0.55,
  SPEED_UPS: 5,
  BOMBS0: 1,
  BOMBS_MAX: 8,
  FIRE0: 2,
  FIRE_MAX: 8,
  HEART_MAX: 2,
  INVULN_MS: 1_800,
  /** Share of the free cells that bricks fill. */
  SOFT_RATE: 0.7,
  KICK_SPEED: 9,
  THROW_CELLS: 3,
  THROW_MS: 520,
  WPASS_MS: 20_000,
  CURSE_MS: 12_000,
  AUTO_MS: 450,
} as const

/** `n` is how many of it a board holds. */
export const BOMBER_POWERUPS = {
  bomb: { name: 'Mais bomba', desc: 'Uma bomba a mais ao mesmo tempo', n: 6 },
  fire: { name: 'Mais fogo', desc: 'Explosão mais comprida', n: 6 },
  speed: { name: 'Patins', desc: 'Anda mais rápido', n: 4 },
  kick: { name: 'Chute', desc: 'Ande contra uma bomba para chutar', n: 2 },
  glove: { name: 'Luva', desc: 'E: arremessa a bomba da frente', n: 2 },
  remote: { name: 'Controle', desc: 'Suas bombas só explodem no E', n: 1 },
  heart: { name: 'Coração', desc: 'Aguenta uma explosão', n: 2 },
  bpass: { name: 'Passa-bomba', desc: 'Atravessa bombas', n: 1 },
  wpass: { name: 'Passa-tijolo', desc: 'Atravessa tijolos por 20 s', n: 1 },
  skull: { name: 'Caveira', desc: 'Azar!', n: 3 },
} as const
export type BomberPowerup = keyof typeof BOMBER_POWERUPS

export const BOMBER_CURSES = {
  fast: 'Velocidade descontrolada',
  slow: 'Lerdeza',
  auto: 'Bombas sozinhas',
  weak: 'Bombas fracas',
  dud: 'Bombas defeituosas',
  inv: 'Controles invertidos',
} as const
export type BomberCurse = keyof typeof BOMBER_CURSES

/** Every cell of the board, row by row numbered, in the order in which the walls close in. */
export function spiralOrder(columns: number, rows: number): number[] {
  const order: number[] = []
  let left = 0
  let right = columns - 1
  let top = 0
  let bottom = rows - 1
  while (left <= right && top <= bottom) {
    for (let column = left; column <= right; column++) order.push(top * columns + column)
    for (let row = top + 1; row <= bottom; row++) order.push(row * columns + right)
    if (bottom > top)
      for (let column = right - 1; column >= left; column--) order.push(bottom * columns + column)
    if (right > left) for (let row = bottom - 1; row > top; row--) order.push(row * columns + left)
    left++
    right--
    top++
    bottom--
  }
  return order
}

/** How many cells of `spiralOrder` are closed this long after the walls have started. */
export function suddenClosedCount(ms: number): number {
  return ms < 0 ? 0 : Math.floor(ms / BOMBER_RULES.SUDDEN_STEP_MS) + 1
}

/** Walking speed in cells per second. */
export function bomberSpeed(speedUps: number, curse: BomberCurse | null = null): number {
  if (curse === 'fast') return 8.6
  if (curse === 'slow') return 1.7
  const { SPEED0, SPEED_UPS, SPEED_STEP } = BOMBER_RULES
  return SPEED0 + Math.min(SPEED_UPS, speedUps) * SPEED_STEP
}
