import { createFrameLoop, frameTime } from '#core/graphics/frames.ts'
import { createStore } from '#core/state/store.ts'
import { showToast } from '#core/ui/store.ts'
import { hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { isOnTop } from '#core/ui/layers/open-layers.ts'
import { worldOnScreen } from '#features/pet/world/index.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { aimAngle, castLanding, type CastLanding, minCatchMs } from '#shared/world/lake/casting.ts'
import type { CaughtFish, FishingCast, FishingResult } from '#shared/world/lake/fishing.ts'
import { spotNear } from '#shared/world/lake/ground.ts'
import { BAITS, BUCKET_SIZE } from '#shared/world/lake/tackle.ts'
import { fishingSound } from '../../sounds/fishing-sounds.ts'
import { tellHook } from './catch-report.ts'
import type { FightOutcome } from './fight/fight.ts'
import { type FishingEvent, type FishingPhase, IDLE, nextPhase } from './phases.ts'
import { armProgress, castPower } from './power.ts'
import * as fishing from './store.ts'

/** The user's pet on the lake. */
export interface Fisher extends Point {
  moving: boolean
  left: boolean
}

export interface Lakeside {
  fisher: () => Fisher | null
  /** A cast fell on dry ground. */
  onDry: (landing: CastLanding) => void
}

/** Gives the ground or water under a point of the page. */
export type PickGround = (x: number, y: number) => Point | null

const NO_BITE_MS = 5000
/** Beyond it the line can't follow. */
const LEASH = 36
/** So that the server, whose clock began later, believes it. */
const SPARE_MS = 150
const CARD_MS = 3400
const LEVEL_SOUND_MS = { ordinary: 1500, legendary: 2600 }

/** Where the page's own button reels in instead of hooking. */
export const REEL_IN = 'fishing-reel-in'

const isReelIn = (target: EventTarget | null) => target instanceof Element && !!target.closest(`.${REEL_IN}`)

/** Only one exists. Its catcher takes it home as a piece for the wall. */
export const isSkeleton = ({ speciesId }: CaughtFish): boolean => speciesId === 'peixe_esqueleto'

export const canFishHere = (point: Point): boolean => spotNear(point) !== null

interface End {
  result: 'caught' | 'escaped' | 'missed'
  quality?: number
  /** The user wanted it, so no sound regrets it. */
  isReeledIn?: boolean
}

/** From the charge to the catch: what the user does, what time brings, and what is asked of the server. */
export function createFishingLoop() {
  const useLoop = createStore<{ phase: FishingPhase; caught: CaughtFish | null }>(() => ({
    phase: IDLE,
    caught: null,
  }))
  const aim: { current: Point | null } = { current: null }
  const timers = new Set<ReturnType<typeof setTimeout>>()
  let lakeside: Lakeside | null = null
  /** Ends the listening to a charge. */
  let charge: AbortController | undefined
  /** A cast or a catch is on its way to the server. */
  let isUnanswered = false
  /** The last cast's end is: the next charge may begin meanwhile, but not its cast. */
  let ending: Promise<void> | undefined
  /** How the fight ended. What is done while that is still shown can't change it. */
  let decided: FightOutcome | null = null
  /** A fish that was landed sooner than the server believes. */
  let landed: { at: number; report: () => void } | null = null

  const phase = () => useLoop.getState().phase

  function go(event: FishingEvent): void {
    useLoop.setState({ phase: nextPhase(phase(), event) })
    if (phase().kind === 'idle' && !landed) clock.stop()
    else clock.start()
  }

  function later(ms: number, work: () => void): void {
    const timer = setTimeout(() => {
      timers.delete(timer)
      work()
    }, ms)
    timers.add(timer)
  }

  const clock = createFrameLoop(() => {
    const now = frameTime()
    if (landed && now >= landed.at) return landed.report()
    const current = phase()
    const fisher = lakeside?.fisher()
    if (current.kind === 'charging' && fisher?.moving) return cancel()
    if (current.kind === 'idle' || current.kind === 'charging') return
    if (fisher && !decided && distance(fisher, current.from) > LEASH) return walkedAway(current)
    if (current.kind === 'wait') {
      const { at, cast } = current
      if (cast.biteInMs >= 0) {
        if (now < at + cast.biteInMs) return
        fishingSound('bite')
        go({ kind: 'bite', biteAt: now })
      } else if (now >= at + NO_BITE_MS) {
        showToast('Nada mordeu dessa vez.', 'info')
        end(cast, { result: 'missed' })
      }
    } else if (current.kind === 'bite' && now >= current.biteAt + current.cast.hookWindowMs) {
      end(current.cast, { result: 'missed' })
    }
  })

  function walkedAway({ kind, cast }: Exclude<FishingPhase, { kind: 'idle' | 'charging' }>): void {
    if (kind === 'game') {
      showToast('Você se afastou demais e a linha arrebentou!', 'info')
      return end(cast, { result: 'escaped' })
    }
    showToast('Você se afastou demais e recolheu a linha.', 'info')
    fishingSound('reelIn')
    end(cast, { result: 'missed', isReeledIn: true })
  }

  /** Reels in, or gives up. */
  function cancel(): void {
    const current = phase()
    charge?.abort()
    if (current.kind === 'charging') go({ kind: 'end' })
    else if (current.kind === 'game') onFought(decided ?? { result: 'escaped', quality: 0 })
    else if (current.kind !== 'idle') {
      fishingSound('reelIn')
      end(current.cast, { result: 'missed', isReeledIn: true })
    }
  }

  function end(cast: FishingCast, how: End, fightAt?: number): void {
    const isCaught = how.result === 'caught'
    const report = () => {
      landed = null
      go({ kind: 'end' })
      ending = tellEnd(cast, how)
      if (isCaught) void ending.finally(() => (isUnanswered = false))
    }
    isUnanswered = isCaught
    if (!isCaught || fightAt === undefined) return report()
    landed = { at: fightAt + minCatchMs(cast.difficulty) + SPARE_MS, report }
    go({ kind: 'end' })
  }

  async function tellEnd(cast: FishingCast, { result, quality, isReeledIn }: End): Promise<void> {
    if (result !== 'caught' && !isReeledIn) fishingSound(result)
    const answer = await fishing.finish(cast.castId, result, quality, !lakeside)
    // Also to who has left meanwhile, or was taken away by a lost connection.
    if (answer?.caught) tellGain(answer)
    if (!answer || !lakeside) return
    if (answer.caught) show(cast, answer, answer.caught)
    else if (isReeledIn) showToast('Você recolheu a linha.', 'info')
    else if (result === 'missed') showToast('A linha foi recolhida e a isca foi guardada.', 'info')
    else showToast('O peixe escapou! A isca foi junto.', 'info')
    if (answer.rodBroke) showToast('Sua vara quebrou! Compre outra com a Dona Cida.', 'error')
  }

  function show({ legendary }: FishingCast, { leveledUp }: FishingResult, caught: CaughtFish): void {
    fishingSound(legendary ? 'legendary' : 'caught')
    if (leveledUp) later(LEVEL_SOUND_MS[legendary ? 'legendary' : 'ordinary'], () => fishingSound('levelup'))
    useLoop.setState({ caught })
    // Its dialog closes it.
    if (!isSkeleton(caught))
      later(CARD_MS, () => {
        if (useLoop.getState().caught === caught) dismissCaught()
      })
  }

  const dismissCaught = () => useLoop.setState({ caught: null })

  /** A skeleton fish whose framing failed, or never came, is still in the bucket: nothing else offers it again. */
  function showUnframed(): void {
    const unframed = fishing.useFishing.getState().state?.bucket.find(isSkeleton)
    if (lakeside && unframed) useLoop.setState({ caught: unframed })
  }

  async function release(start: number): Promise<void> {
    const armed = armProgress(start) === 1
    const power = castPower(start)
    const fisher = lakeside?.fisher()
    const rod = fishing.useFishing.getState().state?.rod
    go({ kind: 'end' })
    if (!armed) return showToast('Segure o clique na água por 1 segundo para lançar.', 'info')
    const angle = fisher ? aimAngle(fisher, aim.current) : 0
    if (fisher && rod) {
      const landing = castLanding(fisher, power, rod.id, angle)
      if (!landing.spot) {
        fishingSound('reelIn')
        lakeside?.onDry(landing)
        showToast('A boia caiu fora da água! A linha voltou e a isca ficou com você.', 'info')
        return
      }
    }
    isUnanswered = true
    await ending
    const cast = await fishing.cast(power, angle).finally(() => (isUnanswered = false))
    if (!cast) return
    if (!lakeside) return end(cast, { result: 'missed', isReeledIn: true })
    const { x, y } = fisher ?? cast.at
    fishingSound('cast')
    go({ kind: 'cast', cast, at: frameTime(), from: { x, y } })
  }

  /** Whether it began. `pressed` is the press that did it. */
  function beginCharge(pick?: PickGround, pressed?: { clientX: number; clientY: number }): boolean {
    const { state, bait } = fishing.useFishing.getState()
    if (phase().kind !== 'idle' || isUnanswered) return false
    if (!state?.baits[bait]) {
      showToast(`Sem ${BAITS[bait].name}: escolha outra isca ou compre com a Dona Cida.`, 'error')
      return false
    }
    if (state.bucket.length >= BUCKET_SIZE) {
      showToast('O balde está cheio: venda os peixes para a Dona Cida.', 'error')
      return false
    }
    const start = frameTime()
    aim.current = (pressed && pick?.(pressed.clientX, pressed.clientY)) ?? null
    charge = new AbortController()
    const { signal } = charge
    const follow = ({ clientX, clientY }: PointerEvent) => {
      aim.current = pick?.(clientX, clientY) ?? aim.current
    }
    const letGo = ({ button }: PointerEvent) => {
      if (button !== 0) return
      charge?.abort()
      void release(start)
    }
    addEventListener('pointermove', follow, { signal })
    addEventListener('pointerup', letGo, { signal })
    addEventListener('pointercancel', cancel, { signal })
    addEventListener('blur', cancel, { signal })
    go({ kind: 'charge', start })
    return true
  }

  function hook(event: Event): void {
    const current = phase()
    // What is pressed in a dialog over the lake, such as a search, is meant for that.
    if (current.kind !== 'bite' || !isOnTop(worldOnScreen())) return
    swallow(event)
    fishingSound('hook')
    tellHook(current.cast.castId)
    decided = null
    go({ kind: 'hook' })
  }

  function onPointerDown(event: PointerEvent): void {
    if (event.button === 0 && !isReelIn(event.target)) hook(event)
    if (event.button !== 2 || phase().kind === 'idle') return
    swallow(event)
    cancel()
    // On some systems the menu comes only when the button goes up.
    addEventListener('contextmenu', swallow, { capture: true, once: true })
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (!hasKeyboard(worldOnScreen())) return
    // Held since before the bite it would hook every fish by itself.
    if (event.code === 'Space' && !event.repeat) hook(event)
    // Below the fight it would close the whole lake.
    if (event.code === 'Escape' && phase().kind === 'game') {
      swallow(event)
      cancel()
    }
  }
  const onContextMenu = (event: Event) => {
    if (phase().kind !== 'idle') swallow(event)
  }

  const onDecided = (outcome: FightOutcome) => void (decided = outcome)

  /** The minigame is over, and its end has been seen. */
  function onFought({ result, quality }: FightOutcome): void {
    const current = phase()
    if (current.kind !== 'game') return
    decided = null
    end(current.cast, { result, quality }, current.biteAt)
  }

  /** Gives the function that ends it; a line that is out then comes in. */
  function open(where: Lakeside): () => void {
    lakeside = where
    const listening = new AbortController()
    const before = { capture: true, signal: listening.signal }
    addEventListener('pointerdown', onPointerDown, before)
    addEventListener('keydown', onKeyDown, before)
    addEventListener('contextmenu', onContextMenu, before)
    return () => {
      lakeside = null
      listening.abort()
      charge?.abort()
      timers.forEach(clearTimeout)
      timers.clear()
      const current = phase()
      if (current.kind === 'game')
        end(current.cast, { result: 'escaped', ...decided, isReeledIn: true }, current.biteAt)
      else if (current.kind === 'wait' || current.kind === 'bite')
        end(current.cast, { result: 'missed', isReeledIn: true })
      else go({ kind: 'end' })
      dismissCaught()
    }
  }

  /** Whether a cast may begin for a pet that stands here. */
  function isReady(point: Point | null | undefined): boolean {
    const { state } = fishing.useFishing.getState()
    const isStanding = !!lakeside && !!point && !lakeside.fisher()?.moving
    return isStanding && !!state?.rod && state.hasBucket && canFishHere(point)
  }

  const fight = { onDecided, onDone: onFought }
  return { useLoop, aim, open, isReady, beginCharge, cancel, fight, showUnframed, dismissCaught }
}

function tellGain({ xpGained, leveledUp, state }: FishingResult): void {
  const level = leveledUp ? ` · subiu para o nível ${state.level}!` : ''
  showToast(`+${xpGained} XP de pesca${level}`, 'success')
}

function swallow(event: Event): void {
  event.preventDefault()
  event.stopImmediatePropagation()
}
