import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'

interface ScreenPreset {
  label: string
  description: string
  width: number
  height: number
  fps: number
  /** Bits per second. */
  bitrate: number
  contentHint: 'motion' | 'detail'
  degradationPreference: RTCDegradationPreference
}

const motion = { contentHint: 'motion', degradationPreference: 'maintain-framerate' } as const
const detail = { contentHint: 'detail', degradationPreference: 'maintain-resolution' } as const

// oxfmt-ignore
export const SCREEN_QUALITY = {
  '1080p60': { label: '1080p · 60 fps', description: 'Jogos e vídeos: máxima fluidez',
    width: 1920, height: 1080, fps: 60, bitrate: 12_000_000, ...motion },
  '1080p30': { label: '1080p · 30 fps', description: 'Texto nítido: código, sites, documentos',
    width: 1920, height: 1080, fps: 30, bitrate: 8_000_000, ...detail },
  '720p60': { label: '720p · 60 fps', description: 'Jogos com a internet mais fraca',
    width: 1280, height: 720, fps: 60, bitrate: 6_000_000, ...motion },
  '720p30': { label: '720p · 30 fps', description: 'Para internet fraca',
    width: 1280, height: 720, fps: 30, bitrate: 3_500_000, ...detail },
  original: { label: 'Original (até 1440p) · 60 fps', description: 'Resolução do seu monitor, para telas 2K',
    width: 2560, height: 1440, fps: 60, bitrate: 20_000_000, ...detail },
} satisfies Record<string, ScreenPreset>
export type ScreenQuality = keyof typeof SCREEN_QUALITY

const KEY = 'kiv.screenQuality'
/** What the presets were called before. */
const SCREEN_QUALITY_ALIASES: Record<string, ScreenQuality> = {
  nitida: '1080p30',
  fluida: '1080p60',
  leve: '720p30',
}

const isPreset = (name: string): name is ScreenQuality => Object.hasOwn(SCREEN_QUALITY, name)

/** None until the user has chosen one. */
export function chosenScreenQuality(): ScreenQuality | null {
  const stored = readStoredWord(KEY) ?? ''
  const name = Object.hasOwn(SCREEN_QUALITY_ALIASES, stored) ? SCREEN_QUALITY_ALIASES[stored]! : stored
  return isPreset(name) ? name : null
}

export const currentScreenQuality = (): ScreenQuality => chosenScreenQuality() ?? '1080p30'

export const rememberScreenQuality = (quality: ScreenQuality): void => writeStoredWord(KEY, quality)

/** The page's own encoder can't keep up with the original size at full speed. */
export function pagePreset(quality: ScreenQuality): ScreenPreset {
  const preset = SCREEN_QUALITY[quality]
  return quality === 'original' ? { ...preset, fps: 30, bitrate: 14_000_000 } : preset
}
