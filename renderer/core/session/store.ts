import type { AppInfo, PageConfig } from '#shared/host/bridge.ts'
import { DEFAULT_SETTINGS } from '#shared/protocol/default-settings.ts'
import type { ServerMeta, User, UserSettings } from '#shared/protocol/records.ts'
import type { GatewayStatus } from '../net/gateway.ts'
import { createStore } from '../state/store.ts'

export { DEFAULT_SETTINGS }

export type SessionPhase = 'booting' | 'signedOut' | 'loading' | 'ready'

interface SessionState {
  phase: SessionPhase
  user: User | null
  /** As the server keeps them, with the changes that are still on their way to it. */
  settings: UserSettings
  sessionId: string | null
  device: PageConfig | null
  appInfo: AppInfo | null
  meta: ServerMeta | null
  metaError: string | null
  unreadNotifications: number
  gateway: GatewayStatus
  gatewayRetryMs: number | null
  set: (partial: Partial<SessionState>) => void
}

export const useSession = createStore<SessionState>((set) => ({
  phase: 'booting',
  user: null,
  settings: DEFAULT_SETTINGS,
  sessionId: null,
  device: null,
  appInfo: null,
  meta: null,
  metaError: null,
  unreadNotifications: 0,
  gateway: 'idle',
  gatewayRetryMs: null,
  set,
}))

export const myId = (): string | undefined => useSession.getState().user?.id

/** The pages run in a browser, without the host's services. Also a selector: `useSession(isInBrowser)`. */
export const isInBrowser = ({ appInfo }: SessionState = useSession.getState()): boolean =>
  appInfo?.platform === 'web'
