import { beforeAll, expect, test } from 'vitest'
import type { AnimalData } from '../animal-data.ts'
import { createAnimal } from '../create.ts'
import { MATERIAL } from '../coat-kit.ts'
import { splitMembrane } from './membranes.ts'
import { createAnimalRender } from './render.ts'

let data: AnimalData
beforeAll(async () => void ({ data } = await createAnimal('cheetah', { quality: 'crowd' })))

/** What is drawn of an animal. */
const drawn = ({ shells, fins, shellGeometry, uniforms }: ReturnType<typeof createAnimalRender>) => ({
  shells: shells.visible && shellGeometry.instanceCount,
  fins: fins.visible && Number(uniforms.uFinFade.value.toFixed(6)),
  eyes: uniforms.uPaintEyes.value > 0,
})

test('fur grows and thins out over a transition, but comes at once to a bare coat', () => {
  const render = createAnimalRender(data)
  expect(drawn(render)).toEqual({ shells: false, fins: false, eyes: true })
  render.setQuality('high', { transition: 1 })
  expect(drawn(render)).toEqual({ shells: 28, fins: 1, eyes: false })
  render.setQuality('medium', { transition: 1 }).update({ dt: 0.1 })
  expect(drawn(render)).toEqual({ shells: 27, fins: 0.9, eyes: false })
  // A frame that stalled doesn't jump.
  render.update({ dt: 5 })
  expect(drawn(render)).toEqual({ shells: 26, fins: 0.8, eyes: false })
  for (let frame = 0; frame < 30; frame++) render.update({ dt: 0.1 })
  expect(drawn(render)).toEqual({ shells: 16, fins: false, eyes: false })
  render.setQuality('splendid')
  expect(render.tier).toBe('medium')
})

test('what is hidden, bald or in a crowd has no fur in the scene', () => {
  const shownIn = (animal: ReturnType<typeof createAnimalRender>) =>
    animal.group.children.filter(({ visible }) => visible).map(({ name }) => name)
  const eyes = ['eye0', 'eye1']
  const names = (record: AnimalData) => shownIn(createAnimalRender(record, {}, { quality: 'hero' }))
  expect(names(data)).toEqual(['base', 'shells', 'fins', ...eyes])
  expect(names({ ...data, coat: data.coat.map((value, at) => (at % 4 === 2 ? 0.0005 : value)) })).toEqual([
    'base',
    ...eyes,
  ])
  expect(shownIn(createAnimalRender(data, {}, { quality: 'hero' }).setDebug('bare'))).toEqual([
    'base',
    ...eyes,
  ])
  expect(createAnimalRender(data).group.children.map(({ name }) => name)).toEqual(['base'])
})

test('thin fins are drawn apart, and with the body in a crowd', () => {
  const fin = MATERIAL.FIN
  // The third triangle has a corner of fur; a tint between two materials counts as the nearer one.
  const tint = Float32Array.of(0, 0, 0, fin, 0, 0, 0, fin - 0.4, 0, 0, 0, fin, 0, 0, 0, fin - 0.6, 0, 0, 0, 0)
  const index = Uint32Array.of(0, 1, 2, 0, 2, 3, 0, 1, 4)
  expect(splitMembrane({ index, tint })).toEqual({
    opaque: Uint32Array.of(0, 2, 3, 0, 1, 4),
    membrane: Uint32Array.of(0, 1, 2),
  })

  const allFin = { ...data, tint: data.tint.map((value, at) => (at % 4 === 3 ? fin : value)) }
  const render = createAnimalRender(allFin, {}, { quality: 'low' })
  const triangles = () => [render.geometry.index!.count, render.membranes!.mesh.visible]
  expect(triangles()).toEqual([0, true])
  render.setQuality('crowd')
  expect(triangles()).toEqual([data.index.length, false])
  render.setQuality('low')
  expect(triangles()).toEqual([0, true])
})

test('whiskers cast no shadow, and a crowd has none', () => {
  const whiskers = { ...data, tint: data.tint.map((value, at) => (at % 4 === 3 ? MATERIAL.WHISKER : value)) }
  const render = createAnimalRender(whiskers, {}, { quality: 'low' })
  expect(render.membranes!.mesh.castShadow).toBe(false)
  expect(render.setQuality('crowd').geometry.index!.count).toBe(0)
})
