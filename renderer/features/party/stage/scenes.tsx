import { type ComponentType, createElement, useLayoutEffect, useRef } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import type { PartyGame } from '#shared/party/games.ts'
import type { PartyView } from '#shared/party/views.ts'
import { installMode } from '../core/install.ts'
import type { GameMode, GameModule, HudProps, ModeClass } from '../core/mode.ts'
import type { PartyCore } from '../core/party-core.ts'
import { GAME_MODULES } from '../modes/games.ts'
import { HubScene } from './hub/hub-scene.ts'
import { partyModeKey } from './phases.ts'

interface SceneProps extends HudProps {
  /** Null without WebGL. */
  core: PartyCore | null
  /** Told which scene is in place. */
  onInstalled: (key: PartyGame | 'hub') => void
}

/** While there is a `Mode`, keeps one installed and hands it every view. It stays until another replaces it. */
function useMode({ core, v, me, onInstalled }: SceneProps, Mode: ModeClass | null): void {
  const mine = useRef<GameMode>(undefined)
  // Before the next frame, which must find the view that its screens show.
  useLayoutEffect(() => {
    if (!core || !Mode) return
    if (core.mode !== mine.current) mine.current = installMode(core, Mode, me)
    mine.current.view(v)
    onInstalled(partyModeKey(v))
  }, [core, Mode, v, me, onInstalled])
}

function sceneOf({ Mode, Hud }: GameModule): ComponentType<SceneProps> {
  return function GameScene(props: SceneProps) {
    const { v, me, locked } = props
    const isPlayed = v.phase === 'play'
    useMode(props, isPlayed ? Mode : null)
    return isPlayed && <Hud {...{ v, me, locked }} />
  }
}

const gameScenes = new WeakMap<object, ComponentType<SceneProps>>()

function gameScene({ game }: PartyView): ComponentType<SceneProps> | undefined {
  if (!game) return undefined
  const load = GAME_MODULES[game]
  if (!gameScenes.has(load))
    gameScenes.set(
      load,
      lazily(async () => sceneOf((await load()).default)),
    )
  return gameScenes.get(load)
}

/** The hub or the game on the canvas, and the game's HUD. A game is mounted from its rules on, so that its code is there. */
export function Scenes(props: SceneProps) {
  const { v } = props
  const Game = gameScene(v)
  useMode(props, Game && v.phase === 'play' ? null : HubScene)
  return <UntilLoaded>{Game && createElement(Game, { ...props, key: v.idx })}</UntilLoaded>
}
