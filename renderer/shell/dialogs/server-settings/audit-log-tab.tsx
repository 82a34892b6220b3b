import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import type { AuditEntry } from '#shared/protocol/records.ts'
import { AUDIT_ACTION_LABELS } from './audit-actions.ts'

export function AuditLogTab({ serverId }: { serverId: string }) {
  const path = `/servers/${serverId}/audit-log?limit=100` as const
  const log = useLoad((signal) => api.get(path, signal), [path])
  return (
    <Loaded from={log} empty={<EmptyState mascot="dormindo" title="Nada registrado ainda" />}>
      {(list) => (
        <ul className="settings-list">
          {list.map((entry) => (
            <Entry key={entry.id} {...entry} />
          ))}
        </ul>
      )}
    </Loaded>
  )
}

function Entry({ actor, action, targetType, targetId, metadata, createdAt }: AuditEntry) {
  const target = useEntities((s) => {
    if (targetType !== 'user' || !targetId) return null
    const user = s.users[targetId]
    return user ? displayName(user) : targetId
  })
  const name = typeof metadata?.name === 'string' ? metadata.name : null
  return (
    <li>
      <UserAvatar user={actor} size={28} />
      <span className="grow">
        <b>{displayName(actor)}</b> {AUDIT_ACTION_LABELS[action] ?? action}
        {target && ` — ${target}`}
        {name && ` — ${name}`}
      </span>
      <small className="muted">{formatWhen(createdAt)}</small>
    </li>
  )
}
