// Every draw of chance has its place in the order, so that all screens show the same town.
import { skylineRandom } from '../../kit/skyline-random.ts'

export interface Building {
  /** Its left edge. */
  x: number
  w: number
  h: number
  /** From 0, darker, to 1, brighter. */
  tone: number
  roof: 'peak' | 'step' | 'flat'
  windows: { x: number; y: number; on: boolean }[]
}

/** `gapChance` opens the middle, where the tower stands. */
export function buildSkyline(seed: number, base: number, lowest: number, highest: number, gapChance: number) {
  const draw = skylineRandom(seed)
  const buildings: Building[] = []
  for (let x = -20; x < 1620;) {
    const w = 70 + Math.floor(draw() * 90)
    if (draw() < gapChance && x > 500 && x < 1100) {
      x += 0.6 * w
      continue
    }
    const h = lowest + Math.floor(draw() * (highest - lowest))
    const windows: Building['windows'] = []
    for (let y = base - h + 26; y < base - 30; y += 30)
      for (let left = x + 12; left < x + w - 18; left += 22) windows.push({ x: left, y, on: draw() < 0.55 })
    const tone = draw()
    const roof = draw() < 0.25 ? 'peak' : draw() < 0.4 ? 'step' : 'flat'
    buildings.push({ x, w, h, tone, roof, windows })
    x += w + 4 + Math.floor(draw() * 10)
  }
  return buildings
}

/** `delay`: seconds by which its twinkling is late. */
export function scatterStars() {
  const draw = skylineRandom(7)
  return Array.from({ length: 90 }, () => ({
    x: draw() * 1600,
    y: draw() * 420,
    radius: 0.6 + draw() * 1.8,
    delay: draw() * 4,
  }))
}
