import { batch, createStore } from '#core/state/store.ts'
import { readStoredWord } from '#core/state/stored.ts'
import { emptyOnSignOut } from '#features/pet/index.ts'
import type { CaveView } from '#shared/world/cave/ground.ts'
import { isIdOf } from '#shared/tables.ts'
import { BUILDINGS, type BuildingKind, type PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import type { FarmLayout } from '#shared/world/farm/land/ground.ts'
import type { FarmState } from '#shared/world/farm/state.ts'

export type FarmPanelId =
  | 'bag'
  | 'chest'
  | 'build'
  | 'pin'
  | 'diary'
  | 'auto'
  | 'barn'
  | 'factory'
  | 'house'
  | 'silo'
  | 'visit'

interface Farm {
  /** The farm on screen: the user's own, or the one they visit. Null until it has come. */
  s: FarmState | null
  /** The ids of its cleared debris. This, the layout and the cave's view stay the same objects until they change. */
  c: ReadonlySet<number>
  l: FarmLayout
  cv: CaveView
  /** During a visit the user's own farm, whose bag they carry. */
  gs: FarmState | null
  /** The owner of the visited farm; null at home. */
  vis: string | null
  visName: string

  /** The slot of the tool bar that is in hand; -1 for none. */
  sel: number
  ui: FarmPanelId | null
  /** The chest whose panel is open: 0 for the one beside the house, n for the nth further one. */
  cx: number
  /** The seeder whose panel is open, by its corner of the grid. */
  pv: number
  /** What waits in the planner for a place. */
  bk: BuildingKind | null
  /** It moves a building that stands. */
  bm: boolean
  /** When the pet last fainted, by this computer's clock. */
  down: number
  /** The pet's name. */
  me: string
}

export const SLOT_KEY = 'kiv.fm.s'
export const TOOL_BAR_SLOTS = 5

function storedSlot(): number {
  const word = readStoredWord(SLOT_KEY)
  const slot = word?.trim() ? Number(word) : 0
  return Number.isInteger(slot) && slot >= -1 && slot < TOOL_BAR_SLOTS ? slot : 0
}

function noFarm(): Pick<Farm, 's' | 'c' | 'l' | 'cv'> {
  const c = new Set<number>()
  return { s: null, c, l: { cleared: c, builds: [] }, cv: { floor: 0, day: '', broken: new Set() } }
}

export const useFarm = createStore<Farm>(() => ({
  ...noFarm(),
  gs: null,
  vis: null,
  visName: '',
  sel: storedSlot(),
  ui: null,
  cx: 0,
  pv: -1,
  bk: null,
  bm: false,
  down: 0,
  me: 'Mascote',
}))
emptyOnSignOut(useFarm)

const holdsJust = (set: ReadonlySet<number>, ids: readonly number[]) =>
  set.size === ids.length && ids.every((id) => set.has(id))

const isSameBuild = (a: PlacedBuild, b: PlacedBuild | undefined) =>
  a.k === b?.k && a.x === b.x && a.y === b.y && a.r === b.r && a.c === b.c && a.at === b.at

/** Every answer brings the whole farm; what hasn't changed stays the same object, and is drawn only once. */
function keepEqual(held: FarmState | null, fresh: FarmState): FarmState {
  if (!held) return fresh
  const kept = Object.entries(fresh).map(([key, value]) => {
    const old = held[key as keyof FarmState]
    return [key, JSON.stringify(old) === JSON.stringify(value) ? old : value]
  })
  return Object.fromEntries(kept) as FarmState
}

const NO_TIERS = { enxada: 0, regador: 0, foice: 0, machado: 0, picareta: 0 }
const isKnown = isIdOf(BUILDINGS)

/** Without those of a newer version. The others keep their index: by that the server knows which one is moved. */
const knownBuilds = (builds: PlacedBuild[]): PlacedBuild[] =>
  builds.every(({ k }) => isKnown(k))
    ? builds
    : builds.map((build, at) => ({ at, ...build })).filter(({ k }) => isKnown(k))

/** With the zeros that a server may leave out, and without the buildings of a newer version. */
const complete = (state: FarmState): FarmState => ({
  ...state,
  tools: { ...NO_TIERS, ...state.tools },
  seeder: state.seeder ?? 0,
  auto: state.auto && { ...state.auto, charge: state.auto.charge ?? 0 },
  builds: knownBuilds(state.builds),
  kits: state.kits.filter(isKnown),
})

/** Answers overtake each other; this tells whether another state was put in between. */
let puts = 0
export const farmPuts = (): number => puts

/** Shows this farm. */
export function put(answer: FarmState): void {
  puts++
  const state = complete(answer)
  useFarm.setState(({ s, c, l, cv }) => {
    const { cleared, builds, cave } = state
    const keepsCave = cave.floor === cv.floor && cave.day === cv.day && holdsJust(cv.broken, cave.broken)
    const keepsCleared = holdsJust(c, cleared)
    const keepsBuilds =
      builds.length === l.builds.length && l.builds.every((build, i) => isSameBuild(build, builds[i]))
    const clearedNow = keepsCleared ? c : new Set(cleared)
    return {
      s: keepEqual(s, state),
      c: clearedNow,
      l: keepsCleared && keepsBuilds ? l : { cleared: clearedNow, builds: keepsBuilds ? l.builds : builds },
      cv: keepsCave ? cv : { floor: cave.floor, day: cave.day, broken: new Set(cave.broken) },
    }
  })
}

/** Puts the user's own farm where it belongs: during a visit it isn't the one on screen. */
export function putOwnFarmState(state: FarmState): void {
  if (useFarm.getState().vis) useFarm.setState({ gs: complete(state) })
  else put(state)
}

export function showVisited(ownerId: string, name: string, state: FarmState): void {
  batch(() => {
    useFarm.setState(({ vis, s, gs }) => ({ vis: ownerId, visName: name, ui: null, gs: vis ? gs : s }))
    put(state)
  })
}

/** The user's own farm is back at once: what they do next is meant for it. */
export function showOwn(): void {
  batch(() => {
    const { gs } = useFarm.getState()
    useFarm.setState({ ...(!gs && noFarm()), vis: null, visName: '', ui: null, gs: null })
    if (gs) put(gs)
  })
}
