/*
 * Plays the hatching, from the taps that crack the egg to the pet's first words. Clicks are
 * counted by tapEgg and sent in groups; once the pet's phase becomes 'hatched', hatch schedules
 * the steps of TIMELINE, and the current step decides what is drawn. The button of the last step
 * calls introduce, which closes the scene. The phase follows the store and the step follows
 * timers, so they can differ for a while and several conditions need both.
 */
import { type MouseEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { EggArt } from '#art/egg.tsx'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { Shout, SpeechBubble } from '#core/ui/play/voices.tsx'
import { hatchStage } from '#shared/pet/egg.ts'
import { paletteById } from '#shared/pet/palettes.ts'
import type { Pet } from '#shared/pet/records.ts'
import { react } from '../state/reactions.ts'
import { petRequest } from '../state/requests.ts'
import { useCalmMode, usePet } from '../state/store.ts'
import { later } from '../state/timers.ts'
import { useShards } from './shards.tsx'
import { flushEggTaps, resetEggTaps, tapEgg } from './taps.ts'
import './hatching.css'

/** When each step begins after the egg has hatched: normally, and in calm mode. */
const TIMELINE = {
  final: [0, 0],
  pause: [750, 200],
  burst: [1200, 400],
  born: [1500, 700],
  speaks: [2300, 1100],
  waits: [3200, 1600],
} as const

/**
 * 'egg' has no entry in TIMELINE because it has no set length: it lasts until the phase changes.
 */
type Step = 'egg' | keyof typeof TIMELINE

const SEGMENTS = [0, 1, 2, 3, 4]
/**
 * A share of the required taps. Beyond it the egg jumps higher and each tap throws 6 shards
 * instead of 3 to 5.
 */
const NEARLY_OPEN = 0.68

const close = () => usePet.setState({ scene: false })

/**
 * The egg tilts more as it cracks. At progress 0.8 the turn is 3 + 8.8, give or take 1.5, so 10.3
 * to 13.3 degrees to a random side, with a lift of 6 to 12 pixels. Calm mode keeps 2 degrees and
 * no lift. The lift is negated because CSS counts downwards.
 */
function wobbleAt(progress: number, calm: boolean) {
  const degrees = calm ? 2 : 3 + 11 * progress + (Math.random() - 0.5) * 3
  const lift = calm ? 0 : progress > NEARLY_OPEN ? 6 + 6 * Math.random() : progress > 0.36 ? 2 : 0
  return { turn: `${Math.random() < 0.5 ? degrees : -degrees}deg`, lift: `${-lift}px` }
}

function hintAt(taps: number, required: number): string {
  if (taps === 0) return 'Tem alguma coisa aqui dentro…'
  const cracked = hatchStage(taps, required)
  return cracked >= 3 ? 'Está quase saindo!' : cracked === 2 ? 'Está se mexendo!' : 'Continue clicando no ovo'
}

export function HatchScene({ pet }: { pet: Pet }) {
  const calm = useCalmMode()
  const { phase, tapsRequired: required } = pet
  // A pet that has already hatched starts at the last step. hatch then schedules nothing, since
  // the step isn't 'egg', and the animation isn't played again.
  const [step, setStep] = useState<Step>(phase === 'egg' ? 'egg' : 'waits')
  const [counted, setCounted] = useState(pet.taps)
  const [wobble, setWobble] = useState({ turn: '0deg', lift: '0px' })
  const [shards, burst] = useShards(paletteById(pet.egg.palette))
  const stage = useRef<HTMLDivElement>(null)
  // The larger count wins: counted is ahead while taps are still unsent, pet.taps when the store
  // knows of more.
  const taps = Math.max(counted, pet.taps)

  // The tap count lives outside the component, so it is taken afresh from the store on mounting.
  // On leaving, waiting taps are flushed without the usual quiet time.
  useEffect(() => {
    resetEggTaps()
    return () => void flushEggTaps()
  }, [])

  // Each time counts from the moment of hatching, not from the step before: the burst comes at
  // 1200 ms, or 400 in calm mode. As an effect event it reads the current step and calm without
  // being a dependency. If the effect below depended on step, the first setStep would rerun it and
  // its cleanup would cancel the remaining timers.
  const hatch = useEffectEvent(() => {
    if (step !== 'egg') return []
    return Object.entries(TIMELINE).map(([next, times]) =>
      later(times[calm ? 1 : 0], () => {
        setStep(next as Step)
        if (next === 'burst') burst(calm ? 8 : 26, { x: '50%', y: '55%' }, 'big')
      }),
    )
  })
  useEffect(() => {
    const cancels = phase === 'hatched' ? hatch() : []
    return () => cancels.forEach((cancel) => cancel())
  }, [phase])

  function tap({ clientX, clientY, detail }: MouseEvent): void {
    if (step !== 'egg' || phase !== 'egg') return
    // Already includes this tap and is capped at the required number, so progress ends at 1.
    const shown = tapEgg()
    const progress = shown / required
    // Mouse coordinates are relative to the window, but shards are placed within the stage, so its
    // corner is subtracted.
    const { left, top } = stage.current!.getBoundingClientRect()
    // A key has no point of its own.
    const origin = detail ? { x: `${clientX - left}px`, y: `${clientY - top}px` } : { x: '50%', y: '55%' }
    setCounted(shown)
    setWobble(wobbleAt(progress, calm))
    burst(progress > NEARLY_OPEN ? 6 : 3 + Math.round(2 * Math.random()), origin, 'small')
    // The last tap doesn't wait for a pause in the clicking.
    if (shown >= required) void flushEggTaps()
  }

  // Closes only on a truthy answer; otherwise the scene stays at its last step, with the button
  // still there.
  async function introduce(): Promise<void> {
    react('happy', 1200)
    if (await petRequest('post', '/pets/@me/introduce', undefined, () => (calm ? 0 : 500))) close()
  }

  // The egg disappears at 'burst' and the pet comes at 'born', so normally there are 300 ms with
  // neither, filled by the shards and the flash.
  const isWhole = step === 'egg' || step === 'final' || step === 'pause'
  const speaks = step === 'speaks' || step === 'waits'
  // Shaking begins as soon as the local count is full, which covers the wait until the phase
  // changes.
  const shakes = step === 'final' || (step === 'egg' && taps >= required)
  // Closing works before hatching and at the end. In the steps between, onClose does nothing, so
  // the animation can't be cut short that way.
  const mayLeave = (step === 'egg' && phase === 'egg') || step === 'waits'
  return (
    <GameDialog
      mood="pet"
      label="Ovo misterioso"
      className={classes('pet-moment', calm && 'calm')}
      onClose={() => mayLeave && close()}
    >
      <div ref={stage} className="hatch-stage play-rays">
        {isWhole && (
          <button
            type="button"
            className={classes('hatch-egg', `crack-${hatchStage(taps, required)}`, shakes && 'shakes')}
            aria-label={`Clicar no ovo (${taps} de ${required})`}
            onClick={tap}
          >
            <span key={taps} style={cssVars(wobble)}>
              <EggArt egg={pet.egg} taps={taps} required={required} size={190} />
            </span>
          </button>
        )}
        {(step === 'born' || speaks) && pet.appearance && (
          <div className="hatch-born play-pop">
            {speaks && (
              <SpeechBubble role="status">
                {pet.name ? 'Você me salvou! Senti tanto a sua falta!' : 'Olá!'}
              </SpeechBubble>
            )}
            <PetFigure
              appearance={pet.appearance}
              stage={0}
              size={210}
              mood={speaks ? 'happy' : 'idle'}
              calm={calm}
            />
          </div>
        )}
        {shards}
      </div>
      <div className="pet-moment-foot">
        {step === 'egg' && (
          <>
            <Shout aria-live="polite">{hintAt(taps, required)}</Shout>
            <div
              className="hatch-progress"
              role="progressbar"
              aria-label="Quebra do ovo"
              aria-valuemin={0}
              aria-valuemax={required}
              aria-valuenow={taps}
            >
              {SEGMENTS.map((at) => (
                <i key={at} data-lit={taps / required > at / SEGMENTS.length || undefined} />
              ))}
            </div>
          </>
        )}
        {step === 'waits' && (
          <GoButton autoFocus className="play-pop" onClick={introduce}>
            {pet.name ? `Que bom que você está bem, ${pet.name}!` : 'Quem é você?'}
          </GoButton>
        )}
      </div>
      {step === 'egg' && phase === 'egg' && (
        <button type="button" className="btn ghost sm hatch-later" onClick={close}>
          Depois
        </button>
      )}
      {step === 'burst' && !calm && <div className="pet-flash" />}
    </GameDialog>
  )
}
