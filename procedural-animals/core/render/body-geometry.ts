/*
 * Wraps the arrays of an `AnimalData` in three.js geometries for the body's surface, the layers of
 * fur and the hair cards. The layers take over the body's own attribute objects, while the cards
 * read the same arrays once per instance, so almost nothing is copied. Whoever changes one of
 * these arrays changes what all of them draw.
 */
import {
  BufferAttribute,
  BufferGeometry,
  InstancedBufferAttribute,
  InstancedBufferGeometry,
  Sphere,
  Vector3,
} from 'three'
import type { AnimalData } from '../animal-data.ts'

/** The motion engine moves the skin, not the mesh: its bounds say nothing. */
const EVERYWHERE = new Sphere(new Vector3(), 1e6)

/**
 * The item sizes must fit the layout of the arrays. Names without the `a` are those that three.js
 * knows itself.
 */
export function bodyGeometry(data: AnimalData): BufferGeometry {
  const geometry = new BufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(data.pos, 3))
  geometry.setAttribute('normal', new BufferAttribute(data.nrm, 3))
  geometry.setAttribute('skinIndex', new BufferAttribute(data.skinIndex, 4))
  geometry.setAttribute('skinWeight', new BufferAttribute(data.skinWeight, 4))
  geometry.setAttribute('aComb', new BufferAttribute(data.comb, 3))
  geometry.setAttribute('aTint', new BufferAttribute(data.tint, 4))
  geometry.setAttribute('aCoat', new BufferAttribute(data.coat, 4))
  geometry.setAttribute('aPat', new BufferAttribute(data.pat, 4))
  geometry.setAttribute('aSurf', new BufferAttribute(data.surf, 4))
  geometry.setIndex(new BufferAttribute(data.index, 1))
  // One sphere serves all geometries, so it must not be altered in place. Having one set also
  // spares three.js from computing it.
  geometry.boundingSphere = EVERYWHERE
  return geometry
}

/** The same vertices with triangles of their own. */
export function sharedGeometry<G extends BufferGeometry>(
  geometry: G,
  body: BufferGeometry,
  index: BufferAttribute,
): G {
  // Attributes are passed on by reference, so the numbers go to the graphics card once for all
  // geometries that share them.
  for (const [name, attribute] of Object.entries(body.attributes)) geometry.setAttribute(name, attribute)
  geometry.setIndex(index)
  geometry.boundingSphere = EVERYWHERE
  return geometry
}

/** The whole body once for each layer of fur. */
export const shellGeometry = (body: BufferGeometry): InstancedBufferGeometry =>
  sharedGeometry(new InstancedBufferGeometry(), body, body.index!)

/** A card two squares high, from its root at 0 to its tip at 1. */
const CARD = [-0.5, 0, 0, 0.5, 0, 0, -0.5, 0.5, 0, 0.5, 0.5, 0, -0.5, 1, 0, 0.5, 1, 0]
/**
 * Corners are numbered in rows from the root, left before right. All four triangles run
 * counterclockwise, so they face the same way.
 */
const CARD_TRIANGLES = [0, 1, 3, 0, 3, 2, 2, 3, 5, 2, 5, 4]

/** A hair card for each vertex. */
export function finGeometry(data: AnimalData): InstancedBufferGeometry {
  const geometry = new InstancedBufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(Float32Array.from(CARD), 3))
  geometry.setIndex(CARD_TRIANGLES)
  // Instanced attributes advance once per card, so all six corners see the values of the one
  // vertex it grows from. `position` is taken by the card's own shape.
  geometry.setAttribute('iPos', new InstancedBufferAttribute(data.pos, 3))
  geometry.setAttribute('iNrm', new InstancedBufferAttribute(data.nrm, 3))
  geometry.setAttribute('iComb', new InstancedBufferAttribute(data.comb, 3))
  geometry.setAttribute('iTint', new InstancedBufferAttribute(data.tint, 4))
  geometry.setAttribute('iCoat', new InstancedBufferAttribute(data.coat, 4))
  geometry.setAttribute('iPat', new InstancedBufferAttribute(data.pat, 4))
  geometry.setAttribute('iSurf', new InstancedBufferAttribute(data.surf, 4))
  // Copied into floats, unlike the other vertex data, which the cards share with the body. Bone
  // numbers are small enough to stay exact.
  geometry.setAttribute('iSkinIndex', new InstancedBufferAttribute(Float32Array.from(data.skinIndex), 4))
  geometry.setAttribute('iSkinWeight', new InstancedBufferAttribute(data.skinWeight, 4))
  // One card per vertex, each with four triangles: 10,000 vertices make 40,000 triangles.
  geometry.instanceCount = data.nV
  geometry.boundingSphere = EVERYWHERE
  return geometry
}
