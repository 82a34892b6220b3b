import { Mesh, MeshBasicMaterial, Vector3 } from 'three'
import { expect, onTestFinished, test } from 'vitest'
import { graphicsProfile } from '#core/graphics/quality.ts'
import { createSurface } from '#core/graphics/surface.ts'
import { biomeWeights } from '#shared/world/lake/biomes.ts'
import { drawBlind } from '../../../../../../test/graphics/blind.ts'
import { createGround } from '../ground/ground.ts'
import { createLakeKit } from '../lake-kit.ts'
import { addTackle } from './tackle.ts'

const PIER = { x: 900, y: 1242 }
const NORTH = { x: 0, y: -1 }
const WATER = { x: 900, y: 1180 }

function openTackle() {
  drawBlind()
  const surface = createSurface({ canvas: document.createElement('canvas'), pixelRatio: () => 1 })
  onTestFinished(surface.dispose)
  const prof = graphicsProfile('baixo')
  const ground = createGround({ ...surface, prof, material: new MeshBasicMaterial(), detailed: false })
  const { kit, frame } = createLakeKit(surface, prof, ground, PIER)
  const tackle = addTackle(kit)
  const { time, target } = kit.shared
  const around = { night: 0, rain: 0, weights: biomeWeights(PIER), followed: PIER, target: target.value }
  return {
    tackle,
    rest: new Vector3(-30, kit.surfaceAt(WATER).y, 28),
    play: (seconds: number) => {
      for (const end = time.value + seconds; time.value < end; time.value += 0.02)
        frame({ t: time.value, dt: 0.02, ...around })
    },
    /** Where all shown things of a material are. */
    places: (material: string) => {
      const found: Vector3[] = []
      kit.scene.traverse((object) => {
        if (object instanceof Mesh && object.material.name === material) found.push(object.position)
      })
      return found
    },
  }
}

test('a bobber flies out, waits on the water, flies again when it is cast anew, and goes with its line', () => {
  const { tackle, rest, play, places } = openTackle()
  const tip = tackle.rodTip(PIER, NORTH)
  const line = { id: 'ana', tip, to: WATER, biting: false }
  const toRest = () => places('bobber').map((at) => at.distanceTo(rest) < 0.4)
  const show = (lines: Parameters<typeof tackle.setLines>[0], seconds: number) => {
    for (let passed = 0; passed < seconds; passed += 0.1) {
      tackle.setLines(lines)
      play(0.1)
    }
    return toRest()
  }
  expect(show([line], 0.4)).toEqual([false])
  expect(show([line], 1)).toEqual([true])
  expect(show([{ ...line, biting: true }], 1)).toEqual([true])
  expect(show([{ ...line, biting: true, fighting: true }], 1)).toEqual([true])
  expect(show([{ ...line, to: { x: 880, y: 1180 } }], 0.1)).toEqual([false])
  expect(
    show(
      [
        { ...line, to: { x: 880, y: 1180 } },
        { ...line, id: 'bruno' },
      ],
      1,
    ),
  ).toEqual([false, true])
  expect(show([{ ...line, id: 'bruno' }], 0.1)).toEqual([true])
  expect(show([], 0.1)).toEqual([])
})

test('a cast on dry ground ends by itself, whatever lines there are', () => {
  const { tackle, play, places } = openTackle()
  tackle.dry(tackle.rodTip(PIER, NORTH), { x: 900, y: 1430 })
  tackle.setLines([])
  play(1.7)
  expect(places('bobber')).toHaveLength(1)
  play(0.2)
  expect(places('bobber')).toEqual([])
})

test('every walker holds the rod of the list, and nobody one that is put away', () => {
  const { tackle, places } = openTackle()
  const rod = { id: 'ana', at: PIER, rod: 'bambu', dir: NORTH }
  tackle.setRods([rod, { ...rod, id: 'bruno' }])
  tackle.setRods([rod, { ...rod, id: 'bruno', rod: 'ouro' }])
  expect(places('rod')).toHaveLength(2)
  tackle.setRods([])
  expect(places('rod')).toEqual([])
})
