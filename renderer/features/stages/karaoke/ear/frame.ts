// The hidden frame in which the server's page recognises speech. It stays for the session, with its model.
import { api } from '#core/net/api.ts'
import type { EarCommand, EarEvent } from '#shared/call-games/karaoke-ear.ts'

const LOADED_MS = 30_000
const READY_MS = 240_000

let frame: HTMLIFrameElement | null = null
let mounting: Promise<void> | null = null
let loading: Promise<void> | null = null

export function postToEar(command: EarCommand, transfer: Transferable[] = []): void {
  frame?.contentWindow?.postMessage({ source: 'kiv-app', ...command }, new URL(frame.src).origin, transfer)
}

/** Returns the function that stops listening. */
export function listenToEar(listener: (event: EarEvent) => void): () => void {
  const onMessage = ({ source, data }: MessageEvent) => {
    if (source && source === frame?.contentWindow && data?.source === 'kiv-ear') listener(data)
  }
  addEventListener('message', onMessage)
  return () => removeEventListener('message', onMessage)
}

/** Null when the time runs out or the signal fires. To be called before the command that it waits for is posted. */
export function nextFromEar(
  isAwaited: (event: EarEvent) => boolean,
  ms: number,
  signal?: AbortSignal,
): Promise<EarEvent | null> {
  return new Promise((resolve) => {
    function settle(event: EarEvent | null): void {
      stopListening()
      clearTimeout(timer)
      signal?.removeEventListener('abort', giveUp)
      resolve(event)
    }
    const giveUp = () => settle(null)
    const stopListening = listenToEar((event) => isAwaited(event) && settle(event))
    const timer = setTimeout(giveUp, ms)
    signal?.addEventListener('abort', giveUp)
  })
}

export async function waitEar(type: EarEvent['type'], ms: number, signal?: AbortSignal): Promise<void> {
  const event = await nextFromEar((event) => event.type === type || event.type === 'error', ms, signal)
  signal?.throwIfAborted()
  if (!event) throw new Error('O reconhecimento de voz demorou demais para responder')
  if (event.type === 'error') throw new Error(event.msg || 'O reconhecimento de voz falhou')
}

function mountKaraokeEar(): Promise<void> {
  if (mounting && frame?.isConnected) return mounting
  frame?.remove()
  frame = document.createElement('iframe')
  frame.title = 'Bramblo Karaoke: reconhecimento de voz'
  frame.tabIndex = -1
  frame.setAttribute('aria-hidden', 'true')
  frame.style.cssText =
    'position:fixed;left:-10px;top:-10px;width:1px;height:1px;border:0;opacity:0;pointer-events:none'
  mounting = waitEar('loaded', LOADED_MS).catch((error) => {
    mounting = null
    throw error
  })
  frame.src = new URL(api.url('/karaoke/ear'), location.href).href
  document.body.append(frame)
  return mounting
}

async function loadModel(): Promise<void> {
  await mountKaraokeEar()
  const ready = waitEar('ready', READY_MS)
  postToEar({ cmd: 'load' })
  await ready
}

/** Once, unless it fails or the frame is lost. */
export function loadKaraokeEar(): Promise<void> {
  if (!frame?.isConnected) loading = null
  return (loading ??= loadModel().catch((error) => {
    loading = null
    throw error instanceof Error ? error : new Error('Não consegui carregar o reconhecimento de voz')
  }))
}
