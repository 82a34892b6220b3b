import { memo, useEffect, useRef, useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { KeyCap, Piece } from '#core/ui/play/pieces.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { findWordPower, type WordPower } from '#shared/call-games/word.ts'
import { skylineRandom } from '../../kit/skyline-random.ts'
import type { PowerEffect } from '../client.ts'
import { POWER_ICONS } from '../power-icons.ts'
import './powers.css'

interface PowersBarProps {
  powers: readonly WordPower[]
  onUse: (power: WordPower) => unknown
}

export function PowersBar({ powers, onUse }: PowersBarProps) {
  const known = powers.flatMap((id) => findWordPower(id) ?? [])
  return (
    <div className="powers-bar">
      <PanelTitle icon="sparkle">Poderes</PanelTitle>
      {!known.length && <p className="muted small">Acerte letras no lugar para ganhar</p>}
      {known.map(({ id, name, desc }, at) => (
        <Piece
          key={at}
          tabIndex={-1}
          quick={false}
          className="play-pop"
          title={desc}
          onClick={() => onUse(id)}
        >
          <Icon name={POWER_ICONS[id]} size={18} />
          <b>{name}</b>
          {at === 0 && <KeyCap>Espaço</KeyCap>}
        </Piece>
      ))}
    </div>
  )
}

export function PowerGainPopup({ power }: { power: WordPower }) {
  const name = findWordPower(power)?.name
  return (
    <div className="power-gain play-pop" role="status">
      <span className="power-burst">
        <Icon name={name ? POWER_ICONS[power] : 'sparkle'} size={24} />
      </span>
      <b>
        +1 poder<small>{name}</small>
      </b>
      <p>
        <KeyCap>Espaço</KeyCap> para usar
      </p>
    </div>
  )
}

/** The powers that lay something over the play; fog, quake and somersault are styles of the play itself. */
export const PowerEffects = memo(function PowerEffects({ effects }: { effects: readonly PowerEffect[] }) {
  return effects.map((effect) => {
    if (effect.k === 'ink') return <InkSplats key={effect.id} effect={effect} />
    if (effect.k === 'dark') return <Darkness key={effect.k} />
    if (effect.k !== 'freeze') return null
    return (
      <div key={effect.k} className="power-layer power-frost">
        <p className="hud-chip play-pop">
          <Icon name="lock" />
          Teclado congelado!
        </p>
      </div>
    )
  })
})

const INK_COLOURS = ['#e11d48', '#7c3aed', '#0ea5e9', '#16a34a', '#f59e0b', '#111827']
const SPLATS = 7
const SPLAT_STEP_MS = 60
const BLOB =
  'M50 14c7-12 17-8 15 4-1 8 6 9 13 5 11-5 17 6 7 13-7 5-6 11 2 15 11 6 6 18-6 15-8-2-12 3-10 11 3 13-10 17-15 5-3-7-9-7-13 0-6 11-19 6-15-6 2-8-2-12-10-11C5 67 2 54 14 51c8-2 9-8 4-14C10 27 20 18 30 25c8 5 15-2 20-11z'

function InkSplats({ effect: { id, until } }: { effect: PowerEffect }) {
  const [lifeMs] = useState(() => Math.max(0, until - wallTime()))
  const draw = skylineRandom(id * 9301 + 49297)
  return (
    <div className="power-layer power-ink" style={cssVars({ life: `${lifeMs}ms` })}>
      {Array.from({ length: SPLATS }, (_, at) => (
        <svg
          key={at}
          viewBox="0 0 100 100"
          fill={INK_COLOURS[(at + id) % INK_COLOURS.length]}
          // The order of the draws is the picture.
          style={{
            left: `${4 + 80 * draw()}%`,
            top: `${6 + 70 * draw()}%`,
            width: 90 + 120 * draw(),
            rotate: `${360 * draw()}deg`,
            animationDelay: `${at * SPLAT_STEP_MS}ms`,
          }}
        >
          <path d={BLOB} />
          <circle cx="92" cy="86" r="6" />
          <circle cx="9" cy="14" r="4" />
        </svg>
      ))}
    </div>
  )
}

function Darkness() {
  const layer = useRef<HTMLDivElement>(null)
  useEffect(() => {
    const dark = layer.current!
    function follow({ clientX, clientY }: PointerEvent): void {
      const { left, top } = dark.getBoundingClientRect()
      dark.style.setProperty('--torch-x', `${clientX - left}px`)
      dark.style.setProperty('--torch-y', `${clientY - top}px`)
    }
    window.addEventListener('pointermove', follow)
    return () => window.removeEventListener('pointermove', follow)
  }, [])
  return <div ref={layer} className="power-layer power-dark" />
}
