import { useEffect, useRef, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { plural } from '#core/text/amounts.ts'
import { BusyButton, Field, Spinner, TextInput } from '#core/ui/controls/controls.tsx'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import type { Invite } from '#shared/protocol/records.ts'
import './dialogs.css'

export const INVITE_EXPIRY_OPTIONS = [
  { maxAgeSeconds: 1800, label: '30 minutos' },
  { maxAgeSeconds: 3600, label: '1 hora' },
  { maxAgeSeconds: 21_600, label: '6 horas' },
  { maxAgeSeconds: 86_400, label: '1 dia' },
  { maxAgeSeconds: 604_800, label: '7 dias' },
  { maxAgeSeconds: 0, label: 'Nunca' },
]
const USES = [0, 1, 5, 10, 25, 50, 100]

export function InviteModal({ serverId, channelId }: { serverId: string; channelId: string | null }) {
  const serverName = useEntities((s) => s.servers[serverId]?.name ?? '')
  const [made, setMade] = useState<{ invite: Invite; maxAgeSeconds: number; maxUses: number }>()
  const [maxAgeSeconds, setMaxAge] = useState(604_800)
  const [maxUses, setMaxUses] = useState(0)
  const { busy, submit, error } = useSubmit()
  // One made before the last choice would be copied as if it had these limits.
  const invite = made?.maxAgeSeconds === maxAgeSeconds && made.maxUses === maxUses ? made.invite : null

  const create = () =>
    submit(async () => {
      const limits = { maxAgeSeconds, maxUses }
      setMade({ invite: await api.post(`/servers/${serverId}/invites`, { channelId, ...limits }), ...limits })
    })
  // React's strict mode runs effects twice, and every invite stays valid.
  const opened = useRef(false)
  useEffect(() => {
    if (!opened.current) void create()
    opened.current = true
    // eslint-disable-next-line react/exhaustive-deps -- the first one is made once
  }, [])

  return (
    <Modal title={`Convidar amigos para ${serverName}`} size="sm">
      {error && (
        <p className="error dialog-intro" role="alert">
          {error}
        </p>
      )}
      <Field label="Código do convite" hint="envie para quem você quer convidar">
        <div className="invite-code">
          <TextInput
            readOnly
            aria-label="Código do convite"
            value={invite?.code ?? ''}
            placeholder={made && !busy ? 'Gere um novo convite' : undefined}
            onFocus={(event) => event.currentTarget.select()}
          />
          <button
            type="button"
            className="btn"
            disabled={!invite}
            onClick={() => void copyText(invite!.code, 'Código do convite copiado')}
          >
            Copiar
          </button>
        </div>
      </Field>
      <p className="muted small invite-limits">{invite ? limitsOf(invite) : busy && <Spinner />}</p>
      <hr className="dialog-line" />
      <div className="invite-options">
        <Field label="Expira após">
          <select
            className="input"
            value={maxAgeSeconds}
            onChange={(event) => setMaxAge(Number(event.currentTarget.value))}
          >
            {INVITE_EXPIRY_OPTIONS.map((option) => (
              <option key={option.maxAgeSeconds} value={option.maxAgeSeconds}>
                {option.label}
              </option>
            ))}
          </select>
        </Field>
        <Field label="Máximo de usos">
          <select
            className="input"
            value={maxUses}
            onChange={(event) => setMaxUses(Number(event.currentTarget.value))}
          >
            {USES.map((uses) => (
              <option key={uses} value={uses}>
                {uses || 'Sem limite'}
              </option>
            ))}
          </select>
        </Field>
      </div>
      <BusyButton className="btn secondary wide" busy={busy} onClick={create}>
        Gerar novo convite
      </BusyButton>
    </Modal>
  )
}

function limitsOf({ expiresAt, maxUses }: Invite): string {
  const expiry = expiresAt
    ? `Expira em ${new Date(expiresAt).toLocaleString('pt-BR', { dateStyle: 'short', timeStyle: 'short' })}`
    : 'Este convite não expira'
  return maxUses ? `${expiry} · máximo de ${plural(maxUses, 'uso', 'usos')}` : expiry
}
