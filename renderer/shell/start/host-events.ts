import { gateway } from '#core/session/actions.ts'
import { onReady } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { parseInviteCode } from '#core/text/invite-code.ts'
import { openChannel } from '#core/ui/navigation/open-channel.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { setAway, showPresent } from '#features/chat/index.ts'

/** What somebody followed into the program before they were signed in: the newest waits, through the sign-in, too. */
let waiting: (() => void) | null = null

/** `bramblo://invite/CODE`; some systems hand it over without the host part. */
export function inviteOfLink(link: string): string | null {
  if (!URL.canParse(link)) return null
  const { host, pathname } = new URL(link)
  const target = host || pathname.replace(/^\/+/, '').split('/')[0]
  return target === 'invite' ? parseInviteCode(pathname) : null
}

function openWaiting(): void {
  if (!waiting || useSession.getState().phase !== 'ready') return
  const open = waiting
  waiting = null
  open()
}
function openSignedIn(open: () => void): void {
  waiting = open
  openWaiting()
}

function handleDeepLink(link: string | null): void {
  const code = link && inviteOfLink(link)
  if (code) openSignedIn(() => openModal({ kind: 'joinServer', code }))
}

export function onNotificationClick(tag: string | null): void {
  const channelId = /^(?:channel|call):(\d+)$/.exec(tag ?? '')?.[1]
  if (channelId) openSignedIn(() => openChannel(channelId) && showPresent(channelId))
}

let isIdle = false
const tellIdle = () => gateway.send({ op: 'presence', d: { idle: isIdle } })
// To the server each new line belongs to somebody who is there.
onReady(() => isIdle && tellIdle())

/** Follows what the host reports, until the returned function is called. */
export function followHost(): () => void {
  talvio
    .takeDeepLink()
    .then(handleDeepLink, (error: unknown) => console.error('Link de início ilegível:', error))
  const stops = [
    talvio.onDeepLink(handleDeepLink),
    talvio.onIdle((idle) => {
      isIdle = idle
      setAway(idle)
      tellIdle()
    }),
    talvio.onDownload((_, outcome) => {
      if (outcome === 'interrupted')
        showToast('Não foi possível salvar o arquivo. Confira se há espaço no disco.', 'error')
    }),
    talvio.onResume(() => gateway.retryNow()),
    talvio.onNotificationClick(onNotificationClick),
    useSession.subscribe(openWaiting),
  ]
  return () => stops.forEach((stop) => stop())
}
