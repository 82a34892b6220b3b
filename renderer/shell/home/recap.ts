import { wordFor } from '#core/text/amounts.ts'
import type { Recap } from '#shared/protocol/answers.ts'

/** What stands beside each count. */
export const countWords = ({ messages, reactions, fun }: Recap) => ({
  messages: wordFor(messages.total, 'mensagem', 'mensagens'),
  received: wordFor(reactions.received, 'reação recebida', 'reações recebidas'),
  given: wordFor(reactions.given, 'reação dada', 'reações dadas'),
  voiceNotes: wordFor(messages.voiceNotes, 'áudio', 'áudios'),
  fish: wordFor(fun.fish, 'peixe pescado', 'peixes pescados'),
})

/** The year that a recap is offered for: until 3 o'clock on New Year's Day (UTC) it is still the old one. */
export const recapYear = (now = Date.now()): number => new Date(now - 3 * 3_600_000).getUTCFullYear()

const MOODS: [before: number, label: string][] = [
  [5, 'coruja de carteirinha'],
  [9, 'acorda cedo e já sai digitando'],
  [12, 'manhã produtiva (no chat)'],
  [14, 'papo de almoço'],
  [18, 'expediente no chat'],
  [22, 'horário nobre'],
]

/** What the hour in which somebody writes most says of them. */
export const hourMood = (hour: number): string =>
  MOODS.find(([before]) => hour < before)?.[1] ?? 'a noite é uma criança'
