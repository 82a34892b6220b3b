/*
 * Draws one tile of the call grid: a person, a shared screen that is being watched, or one that is
 * not watched yet. `ParticipantTile` picks among the three, and each takes its click, key and menu
 * handling from `tileEvents`. A press normally changes the focus in the call store, from which the
 * grid then arranges its tiles; on an unwatched screen it starts the watching instead. Double
 * clicks bubble up to the grid, so a button inside a tile has to stop both kinds of click if it is
 * not to act on the tile as well.
 */
import { type CSSProperties, type KeyboardEvent, type MouseEvent, type ReactNode, useState } from 'react'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import { usePerson } from '#core/people/person.ts'
import { useSession } from '#core/session/store.ts'
import { colorFromId } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { useFullscreenElement } from '#core/ui/layers/fullscreen.ts'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { Place, useIsFilled } from '#core/ui/places.tsx'
import type { User } from '#shared/protocol/records.ts'
import { callEngine } from '../door.ts'
import { streamMenuItems } from '../menus/stream-menu.ts'
import { useOwnSilence } from '../preferences.ts'
import { StreamReactDrawer } from '../reactions/drawer.tsx'
import { StreamReactOverlay } from '../reactions/overlay.tsx'
import { toggleFullscreen } from './fullscreen.ts'
import { useLiveClass } from './live-class.ts'
import { useStreamZoom, ZoomBadge, ZoomView } from './stream-zoom.tsx'
import { VideoTrackView } from './video-track-view.tsx'
import './participant-tile.css'

interface ParticipantTileProps {
  /**
   * What goes into the call's `focusKey` when this tile is made large, such as '2:screen' or
   * '3:avatar'.
   */
  tileKey: string
  identity: string
  /** Null for a person without a camera. */
  source: 'camera' | 'screen' | null
  serverId: string | null
  focused: boolean
  /** It stands in the strip beside the focused one. */
  small: boolean
  /**
   * Matters for screens alone; when left out, the screen counts as watched.
   */
  watching?: boolean
}

/** A person in a call, with or without camera, or the screen that they share. */
export function ParticipantTile({ watching = true, ...props }: ParticipantTileProps) {
  // The two kinds of screen are separate components, so starting or stopping to watch mounts a new
  // tile, with fresh zoom and listeners.
  if (props.source === 'screen') return watching ? <ScreenTile {...props} /> : <LockedScreenTile {...props} />
  return <PersonTile {...props} />
}

const stop = (event: MouseEvent) => event.stopPropagation()

function toggleFocus({ tileKey, identity, focused }: ParticipantTileProps): void {
  const { channelId, set } = useCall.getState()
  // People are also shown before the user joins them, perhaps from another call.
  if (useEntities.getState().voiceStates[identity]?.channelId !== channelId) return
  callEngine.wake('destacar')
  // A press on the large tile clears the key and so leads back to the grid; on another tile it
  // moves the focus there directly.
  set({ focusKey: focused ? null : tileKey })
}

/** What every tile answers to. The second click of two belongs to full screen, which the grid sees to. */
function tileEvents(props: ParticipantTileProps, press = () => toggleFocus(props)) {
  const { identity, serverId, source, focused } = props
  return {
    tabIndex: 0,
    title: `Clique para ${focused ? 'voltar à grade' : 'destacar'} · duplo clique: tela cheia`,
    // `detail` counts clicks in a row: 1 for the first, 0 for one made by script. From 2 on they
    // are dropped, or the second click would toggle again what the first has just done.
    onClick: ({ detail }: MouseEvent) => {
      if (detail < 2) press()
    },
    onKeyDown: (event: KeyboardEvent) => {
      // Keys pressed on a button inside the tile bubble up to here too. Without the check of the
      // target, Enter on that button would also press the tile.
      if (event.target !== event.currentTarget || (event.key !== 'Enter' && event.key !== ' ')) return
      // Space would otherwise scroll the page.
      event.preventDefault()
      press()
    },
    onContextMenu: (event: MouseEvent) => {
      // With no items the event is left as it is, and no menu opens from here.
      const items = streamMenuItems(identity, serverId, source === 'screen')
      if (items.length) menuAt(event, items)
    },
  }
}

/** From the strip, too, a tile can fill the screen, and is small no more. */
function useTile(props: ParticipantTileProps) {
  // State and not a ref: setting it renders again, so the hooks that need the element receive it
  // once it is mounted.
  const [tile, setTile] = useState<HTMLElement | null>(null)
  const fullscreen = useFullscreenElement()
  // Before mounting, `tile` is null and would equal an absent full-screen element, hence the check
  // that comes first.
  return { tile, setTile, small: props.small && !(tile && tile === fullscreen) }
}

function PersonTile(props: ParticipantTileProps) {
  const { identity, source, serverId, focused } = props
  const { setTile, small } = useTile(props)
  const { user, name, color } = usePerson(identity, serverId)
  // The mark on the tile follows this alone; the picture of a person without a camera also
  // requires that they are not muted.
  const speaking = useCall((call) => Boolean(call.speaking[identity]))
  const muted = useEntities((s) => {
    // Somebody without a voice state counts as not muted. Muted by themselves or by the server,
    // they get the same mark.
    const state = s.voiceStates[identity]
    return Boolean(state?.selfMute || state?.serverMute)
  })
  const deafened = useEntities((s) => Boolean(s.voiceStates[identity]?.selfDeaf))
  const { isSilent, isHidden } = useOwnSilence(identity)
  return (
    <div
      ref={setTile}
      className="tile"
      role="group"
      aria-label={name}
      data-focused={focused || undefined}
      data-speaking={speaking || undefined}
      data-cup={source === null || undefined}
      style={{ '--role': color ?? colorFromId(identity) } as CSSProperties}
      {...tileEvents(props)}
    >
      {source ? (
        <VideoTrackView identity={identity} source={source} />
      ) : (
        <PersonPicture identity={identity} user={user} small={small} speaking={speaking && !muted} />
      )}
      <Place name="callBursts" userId={identity} />
      <span className="tile-label">
        {isSilent && <LabelMark icon="volumeOff" label="Sem som só para você" />}
        {isHidden && <LabelMark icon="eyeOff" label="Sem vídeo só para você" />}
        {muted && <LabelMark icon="micOff" label="Microfone desligado" />}
        {deafened && <LabelMark icon="headphonesOff" label="Áudio desativado" />}
        <span className="cut">{name}</span>
        <Place name="personMarks" userId={identity} />
      </span>
      <TileActions />
    </div>
  )
}

/**
 * These icons stand without visible text, so the role and label are what a screen reader has to go
 * by.
 */
const LabelMark = ({ icon, label }: { icon: IconName; label: string }) => (
  <Icon name={icon} size={15} role="img" aria-hidden={false} aria-label={label} />
)

interface PersonPictureProps {
  identity: string
  user: User | undefined
  small: boolean
  speaking: boolean
}

function PersonPicture({ identity, user, small, speaking }: PersonPictureProps) {
  const hasFigures = useIsFilled('callFigure')
  // Serves three cases: no figure to show, the fallback of the place, and the frame when the
  // figure throws. A broken figure thus costs the person their figure, not their tile.
  const avatar = <UserAvatar user={user} size={small ? 48 : 84} />
  if (!user?.callPet || !hasFigures) return avatar
  return (
    <ErrorBoundary frame={() => avatar}>
      <Place
        name="callFigure"
        userId={identity}
        size={small ? 76 : 190}
        speaking={speaking}
        fallback={avatar}
      />
    </ErrorBoundary>
  )
}

function ScreenTile(props: ParticipantTileProps) {
  const { identity, serverId, focused } = props
  const { name } = usePerson(identity, serverId)
  // Your own screen gets neither the reaction drawer nor the button to stop watching.
  const isMe = useSession((s) => s.user?.id === identity)
  const { tile, setTile, small } = useTile(props)
  // In the strip the zoom is off, and moving there also resets it. Filling the screen from the
  // strip turns it on, since `small` is then false.
  const { z, reset } = useStreamZoom(tile, !small)
  useLiveClass(small ? null : tile)
  return (
    <div
      ref={setTile}
      className="tile"
      role="group"
      aria-label={`Tela de ${name}`}
      data-focused={focused || undefined}
      data-zoomed={z.s > 1 || undefined}
      {...tileEvents(props)}
    >
      <ZoomView z={z}>
        <VideoTrackView identity={identity} source="screen" />
      </ZoomView>
      <StreamReactOverlay streamerId={identity} />
      <span className="live-badge">AO VIVO</span>
      <ScreenLabel identity={identity} name={name} />
      {!small && <ZoomBadge z={z} reset={reset} />}
      {!small && !isMe && <StreamReactDrawer streamerId={identity} />}
      <TileActions>
        {!isMe && (
          <IconButton
            icon="eyeOff"
            size={18}
            label="Parar de assistir"
            onClick={() => void callEngine.watchScreen(identity, false)}
          />
        )}
      </TileActions>
    </div>
  )
}

/** A screen that nothing is received of until the user wants to see it. */
function LockedScreenTile(props: ParticipantTileProps) {
  // In the markup below, `title` has to follow the spread of `tileEvents`, or the hint about
  // highlighting would replace it.
  const { identity, serverId, small } = props
  const { user, name, color } = usePerson(identity, serverId)
  const isMe = useSession((s) => s.user?.id === identity)
  // Used by the tile and by its button. It only asks the engine; this tile gives way once it is
  // rendered with `watching` set.
  const watch = () => void callEngine.watchScreen(identity, true)
  return (
    <div
      className="tile"
      role="group"
      aria-label={`Tela de ${name}`}
      data-locked
      style={{ '--role': color ?? colorFromId(identity) } as CSSProperties}
      {...tileEvents(props, watch)}
      title="Assistir transmissão"
    >
      {user?.avatarUrl && <img className="tile-backdrop" src={user.avatarUrl} alt="" draggable={false} />}
      <span className="live-badge">AO VIVO</span>
      {!small && (
        <>
          <UserAvatar user={user} size={56} />
          <b className="cut">{isMe ? 'Você está transmitindo' : `${name} está transmitindo a tela`}</b>
        </>
      )}
      <button
        type="button"
        className="btn sm secondary"
        onClick={(event) => {
          // The tile's own press is `watch` too, so a click that bubbled would ask twice.
          event.stopPropagation()
          watch()
        }}
      >
        <Icon name="eye" size={16} />
        <span>
          {isMe ? 'Ver prévia' : 'Assistir'}
          {!isMe && !small && <span className="tile-watch-more"> transmissão</span>}
        </span>
      </button>
      <ScreenLabel identity={identity} name={name} />
    </div>
  )
}

function ScreenLabel({ identity, name }: { identity: string; name: string }) {
  const { isSilent } = useOwnSilence(identity, true)
  return (
    <span className="tile-label">
      <Icon name="screen" size={15} />
      {isSilent && <LabelMark icon="volumeOff" label="Sem som só para você" />}
      <span className="cut">Tela de {name}</span>
    </span>
  )
}

/** The buttons of a tile; their clicks are no clicks on it. */
function TileActions({ children }: { children?: ReactNode }) {
  // Both events have to stop here. A click would change the focus, and a double click would make
  // the grid toggle full screen on top of what the button did. The full-screen button looks for
  // the nearest `.tile` above it, so these actions must stand inside one.
  return (
    <span className="tile-actions" onClick={stop} onDoubleClick={stop}>
      {children}
      <IconButton
        icon="maximize"
        size={18}
        label="Tela cheia"
        onClick={(event) => toggleFullscreen(event.currentTarget.closest('.tile'))}
      />
    </span>
  )
}
