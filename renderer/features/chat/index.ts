import { lazily } from '#core/ui/loading/lazily.ts'

export { saveUrl } from './attachments/save-file.ts'
export { onMusicAnswer } from './commands/music-answers.ts'
export { sendMessage } from './delivery.ts'
export { conversationWith, openDirectMessage } from './direct-messages.ts'
export { jumpToMessage } from './jump.ts'
export { markdownContext } from './markdown-context.ts'
export { MarkdownText } from './markdown-text.tsx'
export { offerPlayInCall } from './music/play-in-call.ts'
export { nameOfUser, useMentionedNames } from './names.ts'
export { showPresent } from './pages.ts'
export { useStickers } from './pickers/stickers.ts'
export { markChannelRead } from './read-marks.ts'
export { contentsOf, lineOf, textOf } from './messages/contents.ts'

/** What a message says and carries, to be read outside of its channel. */
export const MessageContent = lazily(
  async () => (await import('./messages/message-content.tsx')).MessageContent,
)
