/*
 * Shows one horse as a list item: its portrait, its chance of winning, two buttons that bet on it
 * and one that picks it for an exacta. It keeps no state of its own. Stakes arrive through the
 * draft and clicks leave through the callbacks, so a new stake or pick shows up once the parent
 * renders again.
 */
import type { MouseEvent } from 'react'
import { formatAmount } from '#core/text/amounts.ts'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { HORSE_BET_KINDS, HORSES, type Runner } from '#shared/casino/horses.ts'
import type { Draft } from '../rounds/use-table-bets.ts'
import { formatOdds } from '../widgets/formats.ts'
import { HorsePortrait } from './horse-figure.tsx'

interface RunnerCardProps {
  runner: Runner
  isFavourite: boolean
  hasWon: boolean
  /** How many others bet on it. */
  others: number
  /** Of the exacta that is being put together. */
  pick: '1º' | '2º' | null
  draft: Draft
  disabled: boolean
  onPick: () => void
  onAdd: (spot: string) => void
  onRemove: (spot: string) => void
}

export function RunnerCard(props: RunnerCardProps) {
  const { runner, isFavourite, hasWon, others, pick, draft, disabled, onPick, onAdd, onRemove } = props
  const { lane, horse, win, odds } = runner
  const look = HORSES[horse]
  // Rounded once and used for the text, the meter's value and its bar, so the three agree: 0.237
  // gives 24 and a bar at 0.24.
  const chance = Math.round(win * 100)
  return (
    <li className={classes('runner-card', isFavourite && 'favourite', hasWon && 'won')}>
      <HorsePortrait look={look} num={lane + 1} />
      <b className="cut" title={look.name}>
        {lane + 1}. {look.name}
      </b>
      <span
        className="meter"
        data-thin
        role="meter"
        aria-label="Chance de vencer"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={chance}
        style={cssVars({ at: chance / 100, tone: look.silk })}
      />
      <small>
        {chance}% de vencer
        {isFavourite && ' · favorito'}
        {others > 0 && ` · ${others} apostando`}
      </small>
      <div className="runner-odds">
        {(['vencedor', 'place'] as const).map((kind) => {
          // The key into the draft and the name handed to the callbacks. It holds the lane counted
          // from 0, so the horse shown as number 3 has `place:2`.
          const spot = `${kind}:${lane}`
          const remove = (event: MouseEvent) => {
            // Comes before the check, so the browser's menu stays away even when nothing may be
            // removed.
            event.preventDefault()
            if (!disabled) onRemove(spot)
          }
          return (
            <button
              key={kind}
              type="button"
              className="play-piece"
              disabled={disabled}
              onClick={() => onAdd(spot)}
              onContextMenu={remove}
            >
              <small>{HORSE_BET_KINDS[kind]}</small>
              <b>{formatOdds(odds[kind])}</b>
              {draft[spot] > 0 && <span className="runner-stake">{formatAmount(draft[spot])}</span>}
            </button>
          )
        })}
      </div>
      <button
        type="button"
        className="btn sm secondary"
        title="Montar uma exata: escolha o 1º e depois o 2º"
        aria-pressed={pick !== null}
        disabled={disabled}
        onClick={onPick}
      >
        {pick ?? 'Exata'}
      </button>
    </li>
  )
}
