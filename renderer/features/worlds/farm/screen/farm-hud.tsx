import type { ComponentType, ReactNode } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { HudButton, HudChip } from '#core/ui/play/hud.tsx'
import { serverNow, useWorld } from '#features/pet/world/index.ts'
import { farmFestivalAt } from '#shared/world/farm/calendar.ts'
import type { WorldCamera } from '../../screen/view/use-world-camera.ts'
import type { WorldEngine } from '../../screen/entry/use-world-engine.ts'
import { VisitButton, Welcome, WorldHud } from '../../screen/view/world-hud.tsx'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { DISPLAYS } from './parts.tsx'
import { useFarmScene } from './scene.ts'

const all = (displays: readonly ComponentType[]): ReactNode =>
  displays.map((Display, at) => (
    <FailsAlone key={at} label="fazenda">
      <Display />
    </FailsAlone>
  ))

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
    <WorldHud
      {...{ camera, engine, isLive, onBack }}
      canTurn={!isInside}
      lights="das lanternas"
      state={all(DISPLAYS.topLeft)}
      news={
        <>
          <Welcome
            title={title}
            greeting={nightness > 0.5 ? 'A roça dorme, os vaga-lumes não' : 'O sol tá bom pra roça'}
            fromMs={700}
            toMs={4300}
          />
          <News isInside={isInside} />
        </>
      }
      purse={all(DISPLAYS.topRight)}
      hand={all(DISPLAYS.bottom)}
      ways={
        !isVisiting &&
        !isInside && (
          <>
            <VisitButton />
            <Works />
          </>
        )
      }
    />
  )
}

/** Whose farm it is, and what the weather and the calendar do to it. */
function News({ isInside }: { isInside: boolean }) {
  const visName = useFarm(({ vis, visName }) => vis !== null && visName)
  const canHelp = useWorld(({ room }) => room?.host?.perm === 'help')
  const isRaining = useFarm(({ s }) => s?.raining === true)
  // Every state that comes from the server asks anew: who stays past midnight sees a festival begin and end.
  const festival = useFarm(({ vis, s }) => vis === null && !s?.raining && farmFestivalAt(serverNow()))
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
