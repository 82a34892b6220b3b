import { usePersonInCall } from '#core/call/person-in-call.ts'
import { useCall } from '#core/call/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { GAMES_SITE_GAMES, type SiteGame } from '#shared/games-site.ts'
import { siteActivityText, siteGameById } from '../site-games/site-activity.ts'
import { SiteGameIcon } from '../site-games/site-game-icon.tsx'
import { ActivityIcon } from './activity-icon.tsx'
import { ACTIVITY_CARDS } from './cards.ts'
import { SITE_ENTRY } from './launch.ts'
import { useSitePlayers } from './live.ts'

const onNight = ({ id, color }: SiteGame, size: number) => ({
  icon: <SiteGameIcon game={id} size={size} color={color} />,
  tone: ACTIVITY_CARDS.vortil.tone,
})

/** The launcher's second page: the games of the site, and who plays which. */
export function SitePage({ onBack, onLaunch }: { onBack: () => void; onLaunch: (entry: string) => unknown }) {
  const running = useCall((call) => call.activity?.game)
  const players = useSitePlayers()
  const play = ({ id }: SiteGame) => onLaunch(SITE_ENTRY + id)
  return (
    <>
      <button type="button" className="btn ghost sm site-back" autoFocus onClick={onBack}>
        <Icon name="chevronLeft" size={16} />
        Atividades
      </button>
      <p className="muted">
        Minijogos abertos dentro da call, como uma aba do navegador. Quem está na call vê o que você está
        jogando e pode entrar junto.
      </p>
      {Object.entries(players).map(([userId, game]) => (
        <Player key={userId} userId={userId} game={siteGameById(game)} onPlay={play} />
      ))}
      <div className="site-games">
        {GAMES_SITE_GAMES.map((game) => (
          <Piece key={game.id} aria-pressed={game.id === running} onClick={() => play(game)}>
            <ActivityIcon card={onNight(game, 30)} size={48} />
            <span>
              <b>{game.name}</b>
              <small>{game.description}</small>
            </span>
          </Piece>
        ))}
      </div>
    </>
  )
}

function Player({
  userId,
  game,
  onPlay,
}: {
  userId: string
  game: SiteGame
  onPlay: (game: SiteGame) => void
}) {
  const { name } = usePersonInCall(userId)
  const doing = siteActivityText({ game: game.id }).replace(/^./, (first) => first.toLowerCase())
  return (
    <div className="site-player">
      <ActivityIcon card={onNight(game, 14)} size={28} />
      <span className="grow cut">
        <b>{name}</b> {doing}
      </span>
      <button type="button" className="btn secondary sm" onClick={() => onPlay(game)}>
        Jogar junto
      </button>
    </div>
  )
}
