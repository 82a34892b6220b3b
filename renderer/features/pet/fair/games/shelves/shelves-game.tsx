import type { PointerEvent } from 'react'
import { classes } from '#core/ui/play/style.ts'
import { findStallType } from '#shared/pet/stalls.ts'
import { fieldSpot, Floaters, MinigameArena, MinigameHud, toField } from '../arena.tsx'
import { CrateIcon } from '../icons.tsx'
import { StallProductIcon } from '../products/product-icon.tsx'
import { STALL_PRODUCTS } from '../products/products.ts'
import { secondsOf } from '../round.ts'
import { type RestockGameProps, useRound } from '../use-round.ts'
import { dragTo, drop, placeIn, pressAt, SHAKE_MS, shelvesRules, timeLeft, toggle } from './rules.ts'
import { ShelvesScene } from './scene.tsx'
import './shelves.css'

const itemUnder = (target: EventTarget): number | null => {
  const item = target instanceof Element && target.closest<HTMLElement>('[data-item]')
  return item ? Number(item.dataset.item) : null
}

/** Each product goes to the place that shows its shadow: dragged, or chosen and then placed. */
export function ShelvesGame(props: RestockGameProps) {
  const { stallType } = props
  const { round, play, isOn } = useRound(shelvesRules, props)
  const { color, accentColor, name } = findStallType(stallType)!
  const products = STALL_PRODUCTS[stallType]
  const { slots, items, drag, selected, shaking, placed } = round
  const fieldOf = ({ currentTarget, clientX, clientY }: PointerEvent) =>
    toField(currentTarget, clientX, clientY)

  function onPress(event: PointerEvent<HTMLDivElement>): void {
    const item = itemUnder(event.target)
    if (isOn && item !== null) event.currentTarget.setPointerCapture?.(event.pointerId)
    play((round) => pressAt(round, fieldOf(event), item))
  }

  return (
    <MinigameArena
      className="shelves-game"
      onPointerDown={onPress}
      onPointerMove={(event) => drag && play((round) => dragTo(round, fieldOf(event)))}
      onPointerUp={() => play(drop)}
      onPointerCancel={() => play(drop)}
      hud={
        <MinigameHud
          secondsLeft={secondsOf(timeLeft(round))}
          score={shelvesRules.score(round)}
          label="Guardados"
          value={`${placed}/${slots.length}`}
          icon={<CrateIcon size={17} />}
        />
      }
    >
      <ShelvesScene {...{ color, accentColor, name }} />
      {slots.map(({ x, y, product, item }, slot) => {
        const [id, productName] = products[product]
        const isFree = item === null
        return (
          <button
            key={slot}
            type="button"
            className={classes(
              'fair-sprite shelves-slot',
              isFree && 'is-free',
              isFree && selected !== null && 'is-ready',
              shaking?.slot === slot && round.clock - shaking.at < SHAKE_MS && 'is-wrong',
            )}
            style={fieldSpot(x, y, 66)}
            aria-label={isFree ? `Vaga: ${productName}` : `${productName} no lugar`}
            tabIndex={selected !== null && isFree ? 0 : -1}
            // Presses by pointer are the arena's.
            onClick={({ detail }) =>
              detail === 0 && selected !== null && play((round) => placeIn(round, selected, slot))
            }
          >
            <StallProductIcon id={id} size={66} />
          </button>
        )
      })}
      {items.map(({ id, product, slot, x, y }) => {
        if (slot !== null) return null
        const [productId, productName] = products[product]
        const dragged = drag?.item === id && drag.moved
        return (
          <button
            key={id}
            type="button"
            data-item={id}
            className={classes('fair-sprite shelves-item', dragged && 'is-dragged')}
            style={dragged ? fieldSpot(drag.at.x, drag.at.y, 52) : fieldSpot(x, y, 52)}
            title={productName}
            aria-label={productName}
            aria-pressed={selected === id}
            onClick={({ detail }) => detail === 0 && play((round) => toggle(round, id))}
          >
            <StallProductIcon id={productId} size={52} />
          </button>
        )
      })}
      <Floaters items={round.floaters} />
    </MinigameArena>
  )
}
