/*
 * Draws the clickable signs over the farm: fixed places from `FARM_HOTSPOTS` and one for each
 * building that has an entry in `BUILD_SIGNS`. The scene's place decides which fixed places show,
 * and the distance to the pet decides when a sign may appear. Names, marks and titles come from
 * the farm's state, while clicks are handed on to `clicks.ts`.
 */
import type { ReactNode } from 'react'
import { isPowerOff, isSiloEmpty } from '#shared/world/farm/automation.ts'
import { chestNameOf } from '#shared/world/farm/chest-name.ts'
import { BUILDINGS, type PlacedBuild } from '#shared/world/farm/land/buildings.ts'
import { buildCenter } from '#shared/world/farm/land/footprints.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { idsOf } from '#shared/tables.ts'
import { NoPowerIcon } from '../../icons/marks.tsx'
import { WorldSign } from '../../screen/view/world-sign.tsx'
import type { WorldView } from '../../screen/view/world-view.ts'
import { useFarm } from '../../stores/farm.ts'
import type { FarmPlace } from '../engine/farm-controller.ts'
import { useFarmScene } from '../screen/scene.ts'
import { clickBuild, clickHotspot } from './clicks.ts'
import { BUILD_SIGNS, FARM_HOTSPOTS, type HotspotId } from './places.ts'
import './farm-signs.css'

const SIGN_RANGE = 420

/**
 * Returns a test to run later against the view, so the distance is measured from where the pet is
 * then. Without a pet in the view it is false.
 */
const isNear = (at: Point) => (view: WorldView) => !!view.me && distance(view.me, at) < SIGN_RANGE

/** What stands behind a sign's name. */
function markOf(farm: FarmState, id: HotspotId): ReactNode {
  // The mark stays until the farm has the flag `coruja`. The feeder's mark needs both: the
  // automatic feeder and the power being off.
  if (id === 'coruja') return !farm.flags.coruja && <b className="sign-news">!</b>
  return id === 'comedouro' && farm.auto?.feeder && isPowerOff(farm) && <NoPowerIcon />
}

function Hotspots({ farm, place }: { farm: FarmState; place: FarmPlace }) {
  const chestName = chestNameOf(farm, 0)
  // Outdoors both places are null and match. The owl is left out once `coruja_foi` is set.
  const isShown = (id: HotspotId) =>
    FARM_HOTSPOTS[id].place === place && !(id === 'coruja' && farm.flags.coruja_foi)
  return idsOf(FARM_HOTSPOTS)
    .filter(isShown)
    .map((id) => {
      const { label, at, lift, text } = FARM_HOTSPOTS[id]
      return (
        <WorldSign
          key={id}
          {...{ id, at, lift }}
          // He is the first whom a newcomer must find, from the gate on.
          when={id === 'coruja' ? undefined : isNear(at)}
          title={(id === 'bau' && chestName) || text}
          onClick={() => clickHotspot(id)}
        >
          {label}
          {markOf(farm, id)}
        </WorldSign>
      )
    })
}

function BuildSign({ farm, build, id }: { farm: FarmState; build: PlacedBuild; id: string }) {
  const { k, c } = build
  const sign = BUILD_SIGNS[k]
  // Kinds without a text for their sign get none, which also keeps `clickBuild` from looking up a
  // text that isn't there.
  if (!sign) return null
  const at = buildCenter(build)
  // A chest is titled with its own name if it has one. With `c` at 0 or undefined no name is
  // looked up, and the kind's text is used.
  return (
    <WorldSign
      id={id}
      at={at}
      lift={sign.lift}
      when={isNear(at)}
      title={(k === 'bau' && c && chestNameOf(farm, c)) || sign.text}
      onClick={() => clickBuild(id, build)}
    >
      {BUILDINGS[k].name}
      {(k === 'botao' || k === 'bateria') && isPowerOff(farm) && <NoPowerIcon />}
      {k === 'botao' && farm.auto?.button && isSiloEmpty(farm) && <small>silo vazio</small>}
    </WorldSign>
  )
}

/** Over the farm's places and what was built there. */
export function FarmSigns() {
  const farm = useFarm(({ s }) => s)
  // Built things show their signs just outdoors, each under an id from its index: the first is
  // `b0`. `clickBuild` uses that id to put a text on the right sign.
  const builds = useFarm(({ l }) => l.builds)
  const place = useFarmScene(({ place }) => place)
  if (!farm) return null
  return (
    <>
      <Hotspots {...{ farm, place }} />
      {!place && builds.map((build, i) => <BuildSign key={i} id={`b${i}`} {...{ farm, build }} />)}
    </>
  )
}
