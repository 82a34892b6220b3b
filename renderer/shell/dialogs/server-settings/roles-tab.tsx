import { type CSSProperties, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { colorToHex } from '#core/text/names.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useLeaveForm } from '#core/ui/controls/use-draft.ts'
import type { Role } from '#shared/protocol/records.ts'
import { RoleEditor } from './role-editor.tsx'
import './roles-tab.css'

export function RolesTab({ serverId }: { serverId: string }) {
  const path = `/servers/${serverId}/roles` as const
  const roles = useEntities((s) => s.servers[serverId]!.roles.toSorted((a, b) => b.position - a.position))
  const movable = roles.filter((role) => !role.isDefault)
  const [selectedId, select] = useState<string | undefined>(roles[0]?.id)
  const [isMoving, setMoving] = useState(false)
  const selected = roles.find(({ id }) => id === selectedId)
  const { upsertRole } = useEntities.getState()
  const leaveForm = useLeaveForm()

  const create = async () => {
    try {
      const role = await api.post(path, { name: 'novo cargo' })
      upsertRole(role)
      select(role.id)
    } catch (error) {
      reportError(error)
    }
  }
  /** Exchanges the places of two roles. Until the answer is stored, a second move would start from the old ones. */
  const exchange = async (role: Role, neighbour: Role) => {
    setMoving(true)
    try {
      const changed = await api.patch(`${path}/positions`, [
        { id: role.id, position: neighbour.position },
        { id: neighbour.id, position: role.position },
      ])
      changed.forEach(upsertRole)
    } catch (error) {
      reportError(error)
    } finally {
      setMoving(false)
    }
  }
  return (
    <div className="roles-tab">
      <div>
        <BusyButton className="btn secondary wide" onClick={() => leaveForm(create)}>
          <Icon name="plus" size={18} />
          Criar cargo
        </BusyButton>
        <ul className="role-list">
          {roles.map((role) => {
            const at = movable.indexOf(role)
            return (
              <li key={role.id} data-active={role === selected || undefined}>
                <button
                  type="button"
                  className="role-list-name"
                  aria-pressed={role === selected}
                  style={{ '--role': colorToHex(role.color) } as CSSProperties}
                  onClick={() => leaveForm(() => select(role.id))}
                >
                  <span className="cut">{role.name}</span>
                </button>
                {!role.isDefault && (
                  <>
                    <Arrow
                      sign="▲"
                      title="Subir"
                      from={role}
                      to={movable[at - 1]}
                      {...{ isMoving, exchange }}
                    />
                    <Arrow
                      sign="▼"
                      title="Descer"
                      from={role}
                      to={movable[at + 1]}
                      {...{ isMoving, exchange }}
                    />
                  </>
                )}
              </li>
            )
          })}
        </ul>
      </div>
      {selected ? (
        <RoleEditor
          key={selected.id}
          serverId={serverId}
          role={selected}
          // By then another one may be chosen.
          onDeleted={() => select((now) => (now === selected.id ? undefined : now))}
        />
      ) : (
        <EmptyState art="🏷️" title="Selecione um cargo" />
      )}
    </div>
  )
}

interface ArrowProps {
  sign: string
  title: string
  from: Role
  /** None at the ends of the list. */
  to: Role | undefined
  isMoving: boolean
  exchange: (role: Role, neighbour: Role) => Promise<void>
}

function Arrow({ sign, title, from, to, isMoving, exchange }: ArrowProps) {
  return (
    <BusyButton
      className="icon-btn"
      title={title}
      aria-label={title}
      aria-description={from.name}
      disabled={!to || isMoving}
      onClick={() => to && exchange(from, to)}
    >
      {sign}
    </BusyButton>
  )
}
