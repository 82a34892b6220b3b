import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { onSignOut } from '#core/session/steps.ts'
import { newest } from '#core/state/newest.ts'
import { createStore } from '#core/state/store.ts'
import { readStoredRecord, writeStored } from '#core/state/stored.ts'
import { useMedia } from '#core/ui/navigation/media.ts'
import { isPlaying } from '#core/ui/play/playing.ts'
import {
  type ActivePet,
  type CareAction,
  type ExpeditionReturn,
  isActive,
  type Pet,
} from '#shared/pet/records.ts'
import { later } from './timers.ts'

const PREFS_KEY = 'kiv.pet.prefs'

export interface PetFloat {
  id: number
  text: string
  kind: 'xp' | 'coin'
}

interface PetPrefs {
  /** The pet speaks by itself. */
  chatter: boolean
  calm: boolean
}

interface PetStore {
  /** Null until it has come. Only `putPet` and `patchPet` write it. */
  pet: Pet | null
  /** When each action may be used again, on this computer's clock. */
  readyAt: Partial<Record<CareAction, number>>
  /** The hatching is open. */
  scene: boolean
  speech: { text: string; id: number } | null
  /** A passing mood; `idle` when there is none. */
  mood: string
  floats: PetFloat[]
  /** The accessory whose card is open. */
  found: string | null
  evolving: { from: number; to: number } | null
  /** Set while the pet walks back in. */
  returned: ExpeditionReturn | null
  prefs: PetPrefs
}

const NO_PET: Omit<PetStore, 'prefs'> = {
  pet: null,
  readyAt: {},
  scene: false,
  speech: null,
  mood: 'idle',
  floats: [],
  found: null,
  evolving: null,
  returned: null,
}

function storedPrefs(): PetPrefs {
  const { chatter, calm } = readStoredRecord(PREFS_KEY)
  return { chatter: chatter !== false, calm: calm === true }
}

export const usePet = createStore<PetStore>(() => ({ ...NO_PET, prefs: storedPrefs() }))

export const useActivePet = (): ActivePet | null => usePet(({ pet }) => (isActive(pet) ? pet : null))

export function setPrefs(patch: Partial<PetPrefs>): void {
  usePet.setState(({ prefs }) => ({ prefs: { ...prefs, ...patch } }))
  writeStored(PREFS_KEY, usePet.getState().prefs)
}

export function useCalmMode(): boolean {
  const isStill = useMedia('(prefers-reduced-motion: reduce)')
  return usePet(({ prefs }) => prefs.calm) || isStill
}

/** Answers and events overtake each other; these tell whether something came in between. */
const seen = { records: 0, patches: 0, signOuts: 0 }
let isHomeStoreyRestored = false

onSignOut(() => {
  seen.signOuts++
  isHomeStoreyRestored = false
  usePet.setState(NO_PET)
})

/** Takes a record of the server. For an answer, `expectPet` is safer. */
export function putPet(pet: Pet): void {
  seen.records++
  const now = wallTime()
  const readyAt = Object.fromEntries(
    Object.entries(pet.cooldowns ?? {}).map(([action, seconds]) => [action, now + seconds * 1000]),
  )
  usePet.setState(({ pet: held }) => {
    // The room and the editor's shelves are large drawings, which are drawn again only for another value.
    const kept = <Key extends 'home' | 'furniture'>(key: Key): Pet[Key] =>
      held && JSON.stringify(held[key]) === JSON.stringify(pet[key]) ? held[key] : pet[key]
    return { pet: { ...pet, home: kept('home'), furniture: kept('furniture') }, readyAt }
  })
}

/** Changes a pet that is here. */
export function patchPet(patch: Partial<Pet>): void {
  seen.patches++
  usePet.setState(({ pet }) => ({ pet: pet && { ...pet, ...patch } }))
}

const balances = (pet: Pet | null) => `${pet?.coins} ${pet?.chips} ${pet?.mailUnread}`

/**
 * Call it before a request, and its result with the answer's record. Where something else came meanwhile, nobody
 * knows which is newer, so the server is asked. False when the user has signed out since.
 */
export function expectPet(): (pet: Pet) => boolean {
  const before = { ...seen }
  return (pet) => {
    if (seen.signOuts !== before.signOuts) return false
    // A purchase announces its own balance, which is no news.
    const isPatched = seen.patches !== before.patches && balances(usePet.getState().pet) !== balances(pet)
    const isOvertaken = isPatched || seen.records !== before.records
    putPet(pet)
    if (isOvertaken) void loadPet()
    return true
  }
}

/** The same for an answer that tells only balances, or how many letters are unread. */
export function expectBalance(): (balance: Partial<Pick<Pet, 'coins' | 'chips' | 'mailUnread'>>) => void {
  const before = { ...seen }
  return (balance) => {
    const { pet } = usePet.getState()
    if (!pet || seen.signOuts !== before.signOuts) return
    const told = {
      coins: balance.coins ?? pet.coins,
      chips: balance.chips ?? pet.chips,
      mailUnread: balance.mailUnread ?? pet.mailUnread,
    }
    if (balances({ ...pet, ...told }) === balances(pet)) return
    const isOvertaken = seen.patches !== before.patches || seen.records !== before.records
    patchPet(told)
    if (isOvertaken) void loadPet()
  }
}

/**
 * Short: what opens later lies over the next thing that the user has begun to read. Asked, not told: where one game's
 * screen gives way to the next, there is none for a moment.
 */
const LOOK_AGAIN_MS = 200

/** For a dialog that the user hasn't asked for: it waits until no game is on. */
export function afterGame(show: () => void): void {
  if (isPlaying()) later(LOOK_AGAIN_MS, () => afterGame(show))
  else show()
}

/** Opens the card of something that the pet found by itself. */
export const showFound = (found: string): void => afterGame(() => usePet.setState({ found }))

/** The server tells of these once, so they count even in an answer that is out of date. */
export function showNews({ found, returned }: Pet): void {
  if (found) showFound(found)
  if (returned) void import('./walk-return.ts').then((walk) => walk.showExpeditionReturn(returned))
}

async function fetchPet(): Promise<void> {
  const before = { ...seen }
  const record = await api.get('/pets/@me')
  if (!record || seen.signOuts !== before.signOuts) return
  showNews(record)
  const storeys = record.home?.storeys
  const isElsewhere = !isHomeStoreyRestored && storeys && storeys.at !== storeys.home
  // A pet on the wrong storey is better than none.
  const pet = isElsewhere
    ? await api.post('/pets/@me/room/floor', { at: storeys.home }).catch(() => record)
    : record
  if (seen.signOuts !== before.signOuts) return
  isHomeStoreyRestored = true
  if (seen.records === before.records && seen.patches === before.patches) putPet(pet)
  else void loadPet()
}

/** Never fails: the store then keeps what it had. */
export const loadPet = newest(() => fetchPet().catch(() => {}))
