import { createElement, type MouseEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { callersIn } from '#core/entities/callers.ts'
import { useEntities } from '#core/entities/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Place } from '#core/ui/places.tsx'
import { useUi } from '#core/ui/store.ts'
import { useCallActivities } from './activities.ts'
import { fitTiles } from './fit-tiles.ts'
import { toggleFullscreen } from './fullscreen.ts'
import { type GridEntry, gridEntries } from './grid-entries.ts'
import { useLiveClass } from './live-class.ts'
import { ParticipantTile } from './participant-tile.tsx'
import './call-grid.css'

const set = useCall.getState().set

/** What is in the call of a channel: people, screens, activities. One of them can be shown large. */
export function CallGrid({ channelId, serverId = null }: { channelId: string; serverId?: string | null }) {
  const isHere = useCall((call) => call.channelId === channelId)
  const tiles = useCall((call) => call.tiles)
  const focusKey = useCall((call) => call.focusKey)
  const isWide = useCall((call) => call.focusWide)
  const activities = useCallActivities((s) => s.tiles)
  const people = useEntities((s) => callersIn(s, channelId).map(({ userId }) => userId))
  const running = Object.entries(activities).flatMap(([key, tile]) => (tile ? key : []))
  const entries = gridEntries(isHere ? running : [], isHere ? tiles : [], people)
  const focused = isHere ? entries.find(({ key }) => key === focusKey) : undefined
  const shown = focused && isWide ? [focused] : entries

  useFocusRules(focused, isHere)
  const [stage, setStage] = useState<HTMLElement | null>(null)
  useFittedTiles(stage, entries.length)
  useLiveClass(focused ? stage : null)
  const pressed = useRef({ tile: null as Element | null, before: useCall.getState() })

  return (
    <div className="call-grid">
      <div
        ref={setStage}
        className="call-stage"
        data-focus={focused ? (shown.length > 1 ? 'strip' : 'alone') : undefined}
        // The first click of two has already moved the tiles: full screen goes to the one that it met, and when it ends
        // they stand as before.
        onMouseDown={(event: MouseEvent) => {
          const tile = (event.target as Element).closest('.tile[tabindex]')
          if (event.detail === 1) pressed.current = { tile, before: useCall.getState() }
          // On the ground between them, the second press would take the keyboard.
          else if (pressed.current.tile && !tile) event.preventDefault()
        }}
        onDoubleClick={() => {
          const { tile, before } = pressed.current
          // A screen that wasn't watched yet has given way to its film.
          if (!tile?.isConnected) return
          set({ focusKey: before.focusKey, focusWide: before.focusWide })
          toggleFullscreen(tile)
        }}
      >
        <div className="call-tiles">
          {shown.map((entry) => {
            const look = { focused: entry === focused, small: Boolean(focused) && entry !== focused }
            if (entry.activity) {
              return (
                <div key={entry.key} className="tile activity-tile" data-focused={look.focused || undefined}>
                  {createElement(activities[entry.activity]!, look)}
                </div>
              )
            }
            const { key, identity, source, watching } = entry
            return (
              <ParticipantTile
                key={key}
                tileKey={key}
                {...{ identity, source, watching, serverId, ...look }}
              />
            )
          })}
        </div>
        {focused && entries.length > 1 && <StripButton isWide={isWide} />}
      </div>
      {isHere && <Place name="callSide" alone="música" channelId={channelId} />}
    </div>
  )
}

/** Hides the others, or brings them back. */
function StripButton({ isWide }: { isWide: boolean }) {
  const label = isWide ? 'Mostrar membros' : 'Ocultar membros'
  return (
    <button
      type="button"
      className="strip-button"
      title={label}
      aria-label={label}
      onClick={() => set({ focusWide: !isWide })}
      onDoubleClick={(event) => event.stopPropagation()}
    >
      <Icon name="users" size={16} />
      <Icon name={isWide ? 'chevronUp' : 'chevronDown'} size={16} />
    </button>
  )
}

/** Activities begin with the whole place; Escape leads back to the grid. */
function useFocusRules(focused: GridEntry | undefined, isHere: boolean): void {
  const pipHidden = useCall((call) => call.pipHidden)
  const key = focused?.key
  const isGame = Boolean(focused?.activity)
  const needsRoom = isGame && focused?.activity !== 'activity'
  useEffect(() => {
    if (isHere && pipHidden) set({ pipHidden: false })
  }, [isHere, pipHidden])
  useEffect(() => {
    if (!isHere) return
    if (!key) set({ focusWide: false })
    else if (needsRoom) set({ focusWide: true })
  }, [isHere, key, needsRoom])
  useEffect(() => {
    if (!key) return
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.defaultPrevented || useUi.getState().modals.length) return
      // In the conversation below the call, it is for what is being written, and ends no game's large view.
      const { target } = event
      const isBelow = target instanceof HTMLTextAreaElement && !target.closest('.call-grid')
      if (isBelow && (target.value || isGame)) return
      set({ focusKey: null })
    }
    addEventListener('keydown', onKeyDown)
    return () => removeEventListener('keydown', onKeyDown)
  }, [key, isGame])
}

/** Written straight into the style: dragging the window's edge redraws no tile. */
function useFittedTiles(stage: HTMLElement | null, count: number): void {
  useLayoutEffect(() => {
    if (!stage) return
    const fit = () => {
      // `clientWidth` is rounded: on a scaled display the last tile of a row could find no room there.
      const box = stage.getBoundingClientRect()
      const { width, height } = fitTiles(count, box.width, box.height)
      stage.style.setProperty('--tile-width', `${width}px`)
      stage.style.setProperty('--tile-height', `${height}px`)
    }
    fit()
    const sizes = new ResizeObserver(fit)
    sizes.observe(stage)
    return () => sizes.disconnect()
  }, [stage, count])
}
