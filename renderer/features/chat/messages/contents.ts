import { plural } from '#core/text/amounts.ts'
import { safeFileName } from '#core/text/file-names.ts'
import { plainText } from '#core/text/markdown.ts'
import { isGifLink } from '#shared/links.ts'
import { describeMusicCommand, isCommand, type MessageMusic } from '#shared/music.ts'
import type { Message } from '#shared/protocol/records.ts'
import { nameOfUser } from '../names.ts'
import { plainResult } from '../rolls/roll.ts'
import { systemText } from '../system-texts.ts'

/** The text of a message. GIFs and songs are sent as an address, which says nothing. */
export const textOf = ({ content = '', music }: Partial<Message>): string =>
  music || isGifLink(content) ? '' : content

/** What a message without a text holds, in a word. Where others may look on, a file's name isn't told. */
export function contentsOf(message: Partial<Message>, tellsNames = true): string {
  const { content = '', music, sticker, poll, attachments = [] } = message
  if (music) return songOf(music)
  if (isGifLink(content)) return 'GIF'
  if (sticker) return 'Figurinha'
  if (poll) return `Enquete: ${poll.question}`
  const [file] = attachments
  if (!file) return ''
  if (attachments.length === 1 && file.voice) return 'Mensagem de voz'
  const isNamed = attachments.length === 1 && tellsNames
  return isNamed ? safeFileName(file.filename) : plural(attachments.length, 'anexo', 'anexos')
}

function songOf(music: MessageMusic): string {
  if (isCommand(music)) return plainText(describeMusicCommand(music) ?? `/${music.c}`, nameOfUser)
  const { k, title, count = 0 } = music
  if (k === 'playlist') return `Playlist: ${plural(count, 'música', 'músicas')}`
  return title ? `Música: ${title}` : 'Música'
}

/** What a message says, in one line. */
export function lineOf(message: Partial<Message>, tellsNames?: boolean): string {
  const { type, content = '', roll, serverId } = message
  if (type === 'system') return systemText(content)
  if (roll) return plainResult({ content })
  const text = plainText(textOf(message), (id) => nameOfUser(id, serverId)).trim()
  return text || contentsOf(message, tellsNames)
}
