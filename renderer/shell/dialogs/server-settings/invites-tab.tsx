import { api } from '#core/net/api.ts'
import { formatWhen } from '#core/text/dates.ts'
import { displayName } from '#core/text/names.ts'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import type { Invite } from '#shared/protocol/records.ts'

export function InvitesTab({ serverId }: { serverId: string }) {
  const invites = useLoad((signal) => api.get(`/servers/${serverId}/invites`, signal), [serverId])
  const revoke = async (code: string) => {
    try {
      await api.delete(`/invites/${code}`)
      invites.set((list) => list.filter((invite) => invite.code !== code))
    } catch (error) {
      reportError(error)
    }
    // After a refusal, too: it may have run out, or somebody else has revoked it.
    invites.reload()
  }
  return (
    <Loaded from={invites} empty={<EmptyState mascot="dormindo" title="Nenhum convite ativo" />}>
      {(list) => (
        <ul className="settings-list">
          {list.map((invite) => (
            <li key={invite.code}>
              <span className="grow">
                <code>{invite.code}</code>
                <small className="muted">{detailsOf(invite)}</small>
              </span>
              <BusyButton
                className="btn sm danger"
                aria-description={invite.code}
                onClick={() => revoke(invite.code)}
              >
                Revogar
              </BusyButton>
            </li>
          ))}
        </ul>
      )}
    </Loaded>
  )
}

function detailsOf({ inviter, uses, maxUses, expiresAt }: Invite): string {
  const used = maxUses ? `${uses}/${plural(maxUses, 'uso', 'usos')}` : plural(uses, 'uso', 'usos')
  const expiry = expiresAt ? `expira ${formatWhen(expiresAt).toLowerCase()}` : 'não expira'
  return `por ${displayName(inviter)} · ${used} · ${expiry}`
}
