import { useState } from 'react'
import { api } from '#core/net/api.ts'
import { formatNumber } from '#core/text/amounts.ts'
import { formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { BusyButton, SearchBox } from '#core/ui/controls/controls.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { PasswordCard } from './temporary-password.tsx'
import { UserRow } from './user-row.tsx'
import './platform-panel.css'

const COUNTERS = [
  ['users', 'Usuários'],
  ['servers', 'Servidores'],
  ['messages', 'Mensagens'],
  ['attachments', 'Anexos'],
  ['active_sessions', 'Sessões ativas'],
  ['voice_connections', 'Em chamadas'],
] as const

export function PlatformPanel() {
  const [query, setQuery] = useState('')
  const [search, setSearch] = useState('')
  const stats = useLoad((signal) => api.get('/admin/stats', signal), [])
  const users = useLoad(
    (signal) => {
      const filter = search ? `&q=${encodeURIComponent(search)}` : ''
      return api.get(`/admin/users?limit=100${filter}`, signal)
    },
    [search],
    true,
  )
  const log = useLoad((signal) => api.get('/admin/audit-log?limit=50', signal), [])
  const reload = () => {
    for (const list of [stats, users, log]) list.reload()
  }
  return (
    <>
      <Loaded from={stats}>
        {(numbers) => (
          <dl className="platform-counters">
            {COUNTERS.map(([name, label]) => (
              <div key={name} className="card">
                <dt>{label}</dt>
                <dd>{formatNumber(numbers[name])}</dd>
              </div>
            ))}
          </dl>
        )}
      </Loaded>

      <h3 className="settings-title">Usuários</h3>
      <form
        className="platform-search"
        onSubmit={(event) => {
          event.preventDefault()
          setSearch(query.trim())
          reload()
        }}
      >
        <SearchBox
          placeholder="Buscar por nome"
          value={query}
          onChange={(event) => setQuery(event.currentTarget.value)}
        />
        <BusyButton type="submit" className="btn secondary" busy={users.loading}>
          Buscar
        </BusyButton>
      </form>
      <PasswordCard />
      <Loaded from={users} empty={<p className="settings-note">Ninguém com esse nome.</p>}>
        {(list) => (
          <ul className="card settings-list">
            {list.map((account) => (
              <UserRow key={account.id} account={account} onChanged={reload} />
            ))}
          </ul>
        )}
      </Loaded>

      <h3 className="settings-title">Registro de segurança</h3>
      <Loaded from={log} empty={<p className="settings-note">Nada registrado ainda.</p>}>
        {(list) => (
          <ul className="card settings-list">
            {list.map(({ id, actor, action, targetType, targetId, createdAt }) => (
              <li key={id}>
                <span className="grow">
                  <b>{displayName(actor)}</b> {action} {targetType && `(${targetType} ${targetId ?? ''})`}
                </span>
                <small className="muted">{formatWhen(createdAt)}</small>
              </li>
            ))}
          </ul>
        )}
      </Loaded>
    </>
  )
}
