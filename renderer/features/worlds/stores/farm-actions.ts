// Everything that can be done on a farm: `import * as farm from '…/farm-actions.ts'`. Those that fail with a toast give
// false or null; those that answer with a refusal (`isRefused`) leave it to the screen.
import { joined } from '#core/state/joined.ts'
import { writeStoredWord } from '#core/state/stored.ts'
import { expectBalance } from '#features/pet/index.ts'
import { api } from '#core/net/api.ts'
import type { AddressOf, Below } from '#shared/protocol/requests.ts'
import type {
  BuildRequest,
  BuyAutomationRequest,
  BuyCareRequest,
  BuyGearRequest,
  BuySeedsRequest,
  BuySupplyRequest,
  FarmSaleRequest,
  MoveBuildRequest,
  PlantRequest,
  SlotRef,
} from '#shared/protocol/requests/farm.ts'
import type { HitAnswer, PlotAnswer, PressAnswer, SaleAnswer } from '#shared/world/farm/answers.ts'
import type { AnimalId } from '#shared/world/farm/goods/animals.ts'
import type { SeedId } from '#shared/world/farm/goods/crops.ts'
import type { ArtisanId } from '#shared/world/farm/goods/factory.ts'
import type { FarmItemId } from '#shared/world/farm/goods/items.ts'
import type { MuseumItemId } from '#shared/world/farm/goods/materials.ts'
import type { BatteryId, FertiliserId, SprinklerId } from '#shared/world/farm/goods/supplies.ts'
import type { BuildingKind } from '#shared/world/farm/land/buildings.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import type { FarmToolId, HitToolId } from '#shared/world/farm/tools.ts'
import { type FarmPanelId, putOwnFarmState, showOwn, showVisited, SLOT_KEY, useFarm } from './farm.ts'
import { farmRequest, farmRequestOrToast, isRefused, load } from './farm-request.ts'

export { isRefused, load }
export { put } from './farm.ts'

// What is in hand and open.

export function pick(sel: number): void {
  // Kept in the store for the screen and under `SLOT_KEY` as text, so whoever reads it back has to
  // turn it into a number.
  useFarm.setState({ sel })
  writeStoredWord(SLOT_KEY, String(sel))
}

/**
 * Leaving out `cx` sets it back to 0, so no value from a panel opened earlier lingers. Null closes
 * the panel.
 */
export const open = (ui: FarmPanelId | null, cx = 0): void => useFarm.setState({ ui, cx })
export const openPin = (pv: number): void => useFarm.setState({ ui: 'pin', pv })
/** Opens the planner, with something to place or to move. */
export const plan = (bk: BuildingKind | null = null, bm = false): void =>
  useFarm.setState({ ui: 'build', bk, bm })
export const setMe = (me: string): void => useFarm.setState({ me })

const MINE = '/farm/@me'
const VISITED = '/farm/visit'

/**
 * Asked anew at each call, so an action goes to whichever farm is shown at that moment.
 */
const isVisiting = () => useFarm.getState().vis !== null

/**
 * Posts to the player's own farm even during a visit, and boils the answer down to whether there
 * was one: null, after a toast, becomes false. The type of `path` lets only known addresses below
 * `MINE` through.
 */
const done = async (
  path: Below<typeof MINE, AddressOf<'POST', FarmState>>,
  body?: object,
): Promise<boolean> => (await farmRequestOrToast(`${MINE}/${path}`, body)) !== null

// The field.

/** A blow at a piece of debris. */
export const h = (id: number, tool: HitToolId) => farmRequest<HitAnswer>(`${MINE}/hit`, { id, tool })

export type PlotKind = 'hoe' | 'water' | 'harvest' | 'untill'

/**
 * On a visit only 'harvest' and 'water' fit: the cast merely quiets the compiler and checks
 * nothing at run time, so callers must not pass 'hoe' or 'untill' there. `area` isn't sent then
 * either, so a visitor works one tile at a time.
 */
export const plot = (kind: PlotKind, tile: number, area?: boolean) =>
  isVisiting()
    ? farmRequest<PlotAnswer>(`${VISITED}/${kind as 'harvest' | 'water'}`, { tile })
    : farmRequest<PlotAnswer>(`${MINE}/${kind}`, { tile, area })

/**
 * Unlike `plot`, this and the tile actions below have no branch for visits: they reach the
 * player's own farm, whatever is on screen.
 */
export const plant = (tile: number, seed: SeedId, area?: boolean) =>
  farmRequest<PlotAnswer>(`${MINE}/plant`, { tile, seed, area } satisfies PlantRequest)
export const fert = (tile: number, item: FertiliserId) =>
  farmRequest<PlotAnswer>(`${MINE}/fertilize`, { tile, item })
/** A sprinkler. */
export const place = (tile: number, item: SprinklerId) =>
  farmRequest<PlotAnswer>(`${MINE}/place`, { tile, item })
export const pickup = (tile: number) => farmRequest<PlotAnswer>(`${MINE}/pickup`, { tile })
export const refill = () => done('refill')

// Seeders and what drives them.

export const pinAct = (act: 'place' | 'pickup', v: number) => done(`pin/${act}`, { v })
export const siloPut = (seed: SeedId) => done('silo/put', { seed })
export const siloTake = (i: number) => done('silo/take', { i })
/**
 * Gives the answer itself, not a boolean, so the caller has to check for a refusal; no toast is
 * asked for here.
 */
export const press = () => farmRequest<PressAnswer>(`${MINE}/auto/press`)
export const charge = (item: BatteryId) => done('auto/charge', { item })

// Bag, chests and house.

/** Without `n`, the whole stack. */
export const mv = (from: SlotRef, to: SlotRef, n?: number) => done('inv', { from, to, n })
export const nameChest = (c: number, name: string) => done('chest/name', { c, name })
export const sleep = () => farmRequest<FarmState>(`${MINE}/sleep`)
export const cook = (recipe: string) => done('cook', { recipe })
export const eat = (item: FarmItemId) => done('eat', { item })
/**
 * Its address lies outside `MINE`, so it can't go through `done`, but it keeps the same promise:
 * false after a toast.
 */
export const torch = async () => (await farmRequestOrToast('/cave/@me/torch')) !== null
/** A quest's prize. */
export const claim = (id: string) => done(`quests/${encodeURIComponent(id)}/claim`)

// Buildings.

export const build = (body: BuildRequest) => farmRequest<FarmState>(`${MINE}/build`, body)
/**
 * Picks out x, y and r, so that further fields of a larger object passed in don't end up in the
 * request.
 */
export const moveBuild = (i: number, { x, y, r }: Omit<MoveBuildRequest, 'i'>) =>
  farmRequest<FarmState>(`${MINE}/build/move`, { i, x, y, r })

export const factoryStart = (recipe: ArtisanId) => done('factory/start', { recipe })
export const factoryClaim = () => done('factory/claim')

// The barn.

const tend = async (act: 'feed' | 'collect' | 'pet' | 'cure', body?: object) =>
  (await farmRequestOrToast(`${isVisiting() ? VISITED : MINE}/barn/${act}`, body)) !== null

/**
 * Without an id the act isn't aimed at a single animal; `barnOn` names one. Both go through `tend`
 * and so reach the visited barn during a visit.
 */
export const barn = (act: 'feed' | 'collect') => tend(act)
export const barnOn = (act: 'pet' | 'collect' | 'cure', id: string) => tend(act, { id })
/**
 * Breeding, selling and naming use `done`, not `tend`, and so concern the player's own barn even
 * during a visit.
 */
export const breed = (id: string) => done('barn/breed', { id })
export const sellAnimal = (id: string) => done('barn/sell', { id })
export const nameAnimal = (id: string, name: string) => done('barn/name', { id, name })

// The owl was met, has opened the cave, has left.

export const coruja = () => done('coruja')
export const owlCave = () => done('coruja/caverna')
export const byeOwl = () => done('coruja/bye')

// The village.

export const museum = (id: MuseumItemId) => done('museum', { id })
export const deliver = (i: number) => done('orders/deliver', { i })

async function sale(path: 'sell' | 'scrap' | 'cash', body: object): Promise<SaleAnswer | null> {
  // Called before the request leaves; the function it returns is used only once an answer is
  // there.
  const putBalance = expectBalance()
  const answer = await farmRequestOrToast<SaleAnswer>(`${MINE}/shop/${path}`, body)
  // A failed sale gives null and leaves the shown balance as it was. The coins come from the
  // answer and aren't reckoned here.
  if (answer) putBalance({ coins: answer.coins })
  return answer
}

export const sell = (items: FarmSaleRequest['items']) => sale('sell', { items })
export const sellScrap = (items: FarmSaleRequest['items']) => sale('scrap', { items })
export const cash = (espigas: number) => sale('cash', { espigas })

/**
 * The purchases here pass `n` on unchecked, and tell only whether they succeeded.
 */
export const buy = (crop: BuySeedsRequest['crop'], n: number) => done('shop/seeds', { crop, n })
/** The day's free seeds. */
export const free = () => done('shop/free')
export const forge = (tool: FarmToolId) => done('shop/forge', { tool })
export const forgeClaim = () => done('shop/forge/claim')
export const gearBuy = (item: BuyGearRequest['item'], n: number) => done('shop/gear', { item, n })
export const autoBuy = (item: BuyAutomationRequest['item'], n: number) => done('shop/auto', { item, n })
export const seederUp = joined(() => done('shop/seeder'))
export const feederBuy = () => done('shop/feeder')
export const animal = (sp: AnimalId) => done('shop/animal', { sp })
export const care = (item: BuyCareRequest['item'], n: number) => done('shop/care', { item, n })
export const supply = (item: BuySupplyRequest['item'], n: number) => done('shop/supply', { item, n })
export const kit = (k: BuildingKind) => done('shop/kit', { k })
export const barnUp = joined(() => done('shop/barn'))
export const chestUp = joined(() => done('shop/chest'))

/** For trying things out on a local server. */
export const dev = async (wish: object) => (await farmRequestOrToast('/dev/farm', wish)) !== null

// Visits.

/** The guest's own farm, whose bag they carry. */
async function loadCarried(): Promise<void> {
  // Remembered before the wait, to be compared with the store afterwards.
  const { vis, gs } = useFarm.getState()
  // A network failure becomes null: the visit goes on with the bag as it was, and no error reaches
  // the caller.
  const mine = await api.get(MINE).catch(() => null)
  // Meanwhile the visit may have ended, or a gift have left the bag.
  const now = useFarm.getState()
  // Both are compared by identity. If `gs` was object A when the request left and is B when the
  // answer comes, the answer may be older than B and is dropped.
  if (mine && !isRefused(mine) && now.vis === vis && now.gs === gs) putOwnFarmState(mine)
}

/**
 * The visit has to be shown first: `loadCarried` notes `vis` at its start, and would discard its
 * own answer if that changed while it waited. The promise settles once the bag has been asked for,
 * even if that failed.
 */
export function startVisit(ownerId: string, name: string, state: FarmState): Promise<void> {
  showVisited(ownerId, name, state)
  return loadCarried()
}

/** Leaves a gift: the slot `i` of the guest's own bag. */
export async function donate(i: number): Promise<boolean> {
  // The answer carries the guest's own farm under `mine`, since it's their bag that changes.
  const answer = await farmRequestOrToast<{ mine: FarmState }>(`${VISITED}/donate`, { i })
  // Where only the answer was lost, the gift has left the bag all the same.
  if (!answer && isVisiting()) await loadCarried()
  // Still false when the answer was lost, even if the reloaded bag shows the gift gone.
  return answer !== null
}

/**
 * Does nothing outside a visit, so calling it twice is harmless. `showOwn` runs before `load`, so
 * the switch back doesn't wait for the network; the promise settles after the fresh state was
 * asked for.
 */
export async function endVisit(): Promise<void> {
  if (!isVisiting()) return
  showOwn()
  await load()
}
