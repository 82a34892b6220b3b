import type { KeyboardEvent, PointerEvent, ReactNode } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { plural } from '#core/text/amounts.ts'
import { classes } from '#core/ui/play/style.ts'
import type { CasinoGame } from '#shared/casino/games.ts'
import { LobbyPlayersIcon } from './lobby-icons.tsx'
import './casino-game-card.css'

export const playersText = (count: number): string => plural(count, 'jogador', 'jogadores')

/** Tells the card's styles where the mouse is. A finger would leave it tilted. */
export function trackCardPointer(event: PointerEvent<HTMLElement>): void {
  if (event.pointerType !== 'mouse') return
  const { left, top, width, height } = event.currentTarget.getBoundingClientRect()
  const x = (event.clientX - left) / width
  const y = (event.clientY - top) / height
  const { style } = event.currentTarget
  style.setProperty('--mx', x.toFixed(3))
  style.setProperty('--my', y.toFixed(3))
  style.setProperty('--px', ((x - 0.5) * 2).toFixed(3))
  style.setProperty('--py', ((y - 0.5) * 2).toFixed(3))
}

export function resetCardPointer({ currentTarget: { style } }: PointerEvent<HTMLElement>): void {
  style.setProperty('--px', '0')
  style.setProperty('--py', '0')
}

interface CasinoGameCardProps {
  /** None: the cashier. */
  game?: CasinoGame
  theme: string
  ariaLabel: string
  online?: number
  desc: string
  art: ReactNode
  logo: ReactNode
  onSelect?: (game: CasinoGame) => void
  onOpen?: () => void
  cta?: string
  comingSoon?: boolean
}

export function CasinoGameCard(props: CasinoGameCardProps) {
  const { game, theme, ariaLabel, online = 0, desc, art, logo, cta = 'Jogar', comingSoon = false } = props
  const isActive = !comingSoon && Boolean(game || props.onOpen)
  function open(): void {
    if (props.onOpen) props.onOpen()
    else if (game) props.onSelect?.(game)
  }
  function onKeyDown(event: KeyboardEvent): void {
    if (event.key !== 'Enter' && event.key !== ' ') return
    event.preventDefault()
    if (!event.repeat) open()
  }
  return (
    <div
      className={classes('casino-card play-lifts', theme, comingSoon && 'is-coming-soon')}
      data-game={game}
      role={comingSoon ? 'group' : 'button'}
      aria-label={ariaLabel}
      aria-disabled={!isActive || undefined}
      tabIndex={isActive ? 0 : undefined}
      onClick={isActive ? open : undefined}
      onKeyDown={isActive ? onKeyDown : undefined}
      onPointerMove={trackCardPointer}
      onPointerLeave={resetCardPointer}
    >
      <div className="casino-card-bulbs" aria-hidden="true" />
      <div className="casino-card-picture">{art}</div>
      <div className="casino-card-logo" aria-hidden="true">
        {logo}
      </div>
      <p className="casino-card-desc">{desc}</p>
      <div className="casino-card-foot">
        {comingSoon ? (
          'Em breve'
        ) : (
          <>
            <span className="casino-card-players">
              {game ? (
                <>
                  <LobbyPlayersIcon /> {playersText(online)}
                </>
              ) : (
                'Troca 1:1'
              )}
            </span>
            <span className="casino-card-online">
              <i /> Online
            </span>
            <b className="casino-card-cta">
              {cta} <Icon name="chevronRight" size={14} strokeWidth={3} />
            </b>
          </>
        )}
      </div>
    </div>
  )
}
