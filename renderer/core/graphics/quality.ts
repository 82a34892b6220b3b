import { isInBrowser } from '../session/store.ts'
import { createStore } from '../state/store.ts'
import { readStoredWord, writeStoredWord } from '../state/stored.ts'

const STORAGE_KEY = 'kiv.gfx'

const LEVELS = ['alto', 'medio', 'baixo'] as const
export type GraphicsLevel = (typeof LEVELS)[number]
export type GraphicsChoice = 'auto' | GraphicsLevel

export const GRAPHICS_QUALITY_LABELS: Record<GraphicsChoice, string> = {
  auto: 'Automático',
  alto: 'Alta',
  medio: 'Média',
  baixo: 'Baixa',
}

function storedChoice(): GraphicsChoice {
  const stored = readStoredWord(STORAGE_KEY)
  return LEVELS.find((level) => level === stored) ?? 'auto'
}

interface GraphicsQuality {
  choice: GraphicsChoice
  set: (choice: GraphicsChoice) => void
}

/** How richly the 3-D worlds are drawn on this computer. */
export const useGraphicsQuality = createStore<GraphicsQuality>((set) => ({
  choice: storedChoice(),
  set(choice) {
    writeStoredWord(STORAGE_KEY, choice)
    set({ choice })
  },
}))

export function resolveGraphicsQuality(choice: GraphicsChoice): GraphicsLevel {
  if (choice !== 'auto') return choice
  if (isInBrowser()) return 'baixo'
  const { hardwareConcurrency: cores = 4, deviceMemory: gigabytes = 8 } = navigator as Partial<Navigator> & {
    deviceMemory?: number
  }
  return cores <= 4 || gigabytes <= 4 ? 'medio' : 'alto'
}

/** Whoever gets fewer frames a second for so long is better off with a plainer picture. */
export const SLOW = { fps: 26, seconds: 8 }

export interface GraphicsProfile {
  level: GraphicsLevel
  pixelRatio: number
  antialias: boolean
  /** Side of the shadow map; 0 for no shadows. */
  shadows: number
  /** Distance between the ground's vertices. */
  grid: number
  /** Share of the grass and flowers that is kept. */
  density: number
  far: number
  /** Within it small things are drawn; 0 for none. */
  detailFar: number
  torchLights: number
  detail: boolean
  particles: number
  clouds: boolean
}

/** What a world may spend at a level. */
export function graphicsProfile(level: GraphicsLevel): GraphicsProfile {
  const ratio = globalThis.devicePixelRatio || 1
  if (level === 'alto') {
    return {
      level,
      pixelRatio: Math.min(ratio, 1.6),
      antialias: true,
      shadows: 2048,
      grid: 1.25,
      density: 1,
      far: 210,
      detailFar: 70,
      torchLights: 4,
      detail: true,
      particles: 1400,
      clouds: true,
    }
  }
  if (level === 'medio') {
    return {
      level,
      pixelRatio: Math.min(ratio, 1.2),
      antialias: true,
      shadows: 1024,
      grid: 1.8,
      density: 0.6,
      far: 170,
      detailFar: 50,
      torchLights: 2,
      detail: true,
      particles: 700,
      clouds: true,
    }
  }
  return {
    level: 'baixo',
    pixelRatio: Math.min(ratio, 1) * 0.8,
    antialias: false,
    shadows: 0,
    grid: 3,
    density: 0.28,
    far: 125,
    detailFar: 0,
    torchLights: 0,
    detail: false,
    particles: 220,
    clouds: false,
  }
}
