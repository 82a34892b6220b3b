/** What this computer has learned about the host's stream engine. It outlives the program, some of it one version. */
import { useSession } from '#core/session/store.ts'
import { readStoredRecord, readStoredWord, writeStored, writeStoredWord } from '#core/state/stored.ts'
import type { NativeStreamOptions } from '#shared/host/bridge.ts'

const HOLD_OFF_MS = 600_000
const KEYS = {
  off: 'kiv.nativeStream',
  convert: 'kiv.nativeConvert',
  encoder: 'kiv.nativeEncoder',
  fallback: 'kiv.nativeFallback',
  stall: 'kiv.nativeStall',
}

/** The engine is not tried again before this time. */
let brokenUntil = 0
export const holdOff = (): void => void (brokenUntil = performance.now() + HOLD_OFF_MS)

const version = () => useSession.getState().appInfo?.version ?? ''

const read = (key: keyof typeof KEYS) => readStoredWord(KEYS[key])
const write = (key: keyof typeof KEYS, word: string) => writeStoredWord(KEYS[key], word)

export function nativeConvertSetting(): NonNullable<NativeStreamOptions['convert']> {
  const stored = read('convert')
  return stored === 'shader' || stored === 'vp' ? stored : 'auto'
}
export const preferShader = (): void => write('convert', 'shader')

function nativeFallbackActive(): boolean {
  const { v, encoder } = readStoredRecord(KEYS.fallback)
  return v === version() && encoder === 'software'
}
export function nativeEncoderSetting(): NonNullable<NativeStreamOptions['encoder']> {
  const stored = read('encoder')
  if (stored === 'software' || stored === 'mf' || stored === 'amf') return stored
  return nativeFallbackActive() ? 'software' : 'auto'
}
export const preferSoftware = (gpu: string): void =>
  writeStored(KEYS.fallback, { v: version(), encoder: 'software', gpu, at: Date.now() })

export const nativeStalledBefore = (): boolean => read('stall') === version()
export function rememberStall(): void {
  if (version()) write('stall', version())
}

export const nativeSoundAvailable = (): boolean =>
  Boolean(useSession.getState().appInfo?.nativeStream) && 'nativeStream' in talvio

export const nativeAvailable = (): boolean =>
  performance.now() >= brokenUntil &&
  nativeSoundAvailable() &&
  read('off') !== 'off' &&
  !nativeStalledBefore()

/** For the log of a share that starts. */
export const nativeFacts = () => ({
  nativoDisponivel: nativeAvailable(),
  nativoTravouNestaVersao: nativeStalledBefore(),
  nativoQuebradoAte: brokenUntil ? new Date(brokenUntil).toISOString() : null,
  conversao: nativeConvertSetting(),
  codificador: nativeEncoderSetting(),
})
