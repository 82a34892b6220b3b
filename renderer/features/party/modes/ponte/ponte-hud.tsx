import { HudChip, HudSpot } from '#core/ui/play/hud.tsx'
import type { PonteView } from '#shared/party/views/bridge.ts'
import type { HudProps } from '../../core/mode.ts'
import { PartyClock } from '../../hud/clock.tsx'
import { HudBoard, HudRow, HudTop, PartyHud } from '../../hud/pieces.tsx'
import './ponte-hud.css'

function messageOf({ phase, done }: PonteView, me: string): string {
  if (phase === 'ready') return 'Prepare-se: olhe bem quando as lamparinas acenderem!'
  if (phase === 'over') return 'Fim da rodada: essa era a ponte'
  if (done.includes(me)) return `Chegou em ${done.indexOf(me) + 1}º!`
  return 'Siga a ponte: as lamparinas mostram pedaços dela'
}

export function PonteHud({ v, me }: HudProps) {
  const { ponte } = v
  if (!ponte) return null
  const { phase, round, rounds, spawns, done, got, pts, falls } = ponte
  const pointsOf = (id: string) => pts[id] ?? 0
  const rows = Object.keys(spawns).sort((a, b) => pointsOf(b) - pointsOf(a))
  return (
    <PartyHud className={`bridge-hud po-${phase}`}>
      <HudTop message={messageOf(ponte, me)} messageKey={phase}>
        <HudChip>
          Rodada {round} de {rounds}
        </HudChip>
        <PartyClock v={v} big={phase === 'ready'} />
      </HudTop>
      {/* It lies on the start pad; for a watcher, the key hints would lie over it there. */}
      <HudSpot at={me in spawns && !done.includes(me) ? 'bottom-left' : 'top-left'}>
        <HudBoard>
          {rows.map((id, at) => (
            <HudRow key={id} v={v} id={id} me={me} place={at + 1} up={done.includes(id)}>
              {done.includes(id) && <small>+{got[id] ?? 0}</small>}
              <b>{pointsOf(id)}</b>
            </HudRow>
          ))}
        </HudBoard>
      </HudSpot>
      {me in spawns && (
        <HudSpot at="bottom">
          <HudChip>
            Quedas nesta rodada: <b>{falls[me] ?? 0}</b>
          </HudChip>
        </HudSpot>
      )}
    </PartyHud>
  )
}
