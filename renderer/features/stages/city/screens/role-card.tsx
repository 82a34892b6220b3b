import { Fragment } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import { CITY_ROLES } from '#shared/call-games/city.ts'
import { PlayerName, useMyId } from '../../kit/players.tsx'
import { ROLE_ICON, ROLE_TONE } from '../roles.tsx'
import './role-card.css'

export function RoleCard({ view: { role, players }, isTurned }: { view: CityView; isTurned: boolean }) {
  const me = useMyId()
  if (!role) {
    return (
      <div className="role-deal">
        <Chip>Os papéis estão sendo entregues...</Chip>
      </div>
    )
  }
  const { name, desc, team } = CITY_ROLES[role]
  const isKiller = team === 'killers'
  const partners = players.filter((other) => isKiller && other.id !== me && other.role === 'assassino')
  return (
    <div className="role-deal">
      <div
        className="role-card"
        data-turned={isTurned || undefined}
        style={cssVars({ tone: ROLE_TONE[role] })}
      >
        <div className="role-back" aria-hidden={isTurned}>
          <Icon name="moon" size={54} />
          <h3>Cidade Dorme</h3>
        </div>
        <div className="role-front" aria-hidden={!isTurned}>
          <b>Você é</b>
          <Icon name={ROLE_ICON[role]} size={54} />
          <h3>{name}</h3>
          <p>{desc}</p>
          {partners.length > 0 && (
            <b>
              Seu parceiro:{' '}
              {partners.map(({ id }, at) => (
                <Fragment key={id}>
                  {at > 0 && ', '}
                  <PlayerName userId={id} />
                </Fragment>
              ))}
            </b>
          )}
          <Chip>{isKiller ? 'Time dos assassinos' : 'Time da cidade'}</Chip>
        </div>
      </div>
    </div>
  )
}
