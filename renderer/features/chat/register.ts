import { onChannelsGone } from '#core/entities/gone.ts'
import { onGatewayEvent, onNews } from '#core/net/events.ts'
import { onReady, onSignOut } from '#core/session/steps.ts'
import { myId } from '#core/session/store.ts'
import { registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlaceLazily } from '#core/ui/places.tsx'
import { onLeaving } from '#core/ui/navigation/leaving.ts'
import { useUi } from '#core/ui/store.ts'
import { forgetArrivals } from './arrivals.ts'
import { clearDrafts, hasDrafts } from './drafts.ts'
import { onMessageCreate } from './notifications.ts'
import { forgetHistories, forgetHistory, refetchLoadedChannels } from './pages.ts'
import { forgetGifQueries } from './pickers/gif-queries.ts'
import { forgetStickers } from './pickers/stickers.ts'
import { dropReadMarks, repeatReadMarks } from './read-marks.ts'
import { useMessages } from './store.ts'
import { removeMessages } from './targets.ts'
import { restoreUnsent, saveWritten, stopKeeping } from './unsent.ts'

const messages = useMessages.getState

onNews('MESSAGE_CREATE', onMessageCreate)
onGatewayEvent('MESSAGE_UPDATE', (message) => messages().update(message))
onGatewayEvent('MESSAGE_DELETE', ({ channelId, id }) => removeMessages(channelId, [id]))
onGatewayEvent('MESSAGE_DELETE_BULK', ({ channelId, ids }) => removeMessages(channelId, ids))
for (const [name, delta] of [
  ['REACTION_ADD', 1],
  ['REACTION_REMOVE', -1],
] as const)
  onNews(name, ({ channelId, messageId, emoji, userId }) =>
    messages().reaction(channelId, messageId, emoji, delta, userId === myId()),
  )
onGatewayEvent('POLL_UPDATE', (event) => messages().pollUpdate(event, myId()))
onGatewayEvent('ATTACHMENT_VIEWED', (event) => messages().attachmentViewed(event, myId()))

onReady(repeatReadMarks)
onReady(refetchLoadedChannels)
onReady(async ({ user }, { before }) => {
  if (before?.id === user.id) return
  await restoreUnsent(user.id).catch((error: unknown) =>
    console.error('O que faltava enviar não pôde ser lido:', error),
  )
})
onLeaving((signsOut) => signsOut && (hasDrafts() || Object.keys(messages().pending).length > 0))

onChannelsGone((channelIds) => {
  for (const channelId of channelIds) forgetHistory(channelId)
  saveWritten(channelIds)
})

// The next account must not find what this one was writing.
onSignOut(({ revoked }) => {
  if (revoked) stopKeeping()
  forgetHistories()
  forgetArrivals()
  clearDrafts()
  stopKeeping()
  dropReadMarks()
  forgetStickers()
  forgetGifQueries()
  useUi.setState({ replyTo: {}, editing: null, focusMessageId: null })
})

fillPlaceLazily('channel', async () => (await import('./channel/channel-view.tsx')).ChannelView)
registerLazyDialog(
  'chatHelp',
  async () => (await import('./composer/chat-commands-help.tsx')).ChatCommandsHelp,
)
registerLazyDialog('createPoll', async () => (await import('./polls/poll-creator.tsx')).PollCreator)
registerLazyDialog('imagePreview', async () => (await import('./attachments/image-viewer.tsx')).ImageViewer)
registerLazyDialog(
  'viewOnce',
  async () => (await import('./attachments/view-once-viewer.tsx')).ViewOnceViewer,
)
