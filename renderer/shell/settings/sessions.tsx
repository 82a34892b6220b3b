import { api } from '#core/net/api.ts'
import { plural } from '#core/text/amounts.ts'
import { formatWhen } from '#core/text/dates.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import type { LoginSession } from '#shared/protocol/records.ts'
import { leaveSession } from './leave-session.ts'

/** What a session without a device name is called. Electron names itself in every request. */
export function sessionDeviceLabel(userAgent: string | undefined): string {
  if (!userAgent) return 'Dispositivo desconhecido'
  if (/electron/i.test(userAgent)) return /windows/i.test(userAgent) ? 'Bramblo · Windows' : 'Bramblo'
  return userAgent.slice(0, 60)
}

export function SessionsSettings() {
  const sessions = useLoad((signal) => api.get('/auth/sessions', signal), [])
  const end = (id: string) =>
    api
      .delete(`/auth/sessions/${id}`)
      .catch(reportError)
      .finally(() => sessions.reload())
  const endOthers = async () => {
    try {
      const { revoked } = await api.post('/auth/sessions/revoke-others')
      showToast(plural(revoked, 'sessão encerrada', 'sessões encerradas'), 'success')
    } catch (error) {
      reportError(error)
    }
    sessions.reload()
  }
  return (
    <>
      <p className="settings-note">
        Dispositivos conectados à sua conta. Encerre qualquer sessão que você não reconheça e troque sua
        senha.
      </p>
      <Loaded from={sessions}>
        {(list) => (
          <ul className="card settings-list">
            {list.map((session) => (
              <SessionRow key={session.id} session={session} onEnd={() => end(session.id)} />
            ))}
          </ul>
        )}
      </Loaded>
      <div className="settings-buttons">
        <BusyButton className="btn secondary" onClick={endOthers}>
          Encerrar todas as outras sessões
        </BusyButton>
        <BusyButton className="btn danger" onClick={leaveSession}>
          Sair desta sessão
        </BusyButton>
      </div>
    </>
  )
}

function SessionRow({ session, onEnd }: { session: LoginSession; onEnd: () => Promise<unknown> }) {
  const { deviceName, userAgent, ip, lastUsedAt, createdAt, current } = session
  const name = deviceName || sessionDeviceLabel(userAgent)
  return (
    <li>
      <span className="grow">
        <b>{name}</b> {current && <span className="settings-mark">esta sessão</span>}
        <small className="muted">
          IP {ip || '—'} · último uso {formatWhen(lastUsedAt).toLowerCase()} · criada{' '}
          {formatWhen(createdAt).toLowerCase()}
        </small>
      </span>
      {!current && (
        <BusyButton className="btn danger sm" aria-description={name} onClick={onEnd}>
          Encerrar
        </BusyButton>
      )}
    </li>
  )
}
