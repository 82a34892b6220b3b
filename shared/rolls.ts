/** Limits and results of the chat's random commands; texts count UTF-16 units. */
export const ROLL_LIMITS = {
  DICE_MIN: 2,
  DICE_MAX: 1000,
  CHOICES_MIN: 2,
  CHOICES_MAX: 12,
  CHOICE_MAX: 80,
  QUESTION_MAX: 200,
  NUMBER_ABS: 1_000_000_000,
} as const

/** A result carries the answer's index. */
export const EIGHT_BALL_ANSWERS = [
  'Com certeza.',
  'Sem dúvida nenhuma.',
  'Pode contar com isso.',
  'Sim, e rápido.',
  'Tudo indica que sim.',
  'As estrelas dizem sim.',
  'Pergunta de novo depois do café.',
  'Melhor não te contar agora.',
  'Não dá para prever isso agora.',
  'Concentra e pergunta de novo.',
  'Nem sonhando.',
  'Minhas fontes dizem não.',
  'Muito duvidoso.',
  'Não conta com isso.',
  'Só se o grupo pagar a pizza.',
  'Sim, mas vai dar trabalho.',
] as const

/** One person may call everybody of a server once in this time. */
export const EVERYONE_COOLDOWN_MS = 5 * 60_000

/** Picks are rock 0, paper 1, scissors 2. 1: the first wins, -1: the second, 0: nobody. */
export function rpsResult(first: number, second: number): -1 | 0 | 1 {
  if (first === second) return 0
  return second === (first + 1) % 3 ? -1 : 1
}

/** What a random command drew, as its message keeps it. */
export type RollResult =
  | { k: 'dado'; sides: number; v: number }
  | { k: 'moeda'; v: 'cara' | 'coroa' }
  /** `v` is the chosen option's index. */
  | { k: 'escolher'; options: string[]; v: number }
  /** `v` is the answer's index. */
  | { k: '8ball'; question: string; v: number }
  /** Picks stay hidden until two people have played. */
  | { k: 'jokenpo'; players: { id: string; pick?: number }[]; done: boolean }
  | { k: 'numero'; min: number; max: number; v: number }
  /** User ids. */
  | { k: 'sortear'; pool: string[]; v: string }
  /** How well two users fit, from 0 to 100. */
  | { k: 'ship'; a: string; b: string; v: number }
