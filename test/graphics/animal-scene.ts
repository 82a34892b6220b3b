import {
  AmbientLight,
  DirectionalLight,
  Fog,
  HemisphereLight,
  type Object3D,
  PerspectiveCamera,
  PointLight,
  Scene,
  SpotLight,
} from 'three'
import { createFrameLoop } from '#core/graphics/frames.ts'
import { createSurface } from '#core/graphics/surface.ts'
import { Animal, createAnimal } from '../../procedural-animals/index.ts'
import { MATERIAL } from '../../procedural-animals/core/coat-kit.ts'

/** A small picture with every kind of light, in fog. */
export function openAnimalScene({ shadows = true } = {}) {
  const surface = createSurface({ pixelRatio: () => 1, shadows })
  const camera = new PerspectiveCamera(40, 1, 0.1, 50)
  camera.position.set(2, 1.5, 2)
  camera.lookAt(0, 0.5, 0)
  surface.resize(64, 64, camera)
  const lights = [new DirectionalLight(), new PointLight(), new SpotLight()]
  for (const light of lights) {
    light.position.set(1, 3, 1)
    light.castShadow = shadows
  }
  const scene = new Scene().add(new AmbientLight(), new HemisphereLight(), ...lights)
  scene.fog = new Fog('#ffffff', 1, 50)
  const loop = createFrameLoop(() => surface.draw(scene, camera))
  loop.start()
  return {
    renderer: surface.renderer,
    add: (...parts: Object3D[]) => scene.add(...parts),
    /** As a loading screen does: all that is in the scene, hidden or not. */
    compile: () => surface.renderer.compile(scene, camera),
    /** Adds what a room reflects. */
    lightRoom: () => void (scene.environment = surface.roomLight()),
    close(): void {
      loop.stop()
      surface.dispose()
    },
  }
}

/** A few patches of an animal in every layer that a coat can have; its left half is a thin fin. */
export async function coatSample(): Promise<Animal> {
  const { species, data } = await createAnimal('cheetah', { quality: 'crowd' })
  const tint = data.tint.slice()
  for (let vertex = 0; vertex < data.nV; vertex++) {
    if (data.pos[3 * vertex] > 0) tint[4 * vertex + 3] = MATERIAL.FIN
  }
  const index = data.index.filter((_, corner) => Math.floor(corner / 3) % 16 === 0)
  return new Animal(
    { ...species, render: { matBorders: true } },
    { ...data, tint, index },
    { quality: 'hero' },
  )
}
