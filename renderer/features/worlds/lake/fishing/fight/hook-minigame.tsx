/*
 * Shows the fight with a hooked fish over the page and turns presses of the pointer or the space
 * bar into a held or released line. `runFight` owns the clock and the state of play: it reads the
 * hold through a ref and hands every new state to `show`, which writes it into the elements
 * directly. React renders just when the stage changes, from the bite to the play to the end. The
 * listeners live as long as the component, and unmounting it stops the clock too.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { layerRoot } from '#core/ui/layers/layer-root.ts'
import { hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import { worldOnScreen } from '#features/pet/world/index.ts'
import { CATCH_TRACK_LENGTH } from '#shared/world/lake/casting.ts'
import type { FishBehavior } from '#shared/world/lake/fish-kinds.ts'
import { FightFish, Reel, Riverbed } from './fight-art.tsx'
import { type Fight, type FightOutcome, startFight } from './fight.ts'
import { type FightStage, runFight } from './run-fight.ts'
import './fight.css'

interface HookMinigameProps {
  difficulty: number
  behavior: FishBehavior
  barSize: number
  legendary: boolean
  halloween?: boolean
  /** Won or lost; the end is shown from now on. */
  onDecided?: (outcome: FightOutcome) => void
  /** Once, when its end has been seen. */
  onDone: (outcome: FightOutcome) => void
}

/**
 * The height that the whole track stands for: a length equal to `CATCH_TRACK_LENGTH` comes out as
 * 340px, half of it as 170px.
 */
const TRACK_PX = 340
const px = (length: number) => `${(length * TRACK_PX) / CATCH_TRACK_LENGTH}px`

/**
 * Both bounds are exclusive: a progress of exactly 0.66 is still yellow, and exactly 0.33 still
 * red.
 */
const meterColour = (progress: number) =>
  progress > 0.66 ? '#4ade80' : progress > 0.33 ? '#facc15' : '#f87171'

/** A fish pulls at the line: the user keeps the bar around it. Nothing of the page is rendered anew meanwhile. */
export function HookMinigame({
  difficulty,
  behavior,
  barSize,
  legendary,
  halloween = false,
  onDecided,
  onDone,
}: HookMinigameProps) {
  // Made once for each mount, so later changes of the props don't alter a fight under way. It
  // stays the opening state, since `runFight` keeps the newer ones to itself. The positions in the
  // JSX therefore never change between renders, and React leaves alone what `show` has written
  // when the final shout is rendered.
  const [fight] = useState(() => startFight(difficulty, behavior, barSize))
  const [stage, setStage] = useState<FightStage>('hook')
  // A ref, as the clock asks for it at every step and no render depends on it. Pointer and space
  // bar share it, so the latest event decides.
  const isHeld = useRef(false)
  const board = useRef<HTMLDivElement>(null)
  // These two call the newest callbacks without being dependencies of the effect. Were they
  // dependencies, a parent that passes new functions would start the fight over.
  const done = useEffectEvent(onDone)
  const decided = useEffectEvent((outcome: FightOutcome) => onDecided?.(outcome))

  useEffect(
    () =>
      runFight(fight, {
        isHeld: () => isHeld.current,
        // The board isn't there during the `hook` stage, and the first frame of play may come
        // before React has mounted it.
        show: (fight) => board.current && show(board.current, fight),
        onStage: setStage,
        onDecided: decided,
        onDone: done,
      }),
    [fight],
  )
  useEffect(() => {
    const listening = new AbortController()
    // Listening on the window in the capture phase hears a release anywhere on the page, even
    // where an element stops the event. The one signal takes off all the listeners at unmount.
    const before = { capture: true, signal: listening.signal }
    const letGo = () => void (isHeld.current = false)
    const onKey = (event: KeyboardEvent) => {
      if (event.code !== 'Space') return
      // While something else has the keyboard, a space counts as letting go and keeps its usual
      // effect there.
      const isMeant = hasKeyboard(worldOnScreen())
      isHeld.current = isMeant && event.type === 'keydown'
      // Else it would also press the button that has the focus.
      if (isMeant) event.preventDefault()
    }
    addEventListener('keydown', onKey, before)
    addEventListener('keyup', onKey, before)
    addEventListener('pointerup', letGo, before)
    addEventListener('pointercancel', letGo, before)
    // Without `capture`, unlike the others: the blur of an inner element doesn't bubble but would
    // be caught on its way down, and the line would be let go though the window still has the
    // focus.
    addEventListener('blur', letGo, { signal: listening.signal })
    return () => listening.abort()
  }, [])

  return createPortal(
    <div
      className="fight"
      data-play="lake"
      data-legendary={legendary || halloween || undefined}
      data-halloween={halloween || undefined}
      onPointerDown={(event) => {
        // React passes events of a portal on to the component's parents, wherever its elements
        // lie, so a press would also reach their handlers.
        event.stopPropagation()
        isHeld.current = true
      }}
      onWheel={(event) => event.stopPropagation()}
      onContextMenu={(event) => event.preventDefault()}
    >
      {stage === 'hook' ? (
        <Shout className="play-pop" role="alert">
          Fisgou!
        </Shout>
      ) : (
        <div
          ref={board}
          className="fight-board"
          role="dialog"
          aria-label={legendary ? 'Fisgando um peixe lendário' : 'Fisgando o peixe'}
        >
          <div className="fight-cap">
            <FightFish halloween={halloween} />
          </div>
          <div className="fight-track">
            <Bubbles />
            <Riverbed />
            <div
              className="fight-bar"
              style={{ height: px(fight.barHeight), translate: `0 ${px(fight.bar)}` }}
            />
            <div className="fight-fish" style={{ translate: `0 ${px(fight.fish)}` }}>
              <FightFish halloween={halloween} crowned={legendary && !halloween} />
            </div>
          </div>
          <div className="fight-side">
            <div className="fight-meter" role="progressbar" aria-label="Medidor de captura">
              <div />
            </div>
            <Reel />
          </div>
          <p>Segure o clique (ou a barra de espaço) para subir a barra e manter o peixe dentro dela.</p>
          {stage !== 'play' && (
            <Shout className="play-pop" role="alert" tone={stage === 'won' ? 'var(--gold)' : undefined}>
              {stage === 'won' ? 'Pegou!' : 'Escapou...'}
            </Shout>
          )}
        </div>
      )}
    </div>,
    layerRoot(),
  )
}

/**
 * Expects each of these parts to be on the board and throws if one is missing, so a class renamed
 * in the JSX must be renamed here too. The value read out is rounded to tens: a progress of 0.47
 * gives 50.
 */
function show(board: HTMLElement, { bar, fish, isInside, progress, reel }: Fight): void {
  const part = (name: string) => board.querySelector<HTMLElement | SVGElement>(name)!
  part('.fight-bar').style.translate = `0 ${px(bar)}`
  part('.fight-fish').style.translate = `0 ${px(fish)}`
  part('.fight-reel').style.rotate = `${reel}deg`
  board.toggleAttribute('data-inside', isInside)
  const level = part('.fight-meter > div')
  // The percentage is of the filling's own height: at 0.25 it is pushed down by 75%, at 1 it
  // stands in full.
  level.style.translate = `0 ${100 - 100 * progress}%`
  level.style.background = meterColour(progress)
  // In tens, so that nobody is read a hundred numbers.
  part('.fight-meter').setAttribute('aria-valuenow', String(10 * Math.round(10 * progress)))
}

/**
 * Spread by index instead of at random, so each render gives the same bubbles. The one at index 3
 * lies at 8 + 111 % 80 = 39% and takes 5.6s. Its negative delay of -2.7s starts it midway, so they
 * don't all set off together.
 */
const Bubbles = () =>
  Array.from({ length: 9 }, (_, i) => (
    <i
      key={i}
      className="fight-bubble"
      style={{
        left: `${8 + ((37 * i) % 80)}%`,
        width: 3 + 2 * (i % 3),
        animationDuration: `${3.2 + 0.8 * (i % 4)}s`,
        animationDelay: `${-0.9 * i}s`,
      }}
    />
  ))
