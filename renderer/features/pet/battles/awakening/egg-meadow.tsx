/*
 * Shows a meadow with up to three eggs as buttons, between the scenery behind them and the light
 * over them. It keeps no choice itself: the parent says which egg is picked and whether picking is
 * allowed, and hears of clicks and hovers through callbacks. The view's state only becomes a class
 * name, so the camera's way is left to the stylesheet.
 */
import { EggArt } from '#art/egg.tsx'
import { At, each, Shape } from '#art/kit/index.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { classes, cssVars } from '#core/ui/play/style.ts'
import type { Egg } from '#shared/pet/egg.ts'
import { useCalmMode } from '../../state/store.ts'
import { Resting } from '../../widgets/resting.tsx'
import { MeadowDistance, MeadowGround, MeadowLight } from './meadow-view.tsx'
import './egg-meadow.css'

export interface MeadowEgg {
  id: string
  egg: Egg
  /** Only the user's own pet has one. */
  name?: string
}

interface EggMeadowProps {
  /** At most three. */
  eggs: readonly MeadowEgg[]
  /** The scene's unit, in pixels. */
  u: number
  /** The view looks up at the sky, comes down, and rests on the grass. */
  state: 'pre' | 'descend' | 'done'
  /**
   * While false, the buttons are disabled, but the picked egg keeps its look.
   */
  interactive: boolean
  /**
   * An egg's id; without one, no egg steps back.
   */
  selected?: string | null
  onPick: (id: string) => void
  onHover: () => void
}

/**
 * A share of the unit: in a window of 1280 by 720 the unit is 1152 and an egg 173 pixels.
 */
const EGG_SIZE = 0.15
/** The field of flowers leaves them free. */
const EGG_PLACES = ['24%', '50%', '76%']

/** A sunny meadow, in which one picks an egg. */
export function EggMeadow({ eggs, u, state, ...row }: EggMeadowProps) {
  const calm = useCalmMode()
  // The order is the depth: sky and hills, ground with flowers, eggs, light. Eggs beyond the last
  // place are left out, since they would have nowhere to stand.
  return (
    <Resting when={calm}>
      <div className={classes('egg-meadow', state, calm && 'calm')}>
        <MeadowDistance />
        <MeadowGround />
        <div className="meadow-layer meadow-eggs">
          {eggs.slice(0, EGG_PLACES.length).map((egg, at) => (
            <EggButton key={egg.id} {...row} {...egg} at={at} size={Math.round(EGG_SIZE * u)} />
          ))}
        </div>
        <MeadowLight />
      </div>
    </Resting>
  )
}

interface EggButtonProps
  extends MeadowEgg, Pick<EggMeadowProps, 'interactive' | 'selected' | 'onPick' | 'onHover'> {
  /**
   * Its index in EGG_PLACES, also handed to the stylesheet as a variable.
   */
  at: number
  size: number
}

function EggButton({ id, egg, name, at, size, interactive, selected, onPick, onHover }: EggButtonProps) {
  // The others are dimmed only if some egg is picked, so with none picked all look alike. A click
  // always reports the id; the parent decides whether that picks the egg or lets go of it.
  const picked = selected === id
  return (
    <button
      type="button"
      className={classes('meadow-egg', picked && 'picked', selected && !picked && 'dim', name && 'mine')}
      style={{ ...cssVars({ i: at }), left: EGG_PLACES[at], width: 1.6 * size }}
      aria-label={name ? `Ovo de ${name}: recomeçar juntos` : 'Ovo desconhecido'}
      aria-pressed={picked}
      disabled={!interactive}
      onClick={() => onPick(id)}
      onPointerEnter={onHover}
    >
      <span className="meadow-egg-glow" />
      <span className="meadow-egg-shadow" />
      <EggArt egg={egg} taps={0} required={25} size={size} />
      <Tufts />
      {name && (
        <Chip className="meadow-egg-name">
          <Icon name="heart" size={12} />
          {name}
        </Chip>
      )}
    </button>
  )
}

/**
 * Place and scale of each tuft. The tallest blade is 56 high, so at 0.55 it reaches 30.8 and just
 * fits under the top edge at 32.
 */
const TUFTS = [
  [-44, 0.55],
  [-6, 0.34],
  [46, 0.5],
]

/** The grass that the egg lies in. */
const Tufts = () => (
  <svg className="meadow-egg-grass" viewBox="-60 -32 120 34" aria-hidden>
    {each(TUFTS, ([x, scale]) => (
      <At x={x} scale={scale}>
        <Shape d="M-26 2Q-24-22-34-42Q-12-24-10 2Q-18 8-26 2Z" fill="#3f8f45" />
        <Shape d="M8 2Q14-24 34-38Q26-16 24 2Q16 8 8 2Z" fill="#4c9f4e" />
        <Shape d="M-14 2Q-10-32 2-56Q12-28 14 2Q0 12-14 2Z" fill="#58ad55" />
      </At>
    ))}
  </svg>
)
