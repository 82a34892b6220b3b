import { MatteToneMapping } from '#core/graphics/matte-tones.ts'
import { type GraphicsProfile, graphicsProfile } from '#core/graphics/quality.ts'
import { createSurface, type Surface } from '#core/graphics/surface.ts'

/** All worlds have the same tones. Throws where there is no WebGL. */
export const createWorldSurface = (
  canvas: HTMLCanvasElement,
  { level, antialias, shadows }: GraphicsProfile,
): Surface =>
  createSurface({
    canvas,
    pixelRatio: () => graphicsProfile(level).pixelRatio,
    antialias,
    shadows: shadows > 0,
    toneMapping: MatteToneMapping,
    exposure: 1.02,
  })
