import { lazy } from 'react'

export {
  confirmDeleteMessage,
  createPoll,
  editMessage,
  removeEmbeds,
  sendRoll,
  setPinned,
  toggleReaction,
  toggleVote,
  votePoll,
} from './actions.ts'
export { type ChatCommand, type CommandContext } from './commands/command.ts'
export { availableCommands, COMMANDS, parseCommand, runCommand } from './commands/index.ts'
export { onMusicAnswer, sendMusicCommand } from './commands/music.ts'
export {
  attachmentMaxBytes,
  makeNonce,
  retryPending,
  sendMessage,
  type SendOptions,
  storeSent,
} from './delivery.ts'
export { conversationWith, openDirectMessage } from './direct-messages.ts'
export { clearDraft, type Draft, draftOf, setDraft, useDraftOf } from './drafts.ts'
export { markdownContext } from './markdown-context.ts'
export { MarkdownText } from './markdown-text.tsx'
export { offerPlayInCall } from './music/play-in-call.ts'
export { nameOfUser } from './names.ts'
export { notifyDecision } from './notifications.ts'
export {
  jumpToMessage,
  loadChannelMessages,
  loadMessagesAround,
  loadNewerMessages,
  loadNewestMessages,
  loadOlderMessages,
  retryPage,
  showsPresent,
} from './pages.ts'
export { useStickers } from './pickers/stickers.ts'
export { markChannelRead, markSeen } from './read-marks.ts'
export {
  type ChannelHistory,
  emptyChannelHistory,
  type HistoryPage,
  type PendingSend,
  storedMessage,
  useMessages,
} from './store.ts'
export { contentsOf } from './messages/contents.ts'
export { systemText } from './system-texts.ts'
export { replyTarget, useReplyTarget } from './targets.ts'

/** What a message says and carries, to be read outside of its channel. */
export const MessageContent = lazy(async () => ({
  default: (await import('./messages/message-content.tsx')).MessageContent,
}))
