import { gameRounds, LAST_STANDING_GAMES, PARTY_GAME_INFO, type PartyGame } from '#shared/party/games.ts'
import type { PartyConfig } from '#shared/party/requests.ts'
import { plural } from '#core/text/amounts.ts'

export const unitOf = (game: PartyGame) => PARTY_GAME_INFO[game].unit ?? (['rodada', 'rodadas'] as const)

export const roundsText = (config: PartyConfig, game: PartyGame): string =>
  LAST_STANDING_GAMES.has(game) ? 'até sobrar um' : plural(gameRounds(config, game), ...unitOf(game))
