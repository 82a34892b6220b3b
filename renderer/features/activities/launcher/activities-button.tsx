import type { CSSProperties } from 'react'
import { useCall } from '#core/call/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { openModal } from '#core/ui/store.ts'
import { useInside } from '../rooms/inside.ts'
import { activityCard } from './activity-icon.tsx'
import { launchActivity } from './launch.ts'
import { useMusicIsOn } from './live.ts'
import { toggleActivityDrawer, useActivityDrawer } from './recents.ts'
import './activities-button.css'

/** Among the call's buttons: the launcher, and the activities used last. */
export function ActivitiesButton() {
  const isConnected = useCall((call) => call.status === 'connected')
  const playsOnSite = useCall((call) => call.activity !== null)
  const isInside = useInside((inside) => Object.values(inside).includes(true))
  const hearsMusic = useMusicIsOn()
  return (
    <>
      <IconButton
        icon="rocket"
        label="Atividades"
        className={playsOnSite || isInside || hearsMusic ? 'on' : undefined}
        aria-haspopup="dialog"
        disabled={!isConnected}
        onClick={() => openModal({ kind: 'activityPicker' })}
      />
      <ActivityDrawer disabled={!isConnected} />
    </>
  )
}

function ActivityDrawer({ disabled }: { disabled: boolean }) {
  const { list, open } = useActivityDrawer()
  const recents = list.flatMap((entry) => {
    const card = activityCard(entry)
    return card ? { entry, ...card } : []
  })
  if (!recents.length) return null
  return (
    <>
      <IconButton
        icon="chevronRight"
        size={14}
        className="caret drawer-toggle"
        label={open ? 'Fechar as atividades recentes' : 'Mostrar as atividades recentes'}
        title={open ? 'Fechar as atividades recentes' : 'Atividades recentes'}
        aria-expanded={open}
        onClick={toggleActivityDrawer}
      />
      <div className="activity-drawer" inert={!open} style={{ '--count': recents.length } as CSSProperties}>
        {recents.map(({ entry, name, icon, tone }, index) => (
          <BusyButton
            key={entry}
            className=""
            title={name}
            aria-label={`Abrir ${name}`}
            disabled={disabled}
            style={{ '--index': index, background: tone } as CSSProperties}
            onClick={() => launchActivity(entry)}
          >
            {icon}
          </BusyButton>
        ))}
      </div>
    </>
  )
}
