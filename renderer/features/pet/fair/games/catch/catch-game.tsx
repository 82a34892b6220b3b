/*
 * Shows a catch round and turns keys and pointer into changes of it. `useRound` supplies the round
 * and `play`, through which every input reaches the functions of the rules. Each render then reads
 * positions, items and score straight from the round, so the component keeps no copy of them.
 */
import { type PointerEvent, useEffect, useEffectEvent, useRef } from 'react'
import { hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { findStallType } from '#shared/pet/stalls.ts'
import { fieldSpot, Floaters, MinigameArena, MinigameHud, toField } from '../arena.tsx'
import { CustomerFigure } from '../customers.tsx'
import { CrateIcon } from '../icons.tsx'
import { StallProductIcon } from '../products/product-icon.tsx'
import { JUNK_ITEMS, STALL_PRODUCTS } from '../products/products.ts'
import { secondsOf } from '../round.ts'
import { type RestockGameProps, useRound } from '../use-round.ts'
import { aimAt, BASKET_Y, CATCH_MS, catchRules, catchSettings, hold, wagonX } from './rules.ts'
import { BasketArt, RoadScene, WagonArt } from './scene.tsx'
import './catch.css'

/**
 * Letters stand in both cases, because Shift or Caps Lock changes `event.key`. A key not listed is
 * left alone.
 */
const HOLDS: Partial<Record<string, 'left' | 'right'>> = {
  ArrowLeft: 'left',
  a: 'left',
  A: 'left',
  ArrowRight: 'right',
  d: 'right',
  D: 'right',
}
/**
 * An index into the customer looks, counted from zero, so the fourth of them drives.
 */
const DRIVER = 3

/** A wagon drops goods and junk; the basket below takes the goods. */
export function CatchGame(props: RestockGameProps) {
  const { stallType, level } = props
  const { round, play } = useRound(catchRules, props)
  const { color, accentColor } = findStallType(stallType)!
  // The rules drop items from `wagonX` with this same `sway`. Another value here would draw the
  // wagon away from its goods.
  const { duration, goal, sway } = catchSettings(level)
  // `last` marks the basket for CATCH_MS by the round's clock: something taken at 5000 shows until
  // 5260.
  const { t, last } = round
  const arena = useRef<HTMLDivElement>(null)

  const onKey = useEffectEvent((event: KeyboardEvent) => {
    const side = HOLDS[event.key]
    const isDown = event.type === 'keydown'
    if (!side) return
    // In the search over the game they are letters. A key is let go whatever else is down, or the basket would run on.
    if (isDown && (event.ctrlKey || event.metaKey || event.altKey || !hasKeyboard(arena.current))) return
    event.preventDefault()
    // Sets one side and leaves the other, so both can be held at once. Repeated keydowns just set
    // it again.
    play((round) => hold(round, { [side]: isDown }))
  })
  // A window that loses focus gets no keyup, so both sides are released here.
  const letGo = useEffectEvent(() => play((round) => hold(round, { left: false, right: false })))
  useEffect(() => {
    // One signal removes all three listeners on unmount. They are added once, and the effect
    // events still see the latest `play`.
    const ended = new AbortController()
    const { signal } = ended
    addEventListener('keydown', (event) => onKey(event), { signal })
    addEventListener('keyup', (event) => onKey(event), { signal })
    addEventListener('blur', () => letGo(), { signal })
    return () => ended.abort()
  }, [])

  // Moving steers without a button pressed. `currentTarget` is the arena, whichever sprite lies
  // under the pointer.
  const aim = ({ currentTarget, clientX, clientY }: PointerEvent) =>
    play((round) => aimAt(round, toField(currentTarget, clientX, clientY).x))

  // The wagon follows a sine, so the cosine used for `data-back` is negative while it runs to the
  // left.
  return (
    <MinigameArena
      ref={arena}
      className="catch-game"
      onPointerDown={aim}
      onPointerMove={aim}
      hud={
        <MinigameHud
          secondsLeft={secondsOf(duration - t)}
          score={catchRules.score(round)}
          label="Pegos"
          value={`${round.points}/${goal}`}
          icon={<CrateIcon size={17} />}
        />
      }
    >
      <RoadScene {...{ color, accentColor }} />
      <div
        className="fair-sprite catch-wagon"
        data-back={Math.cos(t / sway) < 0 || undefined}
        style={fieldSpot(wagonX(t, sway), 126, 200)}
      >
        <WagonArt color={color} />
        <div className="fair-art catch-driver">
          <CustomerFigure look={DRIVER} mood="happy" calm />
        </div>
      </div>
      {round.items.map(({ id, x, y, turn, kind, icon }) => (
        <div
          key={id}
          className="fair-sprite catch-item"
          data-kind={kind}
          style={fieldSpot(x, y, kind === 'gold' ? 62 : 54, { rotate: `${turn.toFixed(1)}deg` })}
        >
          <StallProductIcon
            id={kind === 'junk' ? JUNK_ITEMS[icon] : STALL_PRODUCTS[stallType][icon][0]}
            size={60}
          />
        </div>
      ))}
      <div
        className="fair-sprite catch-basket"
        data-took={last && round.clock - last.at < CATCH_MS ? last.kind : undefined}
        style={fieldSpot(round.x, BASKET_Y, 150)}
      >
        <BasketArt />
      </div>
      <Floaters items={round.floaters} />
    </MinigameArena>
  )
}
