/*
 * Carries the farm's state from the store into the engine, part by part. Each part names the
 * values it depends on and how to show them; `showFarm` compares those values at every store
 * change and calls the engine just for parts that differ. `expectHerd` gives the same herd
 * earlier, while the engine is still being built.
 */
import { isPowerOff, isSiloEmpty } from '#shared/world/farm/automation.ts'
import { describeAnimal, FEEDER_SIZE } from '#shared/world/farm/goods/animals.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { until } from '../../screen/entry/start-world.ts'
import { useFarm } from '../../stores/farm.ts'
import type { FarmController } from '../engine/farm-controller.ts'

interface Part {
  /** What it depends on. The store keeps the same objects for what an answer only repeats. */
  of: (farm: FarmState) => unknown[]
  /**
   * The result matters for the animals alone, whose promise `showFarm` returns.
   */
  show: (world: FarmController, farm: FarmState) => unknown
}

/** Growth and hunger change all the time, and don't show. */
const herdOf = ({ barn }: FarmState) =>
  barn.animals.map(({ id, sp, seed, ready }, pen) => ({
    id,
    sp,
    seed,
    ready,
    pen,
    model: describeAnimal(sp).model,
  }))

/** The animals that the picture will need, once the farm has come. */
export async function expectHerd(longestMs: number) {
  await until(() => useFarm.getState().s !== null, longestMs)
  const { s: farm } = useFarm.getState()
  return farm ? herdOf(farm) : []
}

const animals: Part = {
  // `herdOf` makes new objects at each call, which would never compare equal. As text, an
  // unchanged herd equals the one before.
  of: (farm) => [JSON.stringify(herdOf(farm))],
  show: (world, farm) => world.setAnimals(herdOf(farm)),
}

/**
 * Cleared tiles and buildings are read from the store itself, because they lie beside `s` and not
 * within it.
 */
const PARTS: Part[] = [
  animals,
  { of: () => [useFarm.getState().c], show: (world) => world.setCleared(useFarm.getState().c) },
  { of: () => [useFarm.getState().l.builds], show: (world) => world.setBuilds(useFarm.getState().l.builds) },
  {
    of: ({ tilled, wet }) => [tilled, wet],
    show: (world, { tilled, wet }) => world.setTilled(new Set(tilled), new Set(wet)),
  },
  { of: ({ crops }) => [crops], show: (world, { crops }) => world.setCrops(crops) },
  {
    of: ({ sprinklers }) => [sprinklers],
    show: (world, { sprinklers }) =>
      world.setSprinklers(
        Object.entries(sprinklers).map(([tile, kind]) => ({
          tile: Number(tile),
          good: kind === 'aspersor_bom',
        })),
      ),
  },
  {
    // The silo counts as well: the pins are redrawn as full or empty when it runs out or is
    // refilled, even if none has moved.
    of: (farm) => [farm.auto?.pins, isSiloEmpty(farm)],
    show: (world, farm) =>
      world.setPins((farm.auto?.pins ?? []).map(({ v }) => ({ v, full: !isSiloEmpty(farm) }))),
  },
  { of: (farm) => [isPowerOff(farm)], show: (world, farm) => world.setPower(!isPowerOff(farm)) },
  { of: ({ barn }) => [barn.feeder], show: (world, { barn }) => world.setFeeder(barn.feeder / FEEDER_SIZE) },
  { of: ({ raining }) => [raining], show: (world, { raining }) => world.setRain(raining) },
  { of: ({ flags }) => [flags.coruja_foi], show: (world, { flags }) => world.setOwl(!flags.coruja_foi) },
]

/** Keeps the picture like the farm until the signal. Settles once the first animals can be seen. */
export function showFarm(world: FarmController, signal: AbortSignal): Promise<unknown> {
  const shown = new Map<Part, unknown[]>()
  let herd: Promise<unknown> | undefined
  function show(): void {
    const { s: farm } = useFarm.getState()
    if (!farm) return
    for (const part of PARTS) {
      const before = shown.get(part)
      const now = part.of(farm)
      // On the first pass there is no `before`, so every part is shown once. Later, one changed
      // value is enough to show a part again.
      if (before && now.every((value, i) => value === before[i])) continue
      shown.set(part, now)
      const done = part.show(world, farm)
      // Keeps the first promise; later changes to the herd don't replace it.
      if (part === animals) herd ??= done as Promise<unknown>
    }
  }
  show()
  // `subscribe` returns the function that unsubscribes, and this makes it the abort listener.
  signal.addEventListener('abort', useFarm.subscribe(show))
  return Promise.resolve(herd)
}
