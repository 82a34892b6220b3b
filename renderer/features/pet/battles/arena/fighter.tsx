/*
 * Draws one fighter with its glow, its figure and the texts that float up from it. The figure is
 * chosen by role and by whether the side is a boss, and sits behind a memo, because pulses and
 * floaters change far more often than it does. Effects bypass React's rendering: a layout effect
 * writes `data-fx` straight to the element, and the style sheet takes it from there.
 */
import { memo, useLayoutEffect, useRef } from 'react'
import { CreatureArt } from '#art/creature/creature-art.tsx'
import { PetBackFigure } from '#art/pet/back-figure.tsx'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { Floater } from '#core/ui/play/voices.tsx'
import type { BattleSide } from '#shared/battle/records.ts'
import { formIndexAt } from '#shared/pet/species.ts'
import { StatusIcon, TrendArrow } from './icons.tsx'
import { battleAppearance, type BattleFloater, type FighterPulse } from './looks.ts'
import './arena.css'

/**
 * Shared by the front and back views, so both show the same pet. A side without a stage gets the
 * form for its species and level; a stage of 0 is kept.
 */
const petProps = (side: BattleSide) => ({
  appearance: battleAppearance(side),
  stage: side.stage ?? formIndexAt(side.species, side.level),
  accessories: side.accessories,
})

interface BattlePetProps {
  side: BattleSide
  size?: number
  calm?: boolean
}

/** One's own pet, which faces the other. */
export const BattleBackPet = ({ side, size = 220, calm }: BattlePetProps) => (
  <div className="ba-backpet">
    <PetBackFigure {...petProps(side)} size={size} calm={calm} />
  </div>
)

/**
 * For a side that is neither one's own nor a boss.
 */
export const BattleFrontPet = ({
  side,
  size = 160,
  calm,
  mood = 'idle',
}: BattlePetProps & { mood?: string }) => (
  <PetFigure {...petProps(side)} size={size} calm={calm} mood={mood} flip />
)

/**
 * The memo compares these one by one, and `side` by identity: a new object draws the figure again
 * even with equal contents. `lowHp` is a flag and not the points, so it changes only when the
 * state does.
 */
interface FigureProps {
  role: 'me' | 'foe'
  side: BattleSide
  calm?: boolean
  lowHp?: boolean
}

/** Remembered, so that a floater or a pulse doesn't draw it again. */
const Figure = memo(function Figure({ role, side, calm, lowHp }: FigureProps) {
  // Asked first, so one's own side is always the back view. That view takes no mood, and `lowHp`
  // has no effect on it.
  if (role === 'me') return <BattleBackPet side={side} calm={calm} />
  if (side.boss) return <CreatureArt {...side.boss} calm={calm} mood={lowHp ? 'hurt' : 'idle'} />
  return <BattleFrontPet side={side} calm={calm} mood={lowHp ? 'sad' : 'idle'} />
})

/**
 * Ids 0, 3 and 6 share row 0. Calm mode keeps only the highest id of each row, so of 0 to 3 it
 * drops 0.
 */
const rowOf = (floater: number) => floater % 3

interface BattleFighterProps extends FigureProps {
  /**
   * A new count restarts the effect even if the kind is the same; a new colour alone doesn't.
   */
  fx: FighterPulse
  down?: boolean
  /**
   * Ids must be unique and grow with time: they are the keys, and the higher one counts as newer.
   */
  floaters: readonly BattleFloater[]
}

export function BattleFighter({ role, side, fx, down, floaters, calm, lowHp }: BattleFighterProps) {
  const fighter = useRef<HTMLDivElement>(null)
  // Runs before the page is painted, so the moment without an effect is never seen.
  useLayoutEffect(() => {
    const { current } = fighter
    // A null kind starts nothing and leaves the last attribute where it is.
    if (!current || !fx.kind) return
    delete current.dataset.fx
    // Asked for its size, the page forgets the old effect, so that the same kind starts again.
    current.getBoundingClientRect()
    current.dataset.fx = fx.kind
  }, [fx.count, fx.kind])

  // In calm mode none rises out of the way of the next one in its row.
  const shown = calm
    ? floaters.filter(({ id }) => !floaters.some((next) => next.id > id && rowOf(next.id) === rowOf(id)))
    : floaters
  return (
    <div
      ref={fighter}
      className="battle-fighter"
      data-role={role}
      data-boss={side.boss ? '' : undefined}
      data-down={down || undefined}
      style={cssVars({ fx: fx.color })}
    >
      <div className="battle-fighter-glow" />
      <div className="battle-fighter-figure">
        <Figure role={role} side={side} calm={calm} lowHp={lowHp} />
      </div>
      {shown.map(({ id, text, tone, glyph }) => (
        <Floater key={id} data-tone={tone} style={cssVars({ row: rowOf(id) })}>
          {glyph && <StatusIcon id={glyph} size={15} />}
          {tone === 'up' && <TrendArrow up />}
          {tone === 'down' && <TrendArrow up={false} />}
          {text}
        </Floater>
      ))}
    </div>
  )
}
