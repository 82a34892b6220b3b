import type { ComponentType } from 'react'
import type { PerspectiveCamera, Scene } from 'three'
import type { PartyView } from '#shared/party/views.ts'
import type { PartyCore } from './party-core.ts'
import type { Scope } from './scope.ts'

/** What a mode is built with. */
export interface ModeContext {
  core: PartyCore
  scope: Scope
  me: string
  name: (id: string) => string
  view: () => PartyView | null
  /** When the phase or the game last changed, on this computer's clock. */
  at: () => number
  /** The party's clock, which stands still in a pause. */
  serverNow: () => number
  /** A party time on this computer's clock. */
  local: (time: number) => number
}

/** One scene with its behaviour: the hub, or a game through all its rounds. */
export interface GameMode {
  readonly scene: Scene
  readonly camera: PerspectiveCamera
  /** Asked at every frame. */
  wantsLock(): boolean
  /** Every view that arrives, changed or not. The first one comes before the first frame. */
  view(v: PartyView): void
  /** `dt` is in seconds, `nowMs` on this computer's clock. In a pause it is called only once, with 0, for a new mode. */
  update(dt: number, nowMs: number): void
  dispose(): void
}

export type ModeClass<Mode extends GameMode = GameMode> = new (ctx: ModeContext) => Mode

export interface HudProps {
  v: PartyView
  me: string
  /** The pointer is. */
  locked: boolean
}

/** The default export of a game's folder. */
export interface GameModule<Mode extends GameMode = GameMode> {
  Mode: ModeClass<Mode>
  /** Shows nothing while the view lacks the game's part. */
  Hud: ComponentType<HudProps>
}
