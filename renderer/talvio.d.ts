import type { TalvioBridge } from '#shared/host/bridge.ts'

declare global {
  /** The host's services to this page. */
  const talvio: TalvioBridge
}
