import { useSession } from '#core/session/store.ts'
import { useSettingsSaver } from '#core/session/try-save.ts'
import { Field } from '#core/ui/controls/controls.tsx'
import type { UserSettings } from '#shared/protocol/records.ts'

type Privacy = UserSettings['privacy']

const DMS_FROM: Record<Privacy['allowDmsFrom'], string> = {
  everyone: 'Todos',
  server_members: 'Amigos e membros de servidores em comum',
  friends: 'Somente amigos',
}
const REQUESTS_FROM: Record<Privacy['allowFriendRequestsFrom'], string> = {
  everyone: 'Todos',
  server_members: 'Membros de servidores em comum',
  nobody: 'Ninguém',
}

export function PrivacySettings() {
  const privacy = useSession((s) => s.settings.privacy)
  const saveSettings = useSettingsSaver()
  const save = (change: Partial<Privacy>) => saveSettings({ privacy: { ...privacy, ...change } })
  return (
    <>
      <div className="card">
        <Field label="Quem pode enviar mensagens privadas para você">
          <select
            className="input"
            value={privacy.allowDmsFrom}
            onChange={(event) => save({ allowDmsFrom: event.currentTarget.value as Privacy['allowDmsFrom'] })}
          >
            {options(DMS_FROM)}
          </select>
        </Field>
        <Field label="Quem pode enviar pedidos de amizade">
          <select
            className="input"
            value={privacy.allowFriendRequestsFrom}
            onChange={(event) =>
              save({
                allowFriendRequestsFrom: event.currentTarget.value as Privacy['allowFriendRequestsFrom'],
              })
            }
          >
            {options(REQUESTS_FROM)}
          </select>
        </Field>
      </div>
      <p className="settings-callout">
        <b>Modelo de proteção:</b> mensagens e arquivos trafegam cifrados (TLS em produção) e chamadas usam
        DTLS-SRTP até o servidor de mídia. Não há criptografia ponta a ponta: os administradores da instância
        têm acesso técnico aos dados armazenados.
      </p>
    </>
  )
}

const options = (labels: Record<string, string>) =>
  Object.entries(labels).map(([value, label]) => (
    <option key={value} value={value}>
      {label}
    </option>
  ))
