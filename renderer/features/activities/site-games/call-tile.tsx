import { useCall } from '#core/call/store.ts'
import type { ActivityTileProps } from '#features/call/index.ts'
import { focusActivity } from '../rooms/inside.ts'
import { useSiteFrame } from './actions.ts'
import { siteGameById } from './site-activity.ts'
import { SiteGameIcon } from './site-game-icon.tsx'
import './call-tile.css'

const offerSlot = (slot: HTMLElement | null) => useSiteFrame.setState({ slot })

/** The games site among the people of a call. Shown large it only keeps the place: a frame that moved would reload. */
export function ActivityCallTile({ focused, small }: ActivityTileProps) {
  const { id, name, color } = useCall(({ activity }) => siteGameById(activity?.game ?? ''))
  if (focused) return <div id="activity-slot" ref={offerSlot} />
  return (
    <button
      type="button"
      className="site-game-tile"
      title="Clique para abrir o jogo em destaque"
      onClick={() => focusActivity('activity')}
    >
      <SiteGameIcon game={id} size={small ? 32 : 64} color={color} />
      <span className="tile-label">
        <span className="cut">{name} · Vortil</span>
      </span>
    </button>
  )
}
