/*
 * Puts the player's buildings into the scene and keeps them in step with the farm's list.
 * `setBuilds` clears and rebuilds the whole group whenever the list changes in kind, place or
 * turn. Geometries are made once per name and outlive a rebuild, while the meshes are new each
 * time. Parts that move or need another material are added by `extras` after the model has been
 * placed.
 */
import {
  type BufferGeometry,
  CircleGeometry,
  DoubleSide,
  Group,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  Vector3,
} from 'three'
import type { BuildingKind } from '#shared/world/farm/land/buildings.ts'
import { buildCenter } from '#shared/world/farm/land/footprints.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import type { FarmController } from '../farm-controller.ts'
import { greenhouseGlass } from './greenhouse.ts'
import { factoryWindows, TERMINALS } from './machines.ts'
import { BUILDING_MODELS, TALL_BUILDINGS } from './models.ts'
import { windVaneRotor } from './ornaments.ts'
import { addSparks } from './sparks.ts'

/** The height and size of the fountain's two pools. */
const POOLS = [
  [0.53, 1],
  [1.735, 0.42],
]

/** What the player has built. `isQuiet`: nobody is there to see the batteries spark. */
export function addBuildings(
  kit: StageKit,
  isQuiet: () => boolean,
): Pick<FarmController, 'setBuilds' | 'setPower' | 'spark'> {
  const { keep, shadowy, at3, structMat, propMat } = kit
  const standing = new Group()
  kit.scene.add(standing)
  // `jumpFrom` stays in here, as only the buildings know where their batteries stand; the rest
  // goes out with the controller.
  const { jumpFrom, ...power } = addSparks(kit, isQuiet)
  const glass = kit.lambert({ key: 'glass', fade: true })
  glass.color.set('#dff4ff')
  // Without depth writing, the panes don't keep things behind them from being drawn.
  Object.assign(glass, { transparent: true, opacity: 0.28, side: DoubleSide, depthWrite: false })
  const water = keep(
    new MeshLambertMaterial({ name: 'pool', color: '#6fc3ef', transparent: true, opacity: 0.85 }),
  )
  // A basic material takes no light, so these windows look the same by day and night.
  const lit = keep(new MeshBasicMaterial({ name: 'lit', vertexColors: true }))
  let rotors: Mesh[] = []
  let shown = ''
  kit.onFrame(({ t }) => {
    // The angle follows from `t` itself, not from steps added up, so a rotor made anew is in step
    // with the rest.
    for (const rotor of rotors) rotor.rotation.z = 2.4 * t
  })

  const shapes = new Map<string, BufferGeometry>()
  // Kinds and parts share this one map, so a part's name must differ from every kind and every
  // other part, or it would get the wrong shape.
  function shapeOf(name: string, make: () => BufferGeometry): BufferGeometry {
    if (!shapes.has(name)) shapes.set(name, keep(make()))
    return shapes.get(name)!
  }

  /** What isn't of the same material, or moves. */
  const extras: Partial<Record<BuildingKind, (model: Mesh) => void>> = {
    estufa(model) {
      const panes = new Mesh(shapeOf('glass', greenhouseGlass), glass)
      panes.renderOrder = 4
      model.add(panes)
    },
    fabrica: (model) => void model.add(new Mesh(shapeOf('factory windows', factoryWindows), lit)),
    fonte(model) {
      // One disc, laid flat, serves both pools: its radius of 1.1 stays for the lower one and
      // shrinks to about 0.46 for the upper.
      const pool = shapeOf('pool', () => new CircleGeometry(1.1, 24).rotateX(-Math.PI / 2))
      for (const [y, size] of POOLS) {
        const surface = new Mesh(pool, water)
        surface.position.y = y
        surface.scale.setScalar(size)
        model.add(surface)
      }
    },
    poste(model) {
      // Four panes a quarter turn apart, each 0.2 from the middle and facing outward: angle 0 lies
      // toward +z, the next toward +x.
      for (const angle of [0, 0.5, 1, 1.5].map((turn) => turn * Math.PI))
        kit.addWindow(model, 0.34, 0.4, 0.2 * Math.sin(angle), 2.97, 0.2 * Math.cos(angle), angle)
    },
    catavento(model) {
      const rotor = shadowy(
        new Mesh(
          shapeOf('rotor', () => windVaneRotor().geometry()),
          propMat,
        ),
      )
      rotor.position.set(0, 3.32, 0.22)
      model.add(rotor)
      rotors.push(rotor)
    },
    bateria: (model) => jumpFrom(TERMINALS.map((place) => model.localToWorld(new Vector3(...place)))),
  }

  return {
    ...power,
    setBuilds(builds) {
      // Equal lists give equal text, so a farm update that leaves the buildings alone costs no
      // rebuild.
      const next = builds.map(({ k, x, y, r }) => [k, x, y, r].join(':')).join('|')
      if (next === shown) return
      shown = next
      standing.clear()
      // The old rotors and spark places belong to the models just cleared, so both start empty.
      rotors = []
      jumpFrom([])
      for (const build of builds) {
        const { k: kind, r } = build
        const model = shadowy(
          new Mesh(
            shapeOf(kind, () => BUILDING_MODELS[kind]().geometry()),
            TALL_BUILDINGS.has(kind) ? structMat : propMat,
          ),
        )
        // Set after `shadowy`, so that this has the last word for these two kinds.
        if (kind === 'horta' || kind === 'pomar') model.castShadow = false
        const { x, y } = buildCenter(build)
        model.position.copy(at3(x, y))
        // `r` counts quarter turns, clockwise as seen from above: 1 gives -90 degrees.
        model.rotation.y = (-r * Math.PI) / 2
        standing.add(model)
        // Brings the world matrix up to the place and turn just set, before a battery's terminals
        // are turned into places in the world.
        model.updateMatrixWorld()
        extras[kind]?.(model)
      }
    },
  }
}
