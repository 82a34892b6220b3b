import type { Message } from '#shared/protocol/records.ts'
import type { RollResult } from '#shared/rolls.ts'

export type RollOf<K extends RollResult['k']> = Extract<RollResult, { k: K }>

export interface RollProps<K extends RollResult['k']> {
  message: Message
  roll: RollOf<K>
}

/** The message tells the result as text, too. */
export const plainResult = ({ content }: Pick<Message, 'content'>): string => content.replaceAll('**', '')
