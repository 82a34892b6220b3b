import { useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { displayName } from '#core/text/names.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useLeaveForm } from '#core/ui/controls/use-draft.ts'
import type { Channel, Overwrite } from '#shared/protocol/records.ts'
import { useMembers } from '../use-members.ts'
import { OverwriteEditor, type OverwriteTarget } from './overwrite-editor.tsx'
import './channel-permissions-tab.css'

const MEMBERS_OFFERED = 200
const keyOf = ({ type, id }: OverwriteTarget) => `${type}:${id}`
const targetOf = ({ targetType, targetId }: Overwrite): OverwriteTarget => ({
  type: targetType,
  id: targetId,
})

/** Whom the channel treats differently, and how. */
export function ChannelPermissionsTab({ channel }: { channel: Channel }) {
  const serverId = channel.serverId ?? ''
  const roles = useEntities((s) => s.servers[serverId]?.roles ?? [])
  const users = useEntities((s) => s.users)
  const members = useMembers(serverId)
  const everybody = roles.find((role) => role.isDefault)
  const [selected, select] = useState<OverwriteTarget | null>(null)
  const [toAdd, setToAdd] = useState('')
  const leaveForm = useLeaveForm()
  if (!everybody) return null

  const first: OverwriteTarget = { type: 'role', id: everybody.id }
  const others = channel.overwrites.map(targetOf).filter((target) => keyOf(target) !== keyOf(first))
  const listed = [first, ...others]
  const isListed = (target: OverwriteTarget) => listed.some((one) => keyOf(one) === keyOf(target))
  const current = selected ?? first
  const labelOf = ({ type, id }: OverwriteTarget) =>
    type === 'role'
      ? (roles.find((role) => role.id === id)?.name ?? 'Cargo removido')
      : displayName(members.value?.find(({ user }) => user.id === id)?.user ?? users[id])
  const newRoles = roles.filter(({ id }) => !isListed({ type: 'role', id }))
  const newMembers = (members.value ?? []).filter(({ user }) => !isListed({ type: 'member', id: user.id }))

  const add = () => {
    const [type, id] = toAdd.split(':') as [OverwriteTarget['type'], string]
    if (id) leaveForm(() => select({ type, id }))
    setToAdd('')
  }
  return (
    <div className="channel-permissions">
      <div>
        <h3>Cargos e membros</h3>
        {listed.map((target) => (
          <TargetButton
            key={keyOf(target)}
            type={target.type}
            label={labelOf(target)}
            active={keyOf(target) === keyOf(current)}
            onClick={() => leaveForm(() => select(target))}
          />
        ))}
        {!isListed(current) && (
          <TargetButton type={current.type} label={`${labelOf(current)} (novo)`} active />
        )}
        <div className="overwrite-add">
          <select
            className="input"
            aria-label="Adicionar cargo ou membro"
            value={toAdd}
            onChange={(event) => setToAdd(event.currentTarget.value)}
          >
            <option value="">Adicionar…</option>
            <optgroup label="Cargos">
              {newRoles.map(({ id, name }) => (
                <option key={id} value={`role:${id}`}>
                  {name}
                </option>
              ))}
            </optgroup>
            <optgroup label="Membros">
              {newMembers.slice(0, MEMBERS_OFFERED).map(({ user, nickname }) => (
                <option key={user.id} value={`member:${user.id}`}>
                  {displayName(user, nickname)}
                </option>
              ))}
            </optgroup>
          </select>
          <IconButton icon="plus" label="Adicionar" onClick={add} />
        </div>
        {members.error && (
          <BusyButton className="link small" busy={members.loading} onClick={members.reload}>
            Carregar membros de novo
          </BusyButton>
        )}
      </div>
      <OverwriteEditor
        key={keyOf(current)}
        channel={channel}
        target={current}
        label={labelOf(current)}
        isRemovable={current.id !== first.id && isListed(current)}
        onRemoved={() => select(null)}
      />
    </div>
  )
}

interface TargetButtonProps {
  type: OverwriteTarget['type']
  label: string
  active: boolean
  onClick?: () => void
}

function TargetButton({ type, label, active, onClick }: TargetButtonProps) {
  return (
    <button type="button" className="overwrite-target" aria-pressed={active} onClick={onClick}>
      <Icon name={type === 'role' ? 'shield' : 'user'} size={16} />
      <span>{label}</span>
    </button>
  )
}
