import { safeFileName } from '#core/text/file-names.ts'
import type { Message } from '#shared/protocol/records.ts'

/** What a message without a text holds, in a word. */
export function contentsOf({ sticker, poll, attachments = [] }: Partial<Message>): string {
  if (sticker) return 'Figurinha'
  if (poll) return `Enquete: ${poll.question}`
  const [file, ...others] = attachments
  if (!file) return ''
  if (others.length) return `${attachments.length} anexos`
  return file.voice ? 'Mensagem de voz' : safeFileName(file.filename)
}
