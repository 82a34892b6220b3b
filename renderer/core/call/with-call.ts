import { useCall } from './store.ts'

/**
 * Brings code that only a call needs while it connects. Each step of the way asks for it, so what once failed to load
 * comes later.
 */
export function loadWithCall(load: () => Promise<unknown>): void {
  useCall.subscribe(({ channelId, status }, before) => {
    if (channelId && status !== before.status) void load()
  })
}
