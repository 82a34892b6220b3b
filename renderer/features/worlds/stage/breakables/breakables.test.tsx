/*
 * Plays blows and news against a single piece and judges the outcome by the size in its instance
 * matrix. Numbers among the steps are waits, to be read against the 220 ms of a shake and the 300
 * ms of a break.
 */
import { BoxGeometry, InstancedMesh, Matrix4 } from 'three'
import { expect, test } from 'vitest'
import { drawBlind } from '../../../../../test/graphics/blind.ts'
import { openWorld } from '../../../../../test/open-world.ts'
import { paintGradient } from '../shapes/shape-builder.ts'
import { type Breakables, createBreakables } from './breakables.ts'

const PIECE = { id: 7, kind: 'toco' as const, x: 200, y: 200, r: 8, rot: 0, v: 0.5 }

async function openPiece() {
  const hands = drawBlind()
  const { world, pieces, mesh } = await openWorld(async (kit) => {
    const geometry = paintGradient(new BoxGeometry(), '#ffffff')
    const look = { geometry, material: kit.propMat, chips: ['#ffffff'], instance: () => ({ s: 2 }) }
    const pieces = createBreakables(kit, { toco: look })
    pieces.lay([PIECE])
    // The chips are an instanced mesh too, added when the breakables are created; the piece's own
    // comes later, with `lay`, hence the last.
    const mesh = kit.scene.children.findLast((thing) => thing instanceof InstancedMesh)!
    return { pieces, mesh, world: await kit.finish() }
  })
  world.start()
  const matrix = new Matrix4()
  // A shake only turns the piece, so its largest scale stays 2.
  const size = () => (mesh.getMatrixAt(0, matrix), matrix.getMaxScaleOnAxis())
  return { hands, pieces, size, world }
}

type Step = number | ((pieces: Breakables<typeof PIECE>) => void)
const blow: Step = ({ strike }) => strike(7, false)
const lastBlow: Step = ({ strike }) => strike(7, true)
/**
 * Only noted until the next frame, so a `lastBlow` right after it still finds the piece standing.
 */
const gone: Step = ({ setGone }) => setGone(new Set([7]))
const back: Step = ({ setGone }) => setGone(new Set())

// A breaking piece swells first and passes its full size again after about 133 ms, so a wait near
// that would look whole. After 270 ms its size is about 0.36.
test.each<[string, Step[], 'whole' | 'breaking' | 'gone']>([
  ['a blow only shakes it', [blow, 240], 'whole'],
  ['the last one breaks it', [blow, 100, lastBlow, 270], 'breaking'],
  ['and then it is gone', [blow, 100, lastBlow, 320], 'gone'],
  ['a blow that comes too late mends nothing', [lastBlow, 100, blow, 320], 'gone'],
  ['it breaks even if the news is faster than the blow', [blow, 300, gone, lastBlow, 250], 'breaking'],
  ['somebody else clears it in the middle of a blow', [blow, 100, gone, 140], 'gone'],
  ['nothing can be struck that is gone', [gone, 20, lastBlow, 100], 'gone'],
  ['it grows back', [lastBlow, 320, gone, 20, back, 20], 'whole'],
])('%s', async (_, steps, expected) => {
  const { hands, pieces, size, world } = await openPiece()
  for (const step of steps) {
    if (typeof step === 'number') await hands.play(step)
    else step(pieces)
  }
  const shown = size()
  // Zero is exact, as a hidden piece is scaled by 0; a whole one may be off by rounding.
  expect(shown === 0 ? 'gone' : Math.abs(shown - 2) < 1e-4 ? 'whole' : 'breaking').toBe(expected)
  world.dispose()
})
