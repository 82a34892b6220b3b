import type { NotificationRecord, ReadyPayload, UserSettings } from '#shared/protocol/records.ts'
import { addNotice } from '../alerts/notices.ts'
import { leaveGoneChannel, leaveGonePlace, tellChannelsGone } from '../entities/gone.ts'
import { isUser, onRecord } from '../entities/readable.ts'
import { useEntities } from '../entities/store.ts'
import { onGatewayEvent, onNews } from '../net/events.ts'
import { displayName } from '../text/names.ts'
import { showToast } from '../ui/store.ts'
import { setSessionUser } from './own-user.ts'
import { settingsRecord } from './settings.ts'
import { runReadySteps } from './steps.ts'
import { useSession } from './store.ts'

function onReady(payload: ReadyPayload): void {
  const before = useSession.getState().phase === 'ready' ? useSession.getState().user : null
  const known = before?.id === payload.user.id ? useEntities.getState().channels : {}
  useEntities.getState().loadReady(payload)
  settingsRecord.confirm(payload.settings)
  const { user, sessionId, unreadNotifications } = payload
  useSession.setState({ user, sessionId, unreadNotifications, phase: 'ready' })
  const { channels } = useEntities.getState()
  const gone = Object.values(known).filter(({ id }) => !channels[id])
  for (const channel of gone) leaveGoneChannel(channel)
  leaveGonePlace()
  if (gone.length) tellChannelsGone(gone.map(({ id }) => id))
  runReadySteps(payload, { before })
}

function onNotification(notice: NotificationRecord): void {
  addNotice(notice)
  const { type, data } = notice
  if (type !== 'friend_request' || !useSession.getState().settings.notifications.friendRequests) return
  const user = useEntities.getState().users[String(data.userId)]
  showToast(`${user ? displayName(user) : 'Alguém'} enviou um pedido de amizade`)
}

/** From another of the user's devices, where servers may have been moved. */
function onSettings(settings: UserSettings): void {
  const order = () => useSession.getState().settings.serverOrder
  const before = String(order())
  settingsRecord.confirm(settings)
  // Any other change leaves the order as it is: here it may hold a move that couldn't be saved.
  if (String(order()) === before) return
  useEntities.setState(({ serverOrder, servers }) => ({
    serverOrder: [...new Set([...order(), ...serverOrder])].filter((id) => servers[id]),
  }))
}

onGatewayEvent('READY', onReady)
onRecord('USER_UPDATE', isUser, setSessionUser)
onGatewayEvent('USER_SETTINGS_UPDATE', onSettings)
onNews('NOTIFICATION_CREATE', onNotification)
