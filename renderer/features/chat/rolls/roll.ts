import type { Message } from '#shared/protocol/records.ts'

/** What a random command drew, by its kind. */
export type Roll =
  | { k: 'dado'; sides: number; v: number }
  | { k: 'moeda'; v: 'cara' | 'coroa' }
  /** `v` is the chosen option's place. */
  | { k: 'escolher'; options: string[]; v: number }
  | { k: '8ball'; question: string; v: number }
  /** Picks are hidden until two people have played. */
  | { k: 'jokenpo'; players: { id: string; pick?: number }[]; done: boolean }
  | { k: 'numero'; min: number; max: number; v: number }
  | { k: 'sortear'; pool: string[]; v: string }
  | { k: 'ship'; a: string; b: string; v: number }

export type RollOf<K extends Roll['k']> = Extract<Roll, { k: K }>

export interface RollProps<K extends Roll['k']> {
  message: Message
  roll: RollOf<K>
}

/** The message tells the result as text, too. */
export const plainResult = ({ content }: Message): string => content.replaceAll('**', '')
