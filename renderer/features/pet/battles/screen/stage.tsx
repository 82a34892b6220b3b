/*
 * Draws the battle from two sources: `view` tells the reader's side, the mode, the phase and the
 * turn, while `played` gives the fighters, points and effects as far as the events have been
 * shown. Both fighters and both HUD panels are placed by role, the reader as 'me' and the other
 * side as 'foe'. Shakes bypass rendering and animate the element around the arena, so the HUD, the
 * banner and the children stay still.
 */
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { HudSpot, Hud } from '#core/ui/play/hud.tsx'
import { Stage } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { Shout } from '#core/ui/play/voices.tsx'
import type { BattleView, SideIndex } from '#shared/battle/records.ts'
import { caveBossOf } from '#shared/world/cave/bosses.ts'
import { BattleHud } from '../arena/battle-hud.tsx'
import { CaveArena } from '../arena/cave.tsx'
import { BattleField } from '../arena/field.tsx'
import { BattleFighter } from '../arena/fighter.tsx'
import { screenTypeColor } from '../arena/looks.ts'
import { StadiumArena } from '../arena/stadium.tsx'
import { isDown, type Playback, tintOf } from './playback.ts'
import './stage.css'

/**
 * A share of the maximum: with a maxHp of 100 the foe looks hurt below 25.
 */
const HURT_BELOW = 0.25

interface BattleStageProps {
  view: BattleView
  played: Playback
  isBusy: boolean
  calm: boolean
  /** Lies over the fight. */
  children: ReactNode
}

export function BattleStage({ view, played, isBusy, calm, children }: BattleStageProps) {
  const { you, mode, phase, turn } = view
  // Sides and points are taken from here and not from `view`, which may already hold the result of
  // events that are still to be shown.
  const { sides, hp, mp, fx, floaters, flash, banner } = played
  const foe: SideIndex = you ? 0 : 1
  const shaken = useShake(played.shake, calm)
  // Only the foe is ever marked as low. The maximum counts as at least 1, so with a maxHp of 0 the
  // limit is 0.25 and an hp of 0 still falls below it.
  const fighter = (role: 'me' | 'foe', side: SideIndex) => (
    <BattleFighter
      role={role}
      side={sides[side]}
      fx={fx[side]}
      floaters={floaters.filter((floater) => floater.side === side)}
      down={isDown(played, view, side)}
      lowHp={role === 'foe' && hp[side] < HURT_BELOW * Math.max(1, sides[side].maxHp)}
      calm={calm}
    />
  )
  // While `isBusy` neither side is marked, even though `view` already names whose turn it is.
  const isActing = (side: SideIndex) => phase === 'fighting' && !isBusy && turn === side
  return (
    <Stage className="battle-stage">
      <div ref={shaken} className="battle-shaken">
        <BattleField tint={tintOf(played, sides[you])}>
          {mode === 'cave' || mode === 'boss' ? <CaveArena glow={glowOf(view, foe)} /> : <StadiumArena />}
          <div className="battle-tint" />
          {flash && <div key={flash.count} className="battle-flash" style={cssVars({ tone: flash.color })} />}
          {fighter('foe', foe)}
          {fighter('me', you)}
        </BattleField>
      </div>
      <Hud>
        <HudSpot at="top-left">
          <BattleHud
            role="foe"
            side={sides[foe]}
            hp={hp[foe]}
            active={isActing(foe)}
            down={isDown(played, view, foe)}
          />
        </HudSpot>
        <HudSpot at="bottom-right">
          <BattleHud
            role="me"
            side={sides[you]}
            hp={hp[you]}
            mp={mp}
            maxMp={sides[you].maxMp}
            active={isActing(you)}
            down={isDown(played, view, you)}
          />
        </HudSpot>
      </Hud>
      {banner && (
        <Shout key={banner.until} className="battle-banner">
          {banner.text}
        </Shout>
      )}
      {children}
    </Stage>
  )
}

/**
 * A boss brings its own glow; any other foe lends the colour of its first type that isn't empty.
 */
function glowOf({ sides }: BattleView, foe: SideIndex): string {
  const { boss, types } = sides[foe]
  return boss ? caveBossOf(boss.id).glow : screenTypeColor(types.find(Boolean))
}

/** It moves the arena without drawing it anew. */
function useShake({ count, strong }: Playback['shake'], calm: boolean) {
  const shaken = useRef<HTMLDivElement>(null)
  // `count` grows with each shake, so two equal blows in a row still run this again. At 0 nothing
  // has shaken yet.
  useLayoutEffect(() => {
    if (!count || calm) return
    // Reach in pixels and length in milliseconds. A strong shake first goes to translate(-12px,
    // 4.8px), then swings less each time and ends at 0, where the arena rests.
    const [px, duration] = strong ? [12, 420] : [5, 260]
    const steps = [0, -1, 0.9, -0.7, 0.4, -0.2, 0]
    shaken.current?.animate(
      steps.map((step) => ({ transform: `translate(${step * px}px, ${step * px * -0.4}px)` })),
      duration,
    )
  }, [count, strong, calm])
  return shaken
}
