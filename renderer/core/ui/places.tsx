import { type ComponentType, createElement, Fragment, type ReactNode, useState } from 'react'
import { createStore, type Store } from '../state/store.ts'
import { FailsAlone } from './dialogs/fails-alone.tsx'
import { lazily } from './loading/lazily.ts'
import { UntilLoaded } from './loading/until-loaded.tsx'

/**
 * Places of the window that other rooms fill. Whoever draws something for one registers it (`fillPlace`); several may
 * fill the same place. An empty one shows nothing.
 */
export interface PlaceProps {
  /** The content of a text channel or conversation. */
  channel: { channelId: string; focusMessageId: string | null }
  voiceChannel: { channelId: string; serverId: string; title: string }
  /** The people and screens of a conversation's call, above its messages. */
  callGrid: { channelId: string }
  /** The buttons of the user's own call. */
  callControls: { compact?: boolean }
  /** Above those buttons, such as a running bet. */
  callNotes: { channelId: string }
  /** Among them: what the user does to the sound of the call. */
  callEffects: { compact?: boolean }
  /** Among them: starts activities and leads to the running ones. */
  callActivities: {}
  /** Beside the people of a call, such as its music. */
  callSide: { channelId: string }
  /** In place of the avatar of somebody who chose so. */
  callFigure: { userId: string; size: number; speaking: boolean; fallback: ReactNode }
  /** Over a person's tile, such as the sounds that they play. */
  callBursts: { userId: string }
  /** Opens the music of a call; `away` where that call is not on screen. */
  musicButton: { channelId: string; away?: boolean }
  friends: { tab: string }
  memories: {}
  recap: {}
  /** The column beside the home pages. */
  petHome: {}
  /** Under the member list. */
  petDock: {}
  /** Opened by the button at the end of the header. */
  notifications: { anchor: Element; onClose: () => void }
  /** Above the frame, such as the way back into a call. */
  bars: {}
  /** Above the user's panel. */
  voicePanel: {}
  /** Floats over the frame. */
  callWindow: {}
  petOverlay: {}
  activityFrame: {}
  /** Floats over everything while somebody is signed in. */
  overlays: {}
  /** Marks after a person's name; `channelId` where they stand in a voice channel's list. */
  personMarks: { userId: string; channelId?: string }
  /** A button that switches the overlay of games on and lets the user arrange it. */
  tryOverlay: { label: string }
  /** Under the people of a voice channel. */
  voiceGuests: { channelId: string; serverId: string }
}

export type PlaceName = keyof PlaceProps

interface Filling {
  component: ComponentType<any>
  /** Brings the code of a lazy one. */
  load?: () => Promise<ComponentType<any>>
  /** The component itself once its code is here: a lazy one would still show an empty place for a moment. */
  ready?: ComponentType<any>
  /** Lets it be there only while it is wanted. */
  While?: ComponentType<{ children: ReactNode }>
}

const usePlaces = createStore<{ filled: Partial<Record<PlaceName, Filling[]>> }>(() => ({ filled: {} }))

const add = (name: PlaceName, filling: Filling) =>
  usePlaces.setState(({ filled }) => ({ filled: { ...filled, [name]: [...(filled[name] ?? []), filling] } }))

export function fillPlace<K extends PlaceName>(name: K, component: ComponentType<PlaceProps[K]>): void {
  add(name, { component })
}

/** The same for what is loaded when it is first shown. */
export function fillPlaceLazily<K extends PlaceName>(
  name: K,
  load: () => Promise<ComponentType<PlaceProps[K]>>,
): void {
  add(name, { component: lazily(load), load })
}

/** The same for what is neither shown nor loaded before a store says that it is wanted. */
export function fillPlaceWhile<K extends PlaceName, T extends object>(
  name: K,
  useStore: Store<T>,
  wanted: (state: T) => boolean,
  load: () => Promise<ComponentType<PlaceProps[K]>>,
): void {
  add(name, { component: lazily(load), While: ({ children }) => useStore(wanted) && children })
}

/** Loads what will be wanted soon, so that it is there at once. */
export async function preloadPlace(name: PlaceName): Promise<void> {
  for (const filling of usePlaces.getState().filled[name] ?? [])
    filling.ready ??= await filling.load?.().catch(() => undefined)
}

export const useIsFilled = (name: PlaceName): boolean => usePlaces((s) => Boolean(s.filled[name]))

type PlaceFrame<K extends PlaceName> = PlaceProps[K] & {
  name: K
  /** Lets each of those that fill it fail by itself, in a dialog: "Algo deu errado em …". */
  alone?: string
}

export function Place<K extends PlaceName>({ name, alone, ...props }: PlaceFrame<K>) {
  const fillings = usePlaces((s) => s.filled[name])
  return fillings?.map((filling, at) => {
    const { While = Fragment } = filling
    const content = <Filled filling={filling} {...props} />
    return (
      // Another place may be shown where this one was.
      <While key={`${name} ${at}`}>
        {/* Inside, or what failed once and was put away would stay away when it is wanted anew. */}
        {alone ? <FailsAlone label={alone}>{content}</FailsAlone> : <UntilLoaded>{content}</UntilLoaded>}
      </While>
    )
  })
}

function Filled({ filling, ...props }: { filling: Filling }) {
  // Whatever it began with it stays, or its state would be lost.
  const [component] = useState(() => filling.ready ?? filling.component)
  return createElement(component, props)
}
