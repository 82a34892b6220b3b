import { useEffect, useState } from 'react'
import { api } from '#core/net/api.ts'
import { Choices } from '#core/ui/controls/controls.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { showToast } from '#core/ui/store.ts'
import { useWorld } from '#features/pet/world/index.ts'
import type { FarmVisitKickRequest, FarmVisitPermRequest } from '#shared/protocol/requests/farm.ts'
import type { FarmGuest } from '#shared/world/room.ts'
import './visits.css'

/** No event tells of it, and a guest may also be lost with their connection. */
function tellWhoLeaves(): () => void {
  return useWorld.subscribe(({ room }, { room: before }) => {
    // Elsewhere it is the owner who has left.
    if (room?.area !== 'fazenda' || room.host) return
    for (const { userId, name } of before?.guests ?? [])
      if (!room.guests?.some((guest) => guest.userId === userId))
        showToast(`${name} foi embora da sua fazenda`)
  })
}

/** The faces of who visits the user's farm, with what each may do there. */
export function GuestsPanel() {
  const guests = useWorld(({ room }) => room?.guests)
  const [open, setOpen] = useState<{ userId: string; anchor: Element } | null>(null)
  useEffect(tellWhoLeaves, [])
  const guest = guests?.find(({ userId }) => userId === open?.userId)
  // Or it would open by itself when they come back.
  if (open && !guest) setOpen(null)
  if (!guests?.length) return null
  return (
    <div className="farm-guests" role="group" aria-label="Visitas na sua fazenda">
      {guests.map(({ userId, name, avatarUrl, perm }) => {
        const title = `${name}: ${perm === 'help' ? 'pode ajudar' : 'só olhando'}`
        return (
          <button
            key={userId}
            type="button"
            className="farm-guest"
            data-perm={perm}
            title={title}
            aria-label={title}
            aria-expanded={userId === guest?.userId}
            onClick={({ currentTarget: anchor }) =>
              setOpen(userId === open?.userId ? null : { userId, anchor })
            }
          >
            <UserAvatar user={{ id: userId, username: name, displayName: name, avatarUrl }} size={36} />
          </button>
        )
      })}
      {open && guest && (
        <Popover
          anchor={open.anchor}
          label={guest.name}
          className="farm-guest-menu"
          onClose={() => setOpen(null)}
        >
          <GuestMenu guest={guest} onClose={() => setOpen(null)} />
        </Popover>
      )}
    </div>
  )
}

function GuestMenu({ guest: { userId, name, perm }, onClose }: { guest: FarmGuest; onClose: () => void }) {
  const allow = (to: FarmGuest['perm']) =>
    api.post('/farm/visit/perm', { userId, perm: to } satisfies FarmVisitPermRequest).catch(reportError)
  const end = () => {
    onClose()
    api.post('/farm/visit/kick', { userId } satisfies FarmVisitKickRequest).catch(reportError)
  }
  return (
    <>
      <b>{name}</b>
      <Choices
        stacked
        label={`O que ${name} pode fazer`}
        value={perm}
        onChange={(to) => void allow(to)}
        choices={[
          { value: 'view', label: 'Só olhar' },
          { value: 'help', label: 'Pode colher, regar e cuidar dos bichos' },
        ]}
      />
      <small>Tudo que a pessoa recolhe fica com você. Ela só ganha 10% da XP.</small>
      <button type="button" className="btn sm danger" onClick={end}>
        Encerrar a visita
      </button>
    </>
  )
}
