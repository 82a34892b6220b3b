import { Icon } from '#core/ui/controls/icon.tsx'
import { Sprinkles } from '#core/ui/play/podium.tsx'
import { Scoreboard } from '#core/ui/play/scoreboard.tsx'
import { Panel } from '#core/ui/play/stage.tsx'
import type { CityPlayer, CityView } from '#shared/call-games/city-view.ts'
import { CITY_ROLES, type CityRole } from '#shared/call-games/city.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { PlayerAvatar, PlayerRow, usePlayerName } from '../../kit/players.tsx'
import { againCity } from '../client.ts'
import { RoleChip } from '../roles.tsx'
import './city-end.css'

const ROLE_ORDER: CityRole[] = ['assassino', 'detetive', 'medico', 'cidadao']
const rank = ({ role = 'cidadao' }: CityPlayer) => ROLE_ORDER.indexOf(role)

function fateOf({ alive, cause, outDay }: CityPlayer): string {
  if (alive) return 'vivo'
  if (cause === 'left') return 'fugiu'
  return cause === 'vote' ? `expulso no dia ${outDay}` : `morto na noite ${outDay}`
}

export function CityEnd({ view: { winner, players, hostId, role } }: { view: CityView }) {
  const host = usePlayerName(hostId)
  const hasTownWon = winner === 'town'
  return (
    <>
      <Panel className="city-end">
        <header>
          <h3>
            <Icon name={hasTownWon ? 'trophy' : 'swords'} size={24} />
            {hasTownWon ? 'Vitória da cidade' : 'Vitória dos assassinos'}
          </h3>
          <HostButton hostId={hostId} others={`${host} pode começar outra.`} onClick={againCity}>
            Jogar de novo
          </HostButton>
        </header>
        <Scoreboard>
          {players
            .toSorted((a, b) => rank(a) - rank(b))
            .map((player) => (
              <PlayerRow
                key={player.id}
                userId={player.id}
                figure={<PlayerAvatar userId={player.id} size={26} />}
                detail={fateOf(player)}
                isOut={!player.alive}
              >
                {player.role && <RoleChip role={player.role} />}
              </PlayerRow>
            ))}
        </Scoreboard>
      </Panel>
      {role && CITY_ROLES[role].team === winner && <Sprinkles />}
    </>
  )
}
