/*
 * Shows the pantry and passes taps to the pest rules. One handler on the arena turns a pointer
 * position into field coordinates and gives it to swat, which finds the roach that was hit. The
 * plates, splats, roaches and floaters are then drawn from the round, in that order, so roaches
 * run over both the goods and the stains.
 */
import { classes } from '#core/ui/play/style.ts'
import { findStallType } from '#shared/pet/stalls.ts'
import { fieldSpot, Floaters, MinigameArena, MinigameHud, toField } from '../arena.tsx'
import { CrateIcon } from '../icons.tsx'
import { StallProductIcon } from '../products/product-icon.tsx'
import { STALL_PRODUCTS } from '../products/products.ts'
import { secondsOf } from '../round.ts'
import { type RestockGameProps, useRound } from '../use-round.ts'
import { RoachArt, SplatArt } from './roach.tsx'
import { BITES_PER_PRODUCT, FLASH_MS, pestsRules, pestsSettings, PLATE_POINTS, swat } from './rules.ts'
import { PantryScene } from './scene.tsx'
import './pests.css'

/** Roaches run for the goods, and are tapped before they get away. */
export function PestsGame(props: RestockGameProps) {
  const { stallType, level } = props
  const { round, play } = useRound(pestsRules, props)
  const { duration, total } = pestsSettings(level)
  // The roaches have no handlers of their own. A tap slightly beside a small, fast one can still
  // count, since the rules judge by distance and not by what lies under the pointer.
  return (
    <MinigameArena
      className="pests-game"
      onPointerDown={({ currentTarget, clientX, clientY }) =>
        play((round) => swat(round, toField(currentTarget, clientX, clientY)))
      }
      hud={
        <MinigameHud
          secondsLeft={secondsOf(duration - round.t)}
          score={pestsRules.score(round)}
          label="Esmagadas"
          value={`${round.kills}/${total}`}
          icon={<CrateIcon size={17} />}
        />
      }
    >
      <PantryScene color={findStallType(stallType)!.color} />
      {STALL_PRODUCTS[stallType].map(([id], product) => {
        // Counts the bites still left, not those taken: 1 marks the product as hurt, 0 removes its
        // picture, and as many pips are lit as remain.
        const bites = round.bites[product]
        // Plates and bites share the product's index, so PLATE_POINTS needs an entry for every
        // product of the stall.
        const { x, y } = PLATE_POINTS[product]
        return (
          <div
            key={id}
            className={classes('fair-sprite pests-product', bites === 1 && 'is-hurt', !bites && 'is-gone')}
            style={fieldSpot(x, y, 78)}
          >
            {bites > 0 && <StallProductIcon id={id} size={78} />}
            <span className="pests-pips">
              {Array.from({ length: BITES_PER_PRODUCT }, (_, pip) => (
                <i key={pip} data-lit={pip < bites || undefined} />
              ))}
            </span>
          </div>
        )
      })}
      {round.splats.map(({ id, x, y, angle }) => (
        <div
          key={id}
          className="fair-sprite pests-splat"
          style={fieldSpot(x, y, 62, { rotate: `${Math.round(angle)}deg` })}
        >
          <SplatArt />
        </div>
      ))}
      {round.roaches.map(({ id, x, y, angle, tough, state, hitAt }) => (
        <div
          key={id}
          className={classes(
            'fair-sprite pests-roach',
            state === 'eat' && 'is-eating',
            hitAt !== null && round.clock - hitAt < FLASH_MS && 'is-hit',
          )}
          style={fieldSpot(x, y, tough ? 78 : 60, { rotate: `${angle.toFixed(1)}deg` })}
        >
          <RoachArt tough={tough} />
        </div>
      ))}
      <Floaters items={round.floaters} />
    </MinigameArena>
  )
}
