import { CLOSE_CODES } from '#shared/protocol/gateway.ts'
import type { User } from '#shared/protocol/records.ts'
import { useEntities } from '../entities/store.ts'
import { api } from '../net/api.ts'
import { ApiError, errorText } from '../net/errors.ts'
import { dropWaitingEvents, receiveGatewayEvent } from '../net/events.ts'
import { GatewayClient } from '../net/gateway.ts'
import { batch } from '../state/store.ts'
import { showToast, useUi } from '../ui/store.ts'
import { BOOT_REQUEST_MS, loadMeta } from './meta.ts'
import { deviceRecord, saveDevice, saveSettings, settingsRecord } from './settings.ts'
import { runSignOutSteps } from './steps.ts'
import { useSession } from './store.ts'

/** How long signing out waits for the server in all. */
const FAREWELL_MS = 3_000

export const gateway = new GatewayClient(
  () => api.gatewayUrl(),
  () => api.token,
  () => useSession.getState().user?.status,
)
gateway.onEvent = receiveGatewayEvent
gateway.onStatus = (status, { nextRetryMs }) =>
  useSession.setState({ gateway: status, gatewayRetryMs: nextRetryMs ?? null })
gateway.onFatal = (code) => {
  if (code === CLOSE_CODES.SESSION_REVOKED || code === CLOSE_CODES.AUTH_FAILED) sessionEnded()
}
api.onSilence = () => gateway.doubt()
api.onSign = () => gateway.heard()
api.onUnauthorized = () => {
  if (['ready', 'loading'].includes(useSession.getState().phase)) sessionEnded()
}

function sessionEnded(): void {
  // At the start the sign-in screen says enough.
  const isKnown = useSession.getState().phase !== 'booting'
  void signOut({ remote: false, revoked: true })
  if (isKnown) showToast('Sua sessão foi encerrada. Entre novamente.')
}

/** The stored token; a host that can't read or write it costs the user a new sign-in, not this session. */
async function storeToken(token: string | null): Promise<void> {
  try {
    await talvio.auth.setToken(token)
  } catch (error) {
    console.error('Não foi possível guardar a sessão neste computador:', error)
    if (token) showToast(`Na próxima vez será preciso entrar de novo: ${errorText(error)}`, 'error')
  }
}

export async function boot(): Promise<void> {
  const [device, appInfo] = await Promise.all([talvio.config.get(), talvio.info()])
  api.setBaseUrl(device.apiUrl)
  api.cookieMode = appInfo.platform === 'web'
  deviceRecord.confirm(device)
  useSession.setState({ appInfo })
  const described = loadMeta()
  const token = await talvio.auth.getToken()
  if (!token) {
    await described
    useSession.setState({ phase: 'signedOut' })
    return
  }
  api.token = token
  const { signal } = api.scope!
  // Beside the question who this is: on a long line each of them takes several trips.
  const askMe = () => api.get('/users/@me', AbortSignal.timeout(BOOT_REQUEST_MS))
  const me = askMe()
  const askStatus = async () => (await me.catch(askMe)).status
  // Without a line the first question fails; once one opens it can be answered.
  gateway.start(() => askStatus().catch(() => undefined))
  try {
    const [user] = await Promise.all([me, described])
    if (signal.aborted || useSession.getState().phase === 'ready') return
    useSession.setState({ user })
  } catch (error) {
    // The user chose to leave, or another server, while the old one kept silent.
    if (signal.aborted) return
    if (error instanceof ApiError && error.status === 401) return signOut({ remote: false, revoked: true })
  }
  if (useSession.getState().phase === 'booting') useSession.setState({ phase: 'loading' })
}

export async function signIn(token: string, user: User): Promise<void> {
  await leaving
  api.token = token
  await storeToken(token)
  useSession.setState({ user, phase: 'loading' })
  gateway.start()
}

let leaving: Promise<void> | null = null

/** With `remote` off the server is not told: it ended the session itself. */
export function signOut({ remote = true, revoked = false } = {}): Promise<void> {
  leaving ??= endSession(remote, revoked).finally(() => {
    leaving = null
  })
  return leaving
}

async function endSession(remote: boolean, revoked: boolean): Promise<void> {
  const { token } = api
  api.token = null
  gateway.stop()
  dropWaitingEvents()
  // They may name letters, friends or money, and the next account signs in faster than they go.
  useUi.setState({ toasts: [] })
  const signal = AbortSignal.timeout(FAREWELL_MS)
  const late = new Promise<void>((resolve) => signal.addEventListener('abort', () => resolve()))
  await Promise.race([runSignOutSteps({ token, signal, revoked }), late])
  if (remote && token) {
    // Goes out even when the time is up: the server would keep the session open.
    const logout = api.request('POST', '/auth/logout', {}, { token, keepalive: true }).catch(() => {})
    await Promise.race([logout, late])
  }
  await storeToken(null)
  batch(() => {
    useEntities.getState().reset()
    useUi.getState().closeAllModals()
    useUi.getState().navigate({ kind: 'home', tab: 'online' })
    useUi.setState({ lastChannelByServer: {} })
    useSession.setState({ phase: 'signedOut', user: null, sessionId: null, unreadNotifications: 0 })
    settingsRecord.reset(useSession.getState().settings)
  })
}

/** For modules that are loaded later and must not pull the session into their own bundle. */
export const sessionActions = { boot, gateway, loadMeta, saveDevice, saveSettings, signIn, signOut }
