import { Mesh, type Object3D, Vector3 } from 'three'
import { BARN_STALLS } from '#shared/world/farm/land/interiors.ts'
import { stageWorldX, stageWorldZ } from '../../../../stage/space.ts'
import type { StageKit } from '../../../../stage/stage-kit.ts'
import type { Animal } from '../../../../../../../procedural-animals/index.ts'
import type { AnimalLook, FarmController } from '../../farm-controller.ts'
import type { Room } from '../room.ts'
import type { AnimalBuilds } from './animal-builds.ts'
import { beehive, blockAnimal } from './figures.ts'
import type { ShowInStall } from './stall-items.ts'

interface Resident {
  pen: number
  model: string
  /** Null until it can be seen. */
  figure: Object3D | null
  /** Null for a hive, and for an animal that couldn't be made. */
  animal: Animal | null
  decidesAt: number
  isGone: boolean
  /** Settles once it can be seen. */
  ready: Promise<void>
}

const anyHeading = () => 2 * Math.PI * Math.random()

/** How much less of its stall a long animal's middle may use, in map units. */
const LONG: Partial<Record<string, number>> = { cow: 14, pig: 10, sheep: 8, goat: 8 }

/** Somewhere in the stall, away from its fence. */
function spotFor({ pen, model }: Pick<Resident, 'pen' | 'model'>): Vector3 {
  const { x, y, w, h } = BARN_STALLS[pen] ?? BARN_STALLS[0]
  const within = (size: number) => (Math.random() - 0.5) * (size - (LONG[model] ?? 0))
  return new Vector3(stageWorldX(x + within(w - 16)), 0, stageWorldZ(y + within(h - 18)))
}

/** Now and then an animal eats, or walks to another spot. */
function decide(resident: Resident, animal: Animal, nowMs: number): void {
  resident.decidesAt = nowMs + 6000 + 5000 * Math.random()
  // One that can't eat just now does without. A large hen scratches for three seconds before she pecks.
  if (Math.random() < 0.35) return void animal.play('eat', { duration: 6 }).catch(() => {})
  const speeds = Object.values(animal.gears)
  animal.moveTo(spotFor(resident), { speed: speeds.length ? Math.min(...speeds) : 0.6 })
}

export interface Herd extends Pick<FarmController, 'setAnimals' | 'herd'> {
  clear: () => void
}

/** The animals in their stalls, which move while somebody is with them. */
export function addHerd(
  { keep, propMat, onFrame }: StageKit,
  { scene }: Room,
  {
    create,
    showInStall,
    isSeen,
  }: Pick<AnimalBuilds, 'create'> & { showInStall: ShowInStall; isSeen: () => boolean },
): Herd {
  const residents = new Map<string, Resident>()

  function stand(resident: Resident, figure: Object3D): void {
    resident.figure = figure
    scene.add(figure)
  }
  function standIn(resident: Resident, { model, seed }: AnimalLook): void {
    const shape = model === 'hive' ? beehive() : blockAnimal(seed)
    const figure = new Mesh(keep(shape.geometry()), propMat)
    figure.position.copy(spotFor(resident))
    figure.rotation.y = anyHeading()
    stand(resident, figure)
  }
  async function come(resident: Resident, look: AnimalLook): Promise<void> {
    if (look.model === 'hive') return standIn(resident, look)
    try {
      const animal = await create(look, { position: spotFor(resident), heading: anyHeading() })
      if (resident.isGone) return void animal.dispose()
      // A crowd's birds slide along between frames: three times as large, these would tremble.
      resident.animal = look.model === 'chicken' ? animal : animal.setLod(2)
      stand(resident, animal.object)
    } catch {
      if (!resident.isGone) standIn(resident, look)
    }
  }
  function remove(id: string, resident: Resident): void {
    resident.isGone = true
    residents.delete(id)
    resident.animal?.dispose()
    resident.figure?.removeFromParent()
  }

  onFrame(({ t, dt, nowMs }) => {
    if (!isSeen()) return
    for (const resident of residents.values()) {
      const { animal, figure } = resident
      if (animal) {
        animal.update(dt)
        if (nowMs > resident.decidesAt) decide(resident, animal, nowMs)
      } else if (figure) figure.position.y = 0.03 * Math.abs(Math.sin(3 * t + figure.id))
    }
  })

  return {
    async setAnimals(animals) {
      const listed = new Set(animals.map(({ id }) => id))
      for (const [id, resident] of residents) if (!listed.has(id)) remove(id, resident)
      for (const animal of animals) {
        const { id, pen, model } = animal
        const known = residents.get(id)
        if (known) {
          const hasMoved = known.pen !== pen
          known.pen = pen
          // A hive can't walk there, and its neighbour is about to come.
          if (hasMoved && !known.animal) known.figure?.position.copy(spotFor(known))
          continue
        }
        const resident: Resident = {
          pen,
          model,
          figure: null,
          animal: null,
          decidesAt: 0,
          isGone: false,
          ready: Promise.resolve(),
        }
        residents.set(id, resident)
        resident.ready = come(resident, animal)
      }
      const byPen = new Map(animals.map((animal) => [animal.pen, animal]))
      for (const pen of BARN_STALLS.keys()) showInStall(pen, byPen.get(pen))
      await Promise.all([...residents.values()].map(({ ready }) => ready))
    },
    herd: () => [...residents.values()].filter(({ figure }) => figure).length,
    clear() {
      for (const [id, resident] of residents) remove(id, resident)
    },
  }
}
