import { HudCard, HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { BOMBER_CURSES, BOMBER_POWERUPS, type BomberPowerup } from '#shared/party/bomber-rules.ts'
import { type BomberPlayer, type BomberView, curseOn } from '#shared/party/views/bomber.ts'
import { partyNow } from '../../client.ts'
import type { HudProps } from '../../core/mode.ts'
import { PartyClock, secondsUntil, usePartyNow } from '../../hud/clock.tsx'
import { BOMBER_POWER_ROWS } from '../../hud/formats.ts'
import { HudBoard, HudRow, HudTop, KeyHint, PartyHud } from '../../hud/pieces.tsx'
import { CLOSING_TEXT, winnerText } from './news.ts'
import { BADGE_ART } from './power-art.ts'
import './bomber-hud.css'

const BEAT_MS = 250
const WALL_WARNING_S = 15

export function BomberHud({ v, me }: HudProps) {
  const { bomber } = v
  if (!bomber) return null
  const { phase, players, wins, pts } = bomber
  const ids = Object.keys(bomber.spawns).sort(
    (a, b) => (wins[b] ?? 0) - (wins[a] ?? 0) || (pts[b] ?? 0) - (pts[a] ?? 0),
  )
  return (
    <PartyHud className={`bomber-hud bo-${phase}`}>
      <HudTop>
        <HudChip>
          Rodada {bomber.round} de {bomber.rounds}
        </HudChip>
        <PartyClock v={v} big={phase === 'ready'} />
        <Message bomber={bomber} me={me} />
      </HudTop>
      <HudSpot at="bottom-left">
        <HudBoard>
          {ids.map((id) => (
            <HudRow key={id} v={v} id={id} me={me} out={!players[id]?.alive}>
              {wins[id] > 0 && <small className="bomber-wins">{wins[id]}x</small>}
              <b>{pts[id] ?? 0}</b>
            </HudRow>
          ))}
        </HudBoard>
      </HudSpot>
      <HudSpot at="bottom-right">{players[me] && <Powers player={players[me]} />}</HudSpot>
    </PartyHud>
  )
}

function messageFor({ phase, winner, sdAt, players }: BomberView, me: string): string {
  if (phase === 'ready') return 'Prepare-se!'
  if (phase === 'over') return winnerText(winner)
  const seconds = secondsUntil(sdAt)
  if (!seconds) return CLOSING_TEXT
  if (players[me] && !players[me].alive) return 'Você explodiu: agora é torcer!'
  return seconds <= WALL_WARNING_S ? `As paredes caem em ${seconds} s` : 'Último de pé ganha!'
}

/** A chip in the top row: sticker letters under it would lie over the board. */
function Message({ bomber, me }: { bomber: BomberView; me: string }) {
  const text = useTimed(() => messageFor(bomber, me), BEAT_MS)
  const isLoud = text === CLOSING_TEXT
  return (
    <HudChip hot={isLoud} className={classes(isLoud && 'is-loud play-pop')} role="status">
      {text}
    </HudChip>
  )
}

function Powers({ player }: { player: BomberPlayer }) {
  usePartyNow(player.curse || player.wpass ? BEAT_MS : null)
  const curse = curseOn(player, partyNow())
  return (
    <HudCard className={classes('bomber-panel', curse && 'is-cursed')}>
      <div className="bomber-badges">
        {BOMBER_POWER_ROWS.map(([key, valueOf]) => {
          const value = valueOf(player)
          if (!value && key !== 'bomb' && key !== 'fire') return null
          return (
            <span key={key} className="bomber-badge play-pop" title={BOMBER_POWERUPS[key].desc}>
              <BomberPowerIcon k={key} />
              {typeof value === 'number' && (
                <b>{key === 'speed' ? `+${value}` : key === 'wpass' ? `${value}s` : value}</b>
              )}
            </span>
          )
        })}
      </div>
      {curse && (
        <span className="bomber-badge bomber-curse" title="Caveira">
          <BomberPowerIcon k="skull" />
          <b>
            {BOMBER_CURSES[curse]} · {secondsUntil(player.cu)}s
          </b>
        </span>
      )}
      <KeyHint cap="Espaço">bomba</KeyHint>
      {(player.glove || player.remote) && (
        <KeyHint cap="E">{player.glove ? 'arremessar' : 'detonar'}</KeyHint>
      )}
    </HudCard>
  )
}

export function BomberPowerIcon({ k }: { k: BomberPowerup }) {
  const { tile, strokes } = BADGE_ART[k]
  return (
    <svg
      width={22}
      height={22}
      viewBox="0 0 128 128"
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
    >
      <rect x={5} y={5} width={118} height={118} rx={27} fill={tile} />
      {strokes
        .filter(({ fine }) => !fine)
        .map(({ d, color, width, opacity }) => (
          <path
            key={d}
            {...{ d, opacity }}
            fill={width ? 'none' : color}
            stroke={color}
            strokeWidth={width ?? 0}
          />
        ))}
    </svg>
  )
}
