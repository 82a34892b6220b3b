import { gateway } from '#core/session/actions.ts'
import { onReady } from '#core/session/steps.ts'
import { useSession } from '#core/session/store.ts'
import { parseInviteCode } from '#core/text/invite-code.ts'
import { openChannel } from '#core/ui/navigation/open-channel.ts'
import { useAbsence } from '#core/ui/navigation/viewed-channel.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { showPresent } from '#features/chat/index.ts'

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

const isAway = () => useAbsence.getState().isAway
const tellAbsence = () => gateway.send({ op: 'presence', d: { idle: isAway() } })
// To the server each new line belongs to somebody who is there.
onReady(() => isAway() && tellAbsence())

function setAway(away: boolean): void {
  if (away === isAway()) return
  useAbsence.setState({ isAway: away })
  tellAbsence()
}

/** Follows what the host reports, until the returned function is called. */
export function followHost(): () => void {
  talvio
    .takeDeepLink()
    .then(handleDeepLink, (error: unknown) => console.error('Link de início ilegível:', error))
  // The host looks only now and then. Whoever clicks on to the next channel before that has seen this one.
  const input = new AbortController()
  for (const sign of ['pointerdown', 'keydown'])
    addEventListener(sign, () => setAway(false), { capture: true, signal: input.signal })
  const stops = [
    () => input.abort(),
    talvio.onDeepLink(handleDeepLink),
    talvio.onIdle(setAway),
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
