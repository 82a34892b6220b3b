import { type ComponentType, createElement, type ReactNode, useEffect, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { Hud, HudButton, HudChip, HudSpot } from '#core/ui/play/hud.tsx'

import { Shout } from '#core/ui/play/voices.tsx'
import { later } from '#features/pet/index.ts'
import { KeysHint, serverNow, useWorld, WorldChat } from '#features/pet/world/index.ts'
import { farmFestivalAt } from '#shared/world/farm/calendar.ts'
import { CameraButtons } from '../../screen/view/camera-buttons.tsx'
import { GraphicsMenu } from '../../screen/view/graphics-menu.tsx'
import type { WorldCamera } from '../../screen/view/use-world-camera.ts'
import type { WorldEngine } from '../../screen/entry/use-world-engine.ts'
import { BackToRoom } from '../../screen/view/world-stage.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { DISPLAYS } from './parts.tsx'
import { useFarmScene } from './scene.ts'

const all = (displays: readonly ComponentType[]): ReactNode =>
  displays.map((Display, at) => <UntilLoaded key={at}>{createElement(Display)}</UntilLoaded>)

interface FarmHudProps {
  title: string
  nightness: number
  camera: WorldCamera
  engine: Pick<WorldEngine, 'level' | 'choose'>
  onBack: () => void
}

/** Around the farm's picture. */
export function FarmHud({ title, nightness, camera, engine, onBack }: FarmHudProps) {
  const isLive = useFarmScene(({ isLive }) => isLive)
  const isInside = useFarmScene(({ place }) => place !== null)
  const isVisiting = useFarm(({ vis }) => vis !== null)
  return (
    <Hud className="farm-hud">
      <HudSpot at="top-left">{all(DISPLAYS.topLeft)}</HudSpot>
      <HudSpot at="top">
        <Welcome title={title} isNight={nightness > 0.5} />
        <News isInside={isInside} />
      </HudSpot>
      <HudSpot at="top-right">
        <div className="farm-hud-row">
          {all(DISPLAYS.topRight)}
          <BackToRoom onBack={onBack} />
        </div>
        <CameraButtons camera={camera} canTurn={!isInside} />
        <GraphicsMenu lights="das lanternas" level={engine.level} onChoose={engine.choose} />
      </HudSpot>
      {isLive && (
        <>
          <WorldChat live />
          <HudSpot at="bottom">
            <KeysHint />
            {all(DISPLAYS.bottom)}
          </HudSpot>
          {!isVisiting && !isInside && (
            <HudSpot at="bottom-right">
              <Visit />
              <Works />
            </HudSpot>
          )}
        </>
      )}
    </Hud>
  )
}

const WELCOME_MS = { from: 700, to: 4300 }

/** Shown for a while to who arrives. */
function Welcome({ title, isNight }: { title: string; isNight: boolean }) {
  const [isShown, setShown] = useState(false)
  useEffect(() => {
    const timers = [later(WELCOME_MS.from, () => setShown(true)), later(WELCOME_MS.to, () => setShown(false))]
    return () => timers.forEach((cancel) => cancel())
  }, [])
  return (
    isShown && (
      <div className="farm-welcome">
        <b>Bem-vindo à</b>
        <Shout>{title}</Shout>
        <b>{isNight ? 'A roça dorme, os vaga-lumes não' : 'O sol tá bom pra roça'}</b>
      </div>
    )
  )
}

/** Whose farm it is, and what the weather and the calendar do to it. */
function News({ isInside }: { isInside: boolean }) {
  const visName = useFarm(({ vis, visName }) => vis !== null && visName)
  const canHelp = useWorld(({ room }) => room?.host?.perm === 'help')
  const isRaining = useFarm(({ s }) => s?.raining === true)
  const festival = visName === false && !isRaining && farmFestivalAt(serverNow())
  return (
    <>
      {visName !== false && (
        <HudChip>
          <Icon name="users" size={16} />
          Visitando {visName} · {canHelp ? 'você pode colher, regar e cuidar dos bichos' : 'só olhando'}
        </HudChip>
      )}
      {festival && (
        <HudChip>
          <Icon name="star" size={16} />
          {festival.name}: tudo paga 10% a mais
        </HudChip>
      )}
      {isRaining && !isInside && (
        <HudChip>
          <Icon name="drop" size={16} />
          Chovendo: a chuva rega a terra arada
        </HudChip>
      )}
    </>
  )
}

const Visit = () => (
  <HudButton title="Visitar a fazenda de alguém" onClick={() => farm.open('visit')}>
    <Icon name="users" size={18} />
    Visitar
  </HudButton>
)

/** The builder's map, with the works that wait for a place. */
function Works() {
  const waiting = useFarm(({ s }) => s?.kits.length ?? 0)
  return (
    <HudButton
      className={waiting > 0 ? 'is-waiting' : undefined}
      title="Mapa da fazenda: onde fica cada obra"
      onClick={() => farm.plan()}
    >
      <Icon name="grid3" size={18} />
      Obras{waiting > 0 && ` (${waiting})`}
    </HudButton>
  )
}
