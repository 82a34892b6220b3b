import { api } from '#core/net/api.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'

export function BansTab({ serverId }: { serverId: string }) {
  const path = `/servers/${serverId}/bans` as const
  const bans = useLoad((signal) => api.get(path, signal), [path])
  const unban = async (userId: string) => {
    try {
      await api.delete(`${path}/${userId}`)
      bans.set((list) => list.filter(({ user }) => user.id !== userId))
    } catch (error) {
      reportError(error)
    }
    // After a refusal, too: somebody else may have lifted it.
    bans.reload()
  }
  return (
    <Loaded from={bans} empty={<EmptyState art="🕊️" title="Ninguém banido" />}>
      {(list) => (
        <ul className="settings-list">
          {list.map(({ user, reason }) => (
            <li key={user.id}>
              <UserAvatar user={user} size={32} />
              <span className="grow">
                {displayName(user)}
                {reason && <span className="muted"> — {reason}</span>}
              </span>
              <BusyButton
                className="btn sm secondary"
                aria-description={displayName(user)}
                onClick={() => unban(user.id)}
              >
                Desbanir
              </BusyButton>
            </li>
          ))}
        </ul>
      )}
    </Loaded>
  )
}
