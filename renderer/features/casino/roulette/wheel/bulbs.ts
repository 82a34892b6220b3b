import { Color, type InstancedMesh } from 'three'
import type { RouletteRound } from '#shared/casino/records.ts'

const WARM = new Color('#FFD34D')
const PINK = new Color('#FF3B6B')
const BRIGHTEST = 3.2

const color = new Color()

/** Lights a ring of bulbs: a chaser while the ball runs, all together at the result, else a slow glow. */
export function animateBulbs(
  ring: InstancedMesh,
  phase: RouletteRound['phase'],
  seconds: number,
  shift: number,
): void {
  for (let i = 0; i < ring.count; i++) {
    let glow = 0.35 + 0.65 * Math.max(0, Math.sin(2.2 * seconds + 0.9 * i))
    if (phase === 'running') glow = (i + Math.floor(16 * seconds) + shift) % 6 < 2 ? 1 : 0.08
    if (phase === 'result') glow = Math.floor(5 * seconds) % 2 ? 0.1 : 1
    color.copy(phase === 'result' && i % 2 ? PINK : WARM)
    ring.setColorAt(i, color.multiplyScalar(glow * BRIGHTEST))
  }
  ring.instanceColor!.needsUpdate = true
}
