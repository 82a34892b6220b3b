import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { plural } from '#core/text/amounts.ts'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { Scoreboard, ScoreRow } from '#core/ui/play/scoreboard.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import type { FarmRankingEntry } from '#shared/world/farm/answers.ts'
import { Espigas } from '../../screen/panels/espigas.tsx'

function detailOf({ level, day, safra, hearts }: FarmRankingEntry): string {
  const more = [safra && `Safra ${safra}`, hearts && `bicho com ${plural(hearts, 'coração', 'corações')}`]
  return [`Nv ${level}`, `Dia ${day}`, ...more].filter(Boolean).join(' · ')
}

export function RankingPanel() {
  const me = useSession(({ user }) => user?.id)
  const ranking = useLoad((signal) => api.get('/farm/rankings', signal), [])
  return (
    <section>
      <PanelTitle icon="trophy">Ranking da semana</PanelTitle>
      <p>Entre amigos e quem está nos seus servidores: Espigas ganhas nos últimos 7 dias.</p>
      {!ranking.value && !ranking.error ? (
        <p className="farm-sheet-empty">Carregando…</p>
      ) : (
        <Loaded from={ranking}>
          {(entries) => (
            <Scoreboard>
              {entries
                .toSorted((a, b) => b.week - a.week)
                .map((entry, at) => (
                  <ScoreRow
                    key={entry.userId}
                    place={at + 1}
                    placeLabel={`${at + 1}.`}
                    name={entry.name}
                    detail={detailOf(entry)}
                    points={<Espigas amount={entry.week} size={12} />}
                    isMe={entry.userId === me}
                  />
                ))}
            </Scoreboard>
          )}
        </Loaded>
      )}
      <SafraTurnNote />
    </section>
  )
}

export const SafraTurnNote = () => (
  <p className="farm-sheet-end">Virar a safra: em breve. Por enquanto a fazenda segue na safra de agora.</p>
)
