import { type ReactNode, useEffect, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Hud, HudButton, HudSpot } from '#core/ui/play/hud.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import { later } from '#features/pet/index.ts'
import { KeysHint, WorldChat } from '#features/pet/world/index.ts'
import * as farm from '../../stores/farm-actions.ts'
import type { WorldEngine } from '../entry/use-world-engine.ts'
import { CameraButtons, type CameraButtonsProps } from './camera-buttons.tsx'
import { GraphicsMenu } from './graphics-menu.tsx'
import type { WorldCamera } from './use-world-camera.ts'
import { BackToRoom } from './world-stage.tsx'
import './world-hud.css'

interface WorldHudProps {
  camera: WorldCamera
  /** Inside a building the camera stands still. */
  canTurn?: boolean
  turnHints?: CameraButtonsProps['hints']
  engine: Pick<WorldEngine, 'level' | 'choose'>
  /** Whose light the best graphics show: "das lanternas". Without it there is nothing to choose. */
  lights?: string
  /** The user may walk and act. */
  isLive: boolean
  /** Nobody else can be there to talk to. */
  isAlone?: boolean
  onBack: () => void
  /** Top left: how the user is doing. */
  state?: ReactNode
  /** Top: what everybody should know. */
  news?: ReactNode
  /** Top right: what the user has. */
  purse?: ReactNode
  /** At the bottom, while the user may act: what is in hand. */
  hand?: ReactNode
  /** Bottom right, while the user may act. */
  ways?: ReactNode
}

/** Around the picture of every 3-D world in which one carries the farm's bag. */
export function WorldHud(props: WorldHudProps) {
  const { camera, canTurn = true, turnHints, engine, lights, isLive, isAlone, onBack } = props
  const { state, news, purse, hand, ways } = props
  return (
    <Hud className="world-hud">
      <HudSpot at="top-left">{state}</HudSpot>
      <HudSpot at="top">{news}</HudSpot>
      <HudSpot at="top-right">
        <div className="world-hud-row">
          {purse}
          <BackToRoom onBack={onBack} />
        </div>
        <CameraButtons camera={camera} canTurn={canTurn} hints={turnHints} />
        {lights && <GraphicsMenu lights={lights} level={engine.level} onChoose={engine.choose} />}
      </HudSpot>
      {isLive && (
        <>
          {!isAlone && <WorldChat live />}
          <HudSpot at="bottom">
            <KeysHint />
            {hand}
          </HudSpot>
          {ways && <HudSpot at="bottom-right">{ways}</HudSpot>}
        </>
      )}
    </Hud>
  )
}

interface WelcomeProps {
  title: string
  greeting: string
  /** After the first picture. */
  fromMs: number
  toMs: number
}

/** Shown for a while to who arrives. */
export function Welcome({ title, greeting, fromMs, toMs }: WelcomeProps) {
  const [isShown, setShown] = useState(false)
  useEffect(() => {
    const timers = [later(fromMs, () => setShown(true)), later(toMs, () => setShown(false))]
    return () => timers.forEach((cancel) => cancel())
  }, [fromMs, toMs])
  return (
    isShown && (
      <div className="world-welcome">
        <b>Bem-vindo à</b>
        <Shout>{title}</Shout>
        <b>{greeting}</b>
      </div>
    )
  )
}

export const VisitButton = () => (
  <HudButton title="Visitar a fazenda de alguém" onClick={() => farm.open('visit')}>
    <Icon name="users" size={18} />
    Visitar
  </HudButton>
)
