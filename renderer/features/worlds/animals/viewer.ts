import { createFrameLoop } from '#core/graphics/frames.ts'
import { watchSize } from '#core/graphics/surface.ts'
import { type Animal, createAnimal, listSpecies, QUALITY } from '../../../../procedural-animals/index.ts'
import { readOptions, type ViewerOptions } from './options.ts'
import { openStage } from './stage.ts'
import { strideSheet } from './strides.ts'

const STEP_S = 1 / 60

const options = readOptions(new URLSearchParams(location.search))
const canvas = document.querySelector<HTMLCanvasElement>('#stage')!

try {
  const animal = await openAnimal(options)
  if (options.sheet) canvas.replaceWith(strideSheet(animal, options))
  else watch(animal)
  if (!options.sheet) offerChoices(animal)
  document.title = JSON.stringify(animal.stats)
  document.body.dataset.ready = ''
} catch (error) {
  document.querySelector('#choices')!.textContent = String(error)
  document.body.dataset.ready = 'failed'
  throw error
}

async function openAnimal({
  species,
  slope,
  water,
  speed,
  action,
  lod,
  debug,
  material,
  ...rest
}: ViewerOptions) {
  const animal = await createAnimal(species, {
    ...rest,
    ground: (_x, z) => slope * z,
    water: water === undefined ? null : (_x, z) => (slope * z < water ? water : null),
  })
  animal.setLod(lod)
  animal.render.setForceMaterial(material)
  if (debug) animal.setDebug(debug)
  animal.move({ speed: animal.gears[speed] ?? Number(speed) })
  if (action) void animal.play(action)
  return animal
}

/** The pointer turns the camera, the wheel brings it nearer. */
function watch(animal: Animal): void {
  const stage = openStage(canvas, animal, options)
  watchSize(canvas, stage.resize)
  let { turn, lift, zoom } = options
  canvas.addEventListener('pointermove', ({ buttons, movementX, movementY }) => {
    if (!buttons) return
    turn -= movementX / 150
    lift = Math.min(1.5, Math.max(-0.2, lift + movementY / 200))
  })
  canvas.addEventListener('wheel', ({ deltaY }) => (zoom *= Math.exp(-deltaY / 600)), { passive: true })
  let due = 0
  createFrameLoop((dt) => {
    // Equal steps: what looks wrong can be seen again.
    for (due += dt; due >= STEP_S; due -= STEP_S) animal.update(STEP_S)
    const away = Math.cos(lift)
    stage.draw([Math.sin(turn) * away, Math.sin(lift), Math.cos(turn) * away], zoom, options.aim)
  }).start()
}

/** Links that change one thing in the address. */
function offerChoices(animal: Animal): void {
  const variants = (animal.species.variants ?? []).map((kind) => (typeof kind === 'string' ? kind : kind.id))
  const choices = {
    species: listSpecies(),
    variant: ['', ...variants],
    quality: Object.keys(QUALITY),
    speed: ['0', ...Object.keys(animal.gears)],
    action: ['', ...animal.actions],
    debug: ['', 'albedo', 'weights', 'material', 'holes', 'bare'],
  }
  for (const [key, values] of Object.entries(choices)) {
    const line = document.querySelector('#choices')!.appendChild(document.createElement('p'))
    line.append(key)
    for (const value of values) {
      const address = new URL(location.href)
      address.searchParams.set(key, value)
      if (!value) address.searchParams.delete(key)
      const link = line.appendChild(document.createElement('a'))
      link.href = address.href
      link.textContent = value || '–'
      if (String(options[key as keyof ViewerOptions] ?? '') === value) link.ariaCurrent = 'true'
    }
  }
}
