import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import {
  fitsPlayerCap,
  gameRounds,
  LAST_STANDING_GAMES,
  PARTY_GAME_INFO,
  PARTY_MAX_ROUNDS,
  PARTY_PLAYER_CAPS,
  type PartyGame,
} from '#shared/party/games.ts'
import type { PartyConfig } from '#shared/party/requests.ts'
import type { PartyView } from '#shared/party/views.ts'
import { configParty } from '../../client.ts'
import { GameIcon } from './game-icon.tsx'
import { roundsText, unitOf } from './rounds-text.ts'

export function GameCard({ v, game, isHost }: { v: PartyView; game: PartyGame; isHost: boolean }) {
  const { config } = v
  const { name, tag } = PARTY_GAME_INFO[game]
  const isChosen = config.games.includes(game)
  const fits = fitsPlayerCap(game, v.players.length)

  function toggle(): void {
    const games = isChosen ? config.games.filter((other) => other !== game) : [...config.games, game]
    if (isHost && games.length) void configParty({ ...config, games })
  }

  return (
    <div className="party-choice">
      <Piece
        className="party-game"
        role="checkbox"
        aria-label={name}
        aria-checked={isChosen}
        aria-disabled={!isHost || undefined}
        tabIndex={isHost ? undefined : -1}
        title={isHost ? (isChosen ? 'Tirar da festa' : 'Pôr na festa') : tag}
        data-full={!fits || undefined}
        onClick={toggle}
      >
        <GameIcon g={game} />
        <b>{name}</b>
        {fits ? (
          <small className="roomy">{tag}</small>
        ) : (
          <small>Até {PARTY_PLAYER_CAPS[game]} jogadores: fica de fora desta festa</small>
        )}
      </Piece>
      <Rounds {...{ config, game, isHost }} />
    </div>
  )
}

function Rounds({ config, game, isHost }: { config: PartyConfig; game: PartyGame; isHost: boolean }) {
  const text = roundsText(config, game)
  const isFixed = LAST_STANDING_GAMES.has(game)
  const step = (by: 1 | -1) => {
    const rounds = gameRounds(config, game) + by
    const title = `${by > 0 ? 'Mais' : 'Menos'} ${unitOf(game)[1]}`
    return (
      <button
        type="button"
        title={title}
        aria-label={title}
        disabled={rounds < 1 || rounds > PARTY_MAX_ROUNDS[game]}
        onClick={() => configParty({ ...config, rounds: { ...config.rounds, [game]: rounds } })}
      >
        <Icon name={by > 0 ? 'plus' : 'minus'} size={14} />
      </button>
    )
  }
  return (
    <span className="party-rounds" title={isFixed ? 'Vai até sobrar um' : text}>
      {isHost && !isFixed && step(-1)}
      <span className="grow">{text}</span>
      {isHost && !isFixed && step(1)}
    </span>
  )
}
