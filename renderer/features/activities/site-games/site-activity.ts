import { GAMES_SITE_GAMES, type SiteGame } from '#shared/games-site.ts'

/** A game that this version doesn't know counts as the site itself. */
export const siteGameById = (id: string): SiteGame =>
  GAMES_SITE_GAMES.find((game) => game.id === id) ?? GAMES_SITE_GAMES[0]!

export function siteActivityText({ game }: { game: string }): string {
  const { id, name } = siteGameById(game)
  return id === 'lobby' ? 'No Vortil (escolhendo o jogo)' : `Jogando ${name} no Vortil`
}
