// The way to the server's player page: a hidden view of the host, or in a browser a hidden frame.
import { api } from '#core/net/api.ts'
import type { MusicEvent, MusicSync } from '#shared/host/bridge.ts'

export type PlayerSync = MusicSync
export type PlayerEvent = MusicEvent

let opening: Promise<boolean> | null = null
let frame: HTMLIFrameElement | null = null

export const musicBridge = () => (typeof talvio === 'undefined' ? null : (talvio.music ?? null))

export function playerUrl(): string {
  const url = new URL(api.url('/music/player'), location.href)
  // The video site accepts names only.
  if (url.hostname === '127.0.0.1') url.hostname = 'localhost'
  return url.href
}

export function openPlayerWindow(): Promise<boolean> {
  const bridge = musicBridge()
  return bridge ? (opening ??= bridge.open().catch(() => false)) : Promise.resolve(false)
}

export function closePlayerWindow(): void {
  opening = null
  musicBridge()
    ?.close()
    .catch(() => {})
}

export function setPlayerFrame(element: HTMLIFrameElement | null): void {
  frame = element
}

export function syncPlayer(command: PlayerSync): void {
  if (opening)
    musicBridge()
      ?.sync(command)
      .catch(() => {})
  else
    frame?.contentWindow?.postMessage(
      { source: 'kivcall-app', cmd: 'sync', ...command },
      new URL(playerUrl()).origin,
    )
}

/** Returns the function that stops listening. */
export function listenToPlayer(listener: (event: PlayerEvent) => void): () => void {
  const hear = (event: PlayerEvent | null) => {
    if (event?.source === 'kivcall-music') listener(event)
  }
  const onMessage = ({ source, data }: MessageEvent) => {
    if (source && source === frame?.contentWindow) hear(data)
  }
  const stopBridge = musicBridge()?.onEvent(hear)
  addEventListener('message', onMessage)
  return () => {
    stopBridge?.()
    removeEventListener('message', onMessage)
  }
}
