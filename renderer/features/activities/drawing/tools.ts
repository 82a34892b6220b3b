import { createStore, type Store } from '#core/state/store.ts'
import { STROKE_LIMITS, type Stroke } from '#shared/call-games/drawing.ts'

export type ToolName = 'pen' | 'eraser' | 'fill' | 'line' | 'rect' | 'oval' | 'pick'

/** Colour, width and tool. */
export interface Tool {
  c: string
  w: number
  t: ToolName
}
export type ToolStore = Store<Tool>

/** Chalk on the slate, ink on the drawing game's paper. */
export const useBoardTool = createStore<Tool>(() => ({ c: '#f8fafc', w: 7, t: 'pen' }))
export const useArtTool = createStore<Tool>(() => ({ c: '#0f172a', w: 7, t: 'pen' }))

export const SHAPE_TOOLS: Partial<Record<ToolName, Stroke['k']>> = {
  line: 'line',
  rect: 'rect',
  oval: 'oval',
}

const NARROWEST_ERASER = 18
export const eraserWidth = (width: number): number =>
  Math.min(STROKE_LIMITS.WIDTH_MAX, Math.max(2 * width, NARROWEST_ERASER))
