import { registerDialog, registerLazyDialog } from '#core/ui/dialogs/dialogs.ts'
import { fillPlaceLazily } from '#core/ui/places.tsx'
import { SearchModal } from './search/search-modal.tsx'

registerLazyDialog('createServer', async () => (await import('./create-server.tsx')).CreateServerDialog)
registerLazyDialog('joinServer', async () => (await import('./join-server.tsx')).JoinServerDialog)
registerLazyDialog('createChannel', async () => (await import('./create-channel.tsx')).CreateChannelDialog)
registerLazyDialog('invite', async () => (await import('./invite.tsx')).InviteModal)
registerLazyDialog(
  'channelSettings',
  async () => (await import('./channel-settings/channel-settings.tsx')).ChannelSettings,
)
registerLazyDialog(
  'serverSettings',
  async () => (await import('./server-settings/server-settings.tsx')).ServerSettings,
)
registerLazyDialog('profile', async () => (await import('./profile/profile-modal.tsx')).ProfileModal)
registerLazyDialog('shareCard', async () => (await import('./share-to-chat.tsx')).ShareToChatDialog)
registerLazyDialog('welcome', async () => (await import('./welcome.tsx')).WelcomeModal)
// What is typed right after its key would be lost while the code loads.
registerDialog('search', SearchModal)

fillPlaceLazily(
  'notifications',
  async () => (await import('./notifications/notifications-panel.tsx')).NotificationsPanel,
)
