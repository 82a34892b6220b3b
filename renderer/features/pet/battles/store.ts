import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { readStoredWord, writeStoredWord } from '#core/state/stored.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { isPlaying, showsGame } from '#core/ui/play/playing.ts'
import { showToast } from '#core/ui/store.ts'
import type {
  BattleEvent,
  BattleInvite,
  BattleProfile,
  BattleUpdate,
  BattleView,
  KnownSkill,
} from '#shared/battle/records.ts'
import { putInvite } from '../state/invites.ts'
import { loadPet, usePet } from '../state/store.ts'
import { emptyOnSignOut } from '../state/timers.ts'

interface BattleStore {
  profile: BattleProfile | null
  /** The battle on screen, which is open while this is set. */
  view: BattleView | null
  /** It isn't shown yet: see `TakenUp`. */
  isHeld: boolean
  /** What happened in it and hasn't been played yet, oldest first. */
  queue: BattleEvent[]
  /** Received, and not yet answered. The first is shown. */
  invites: readonly BattleInvite[]
  /** Sent, and not yet answered. */
  waiting: { inviteId: string; name: string } | null
  skillsOpen: boolean
  /** No awakening plays, although the pet's record asks for one. */
  isAwakeningOff: boolean
  /** Whose battle is being opened for watching. */
  spectateLoading: string | null
}

export const useBattle = createStore<BattleStore>(() => ({
  profile: null,
  view: null,
  isHeld: false,
  queue: [],
  invites: [],
  waiting: null,
  skillsOpen: false,
  isAwakeningOff: false,
  spectateLoading: null,
}))
emptyOnSignOut(useBattle)

/** The battle on screen, for a page that is loaded again: its end may fall between the two. */
const SHOWN_KEY = 'kiv.pet.battle'
useBattle.subscribe(({ view }, before) => {
  if (view?.id !== before.view?.id) writeStoredWord(SHOWN_KEY, view && !view.spectator ? view.id : undefined)
})

/** From here on, not from its screen: while that loads, a letter would open over the turns, which run out beneath it. */
let endGame: (() => void) | null = null
useBattle.subscribe(({ view, isHeld }) => {
  const isOn = view !== null && !view.spectator && !isHeld
  if (isOn === (endGame !== null)) return
  endGame?.()
  endGame = isOn ? showsGame('dialog') : null
})

export const openSkills = (): void => useBattle.setState({ skillsOpen: true })
export const closeSkills = (): void => useBattle.setState({ skillsOpen: false })

/** They wait for their owner's decision. */
export const pendingSkills = ({ skills }: BattleProfile): KnownSkill[] =>
  skills.filter(({ state }) => state === 'pending')

/** The last update applied, and how many there have been. */
const last = { id: '', seq: 0 as number | undefined, count: 0 }

/** The user's challenge may be taken up when they have begun something else. */
const begun = ({ waiting, isHeld }: BattleStore) => ({
  waiting: null,
  isHeld: waiting ? isPlaying() : isHeld,
})

/** Shows the battle that was held back. */
export const showHeldBattle = (): void => useBattle.setState({ isHeld: false })

/** Shows a battle from its beginning. */
export function openBattle(view: BattleView): void {
  useBattle.setState({ view, queue: [], waiting: null })
}

/**
 * Call it before a request, and its result with the view that the answer holds. That is dropped where the battle has
 * told something newer since, or where the screen that asked has been closed.
 */
export function expectView(): (view: BattleView) => void {
  const { count } = last
  const asked = useBattle.getState().view?.id
  return (view) => {
    const isOvertaken = last.id === view.id && last.count !== count
    const isClosed = asked === view.id && useBattle.getState().view?.id !== asked
    if (!isOvertaken && !isClosed) useBattle.setState({ view })
  }
}

const profiles = { asked: 0, shown: 0 }

/** Call it before a request, and its result with the answer's profile, which an older answer then can't replace. */
export function expectProfile(): (profile: BattleProfile) => void {
  const number = ++profiles.asked
  return (profile) => {
    if (number < profiles.shown) return
    profiles.shown = number
    // Not every server sends what there is none of.
    useBattle.setState({ profile: { ...profile, active: profile.active ?? null } })
  }
}

/** What the last page would have shown next. */
async function showMissedEnd(): Promise<void> {
  const id = readStoredWord(SHOWN_KEY)
  if (!id) return
  writeStoredWord(SHOWN_KEY, undefined)
  const view = await api.get(`/battle/${id}`).catch(() => null)
  if (view?.phase === 'over' && !useBattle.getState().view) openBattle(view)
}

/** `quiet` is for timers, which would report the same failure again and again while the server is away. */
export async function loadProfile({ quiet = false } = {}): Promise<BattleProfile | null> {
  const [showProfile, showActive] = [expectProfile(), expectView()]
  try {
    const profile = await api.get('/battle/@me')
    showProfile(profile)
    const { active } = profile
    if (useBattle.getState().view) return profile
    if (active && active.phase !== 'over') {
      // The news of its beginning was lost with the line.
      useBattle.setState(begun)
      showActive(active)
    } else void showMissedEnd()
    return profile
  } catch (error) {
    if (!quiet) reportError(error)
    return null
  }
}

/** Takes the next event off the queue. */
export function shiftEvent(): BattleEvent | undefined {
  const [event, ...queue] = useBattle.getState().queue
  if (event) useBattle.setState({ queue })
  return event
}

/** A battle's XP comes with no answer that would tell of it. */
function showEvolution({ sides, you, spectator, phase }: BattleView): void {
  const { stage: from } = sides[you]
  const to = usePet.getState().pet?.stage
  if (phase === 'over' && !spectator && from !== undefined && to !== undefined && to > from)
    usePet.setState({ evolving: { from, to } })
}

/** Closes the battle screen, not the battle. */
export function closeBattle(): void {
  const { view } = useBattle.getState()
  useBattle.setState({ view: null, queue: [] })
  void loadProfile({ quiet: true })
  void loadPet()
  if (view) showEvolution(view)
}

export function onPetBattle(update: BattleUpdate): void {
  if (update.kind === 'invite') return putInvite(useBattle, update.invite)
  if (update.kind === 'encounter') {
    const { encounter } = update
    useBattle.setState(({ profile }) => ({ profile: profile && { ...profile, encounter } }))
    return void loadProfile({ quiet: true })
  }
  if (update.kind === 'declined') {
    useBattle.setState({ waiting: null })
    return showToast(`${update.byName} recusou o desafio de batalha`)
  }
  const { view, seq } = update
  const { view: shown, spectateLoading } = useBattle.getState()
  // The last news of a battle that one has just stopped watching, or watches in another window.
  if (view.spectator && shown?.id !== view.id && spectateLoading === null) return
  const isSame = view.id === last.id
  const isOver = view.phase === 'over'
  if (isSame && seq && seq <= (last.seq ?? 0) && !isOver) return
  // The end always counts, but its last blow falls once.
  const events = isSame && seq && seq === last.seq ? [] : update.events
  Object.assign(last, { id: view.id, seq, count: last.count + 1 })
  useBattle.setState((now) => ({
    ...begun(now),
    view,
    queue: isSame || now.view?.id === view.id ? [...now.queue, ...events] : events,
  }))
  if (!isOver) return
  void loadProfile({ quiet: true })
  void loadPet()
}
