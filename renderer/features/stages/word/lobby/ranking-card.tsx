import { useEffect } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { fetchUserOnce } from '#core/people/fetch-user.ts'
import { formatNumber, plural } from '#core/text/amounts.ts'
import { Spinner } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { placeOf, Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import type { WordRankEntry } from '#shared/call-games/word-view.ts'
import { PlayerRow } from '../../kit/players.tsx'
import { wordRanking } from '../client.ts'

const CROWNED_PLACES = 3

export function RankingCard() {
  const { value: ranking } = useLoad(async () => (await wordRanking()) ?? [], [])
  return (
    <Panel title="Ranking geral" icon="trophy" className="word-ranking">
      {ranking ? <Ranking entries={ranking} /> : <Spinner />}
    </Panel>
  )
}

function Ranking({ entries }: { entries: WordRankEntry[] }) {
  useEffect(() => {
    for (const { userId } of entries) if (!useEntities.getState().users[userId]) void fetchUserOnce(userId)
  }, [entries])
  if (!entries.length) {
    return (
      <p className="word-ranking-empty muted">
        <Icon name="crown" size={28} />
        Ninguém pontuou ainda. A coroa está esperando dono.
      </p>
    )
  }
  const allPoints = entries.map(({ points }) => points)
  return (
    <Scoreboard>
      {entries.map(({ userId, points, wins, games }) => {
        const place = placeOf(points, allPoints)
        const crown = <Icon name="crown" size={14} role="img" aria-hidden={false} aria-label={`${place}º`} />
        return (
          <PlayerRow
            key={userId}
            userId={userId}
            place={place}
            placeLabel={place <= CROWNED_PLACES ? crown : place}
            detail={`${plural(wins, 'vitória', 'vitórias')} · ${plural(games, 'partida', 'partidas')}`}
            points={formatNumber(points)}
          />
        )
      })}
    </Scoreboard>
  )
}
