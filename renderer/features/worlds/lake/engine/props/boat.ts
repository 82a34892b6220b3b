/*
 * Models a boat and moors it at a fixed place, where a frame callback moves it up and down and
 * rolls it. The shape is built apart from the scene; `addBoat` gives its geometry and material to
 * `keep`.
 */
import { ExtrudeGeometry, Mesh, Shape } from 'three'
import { FISHING_SPOT_BY_ID } from '#shared/world/lake/spots.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import { matteMaterial } from '../../../stage/view/materials.ts'
import { toWorldX, toWorldZ, waterLevel } from '../../terrain/index.ts'
import type { LakeKit } from '../lake-kit.ts'

const MOORING = { x: 955, y: 1330 }

/** It lies along z, with two benches in its dark inside. */
export function boatModel(): ShapeBuilder {
  const side = new Shape().moveTo(-1.5, 0)
  side.quadraticCurveTo(0, -0.6, 1.5, 0).lineTo(1.2, 0.5).lineTo(-1.2, 0.5).closePath()
  // The outline is drawn from the side and pushed 1.1 deep; moving it back by half of that centres
  // the hull before it is turned.
  const hull = new ExtrudeGeometry(side, { depth: 1.1, bevelEnabled: false }).translate(0, 0, -0.55)
  const boat = new ShapeBuilder()
    .add(hull.rotateY(Math.PI / 2), '#c8643a', 0)
    .box(0.9, 0.02, 2.2, 0, 0.5, 0, '#4a2a18', { dark: 0 })
  for (const z of [-0.45, 0.5]) boat.box(0.9, 0.04, 0.28, 0, 0.51, z, '#d6a468', { dark: 0 })
  return boat
}

/** Moored beside the pier, it rocks on the water. */
export function addBoat({ scene, keep, shadowy, shared, onFrame }: LakeKit): void {
  const boat = shadowy(new Mesh(keep(boatModel().geometry()), keep(matteMaterial('boat', shared))))
  const afloat = waterLevel(FISHING_SPOT_BY_ID.sereno, MOORING) + 0.05
  boat.position.set(toWorldX(MOORING.x), afloat, toWorldZ(MOORING.y))
  scene.add(boat)
  onFrame(({ t }) => {
    // Counted from `afloat`, not from the last height, so nothing adds up. The boat swings between
    // the water level and 0.1 above it.
    boat.position.y = afloat + 0.05 * Math.sin(1.3 * t)
    boat.rotation.z = 0.05 * Math.sin(0.9 * t)
  })
}
