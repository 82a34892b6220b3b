/*
 * Puts the farm on the screen and joins its store, its engine and the parts drawn over them.
 * `useWorldEngine` takes three callbacks: one makes the engine, one fills it from the store, one
 * aims the camera. After that the frame callback follows the pet and switches between indoors and
 * outdoors as the pet crosses a building's edge. World, readiness and place also go into the scene
 * store, since the parts from `parts.tsx` are rendered without props. Unmounting closes the open
 * panel and resets that store.
 */
import { useEffect, useLayoutEffect, useState } from 'react'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import type { SceneProps } from '#features/pet/index.ts'
import { isCoarsePointer, MoveStick, useAreaMovement, useNightness } from '#features/pet/world/index.ts'
import { inBarn, inHouse } from '#shared/world/farm/land/interiors.ts'
import { FARM_GATE } from '#shared/world/farm/land/map.ts'
import type { Point } from '#shared/world/geometry.ts'
import type { WalkerState } from '#shared/world/walking.ts'
import { OpenPanel } from '../../screen/panels/open-panel.tsx'
import { FeedbackFloats } from '../../screen/view/feedback-floats.tsx'
import { pause, until, walkerNow } from '../../screen/entry/start-world.ts'
import { useCurtain } from '../../screen/entry/use-curtain.ts'
import { workOnce } from '../../screen/hand/use-hand.ts'
import { useInArea } from '../../screen/entry/use-in-area.ts'
import { useWorldCamera } from '../../screen/view/use-world-camera.ts'
import { useWorldEngine } from '../../screen/entry/use-world-engine.ts'
import { WalkerLayer } from '../../screen/view/walker-layer.tsx'
import { WorldStage, WorldTrouble } from '../../screen/view/world-stage.tsx'
import { useWorldFrames, WorldView } from '../../screen/view/world-view.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import { loadStep } from '../../stage/load-steps.ts'
import type { FarmController, FarmPlace } from '../engine/farm-controller.ts'
import { FARM_LOAD_STEPS } from '../load-steps.ts'
import { useFarmDoors } from './doors.ts'
import { ExitButton } from './exit-button.tsx'
import { FarmHud } from './farm-hud.tsx'
import { LoadingDoors } from './loading-doors.tsx'
import { ON_THE_MAP, OVER_ALL, overPet, PANELS } from './parts.tsx'
import { endFarmScene, useFarmScene } from './scene.ts'
import { expectHerd, showFarm } from './show-farm.ts'
import './farm-screen.css'

const AREA = 'fazenda'
const RELOAD_MS = 15_000
const INTRO_MS = 3400
/**
 * The longest waits while loading, in milliseconds. The animals get 25 s, after which the race in
 * `furnish` ends and the farm is reported as done without them.
 */
const WAIT_MS = { pet: 4000, farm: 5000, animals: 25_000 }
const CURTAIN = { opensMs: 1100, liveAfterMs: 2900, closesMs: 1100 }
const STEP = { animals: 7, done: 8 }
/** How near the camera comes. */
const ZOOM = { barn: 0.72, house: 0.8, outside: 1 }

const placeOf = (point: Point): FarmPlace => (inBarn(point) ? 'barn' : inHouse(point) ? 'house' : null)

/**
 * Compares with the place in the scene store. Two pets outdoors match as well, since both places
 * are null.
 */
const isWithMe = (state: WalkerState): boolean => placeOf(state) === useFarmScene.getState().place

/**
 * Serves the way out too, with `place` null. The frame callback compares against the stored place,
 * so without storing it here this would run again on every frame.
 */
function goInside(world: FarmController, me: Point): void {
  const place = placeOf(me)
  useFarmScene.setState({ place })
  world.setInside(place)
  world.jump(me)
}

/** The user's farm, or the one that they visit. */
export function FarmScreen({ pet, onBack }: Pick<SceneProps, 'pet' | 'onBack'>) {
  const visName = useFarm(({ visName }) => visName)
  // The fallbacks use `||`, so an empty name is passed over like a missing one.
  const title = `Fazenda de ${visName || pet.name || 'Mascote'}`
  const nightness = useNightness()
  const isTalking = useFarmScene(({ talk }) => talk !== null)
  const panel = useFarm(({ ui }) => ui)
  const isIndoors = useFarmScene(({ place }) => place !== null)

  useInArea(AREA)
  useEffect(() => {
    void farm.load()
    return () => {
      farm.open(null)
      endFarmScene()
    }
  }, [])

  const [view] = useState(() => new WorldView())
  const camera = useWorldCamera({ view, zoomKey: 'kiv.farm.zoom', onClick: workOnce })
  const engine = useWorldEngine<FarmController>({
    area: AREA,
    gate: FARM_GATE,
    async build(canvas, options) {
      // Not awaited: the wait for the farm runs while the engine's code is being imported, and the
      // engine gets the promise.
      const herd = expectHerd(WAIT_MS.farm)
      const { createFarmEngine } = await import('../engine/farm-engine.ts')
      return createFarmEngine(canvas, { ...options, gateTitle: title, herd })
    },
    async furnish(world, onStep, signal) {
      onStep(loadStep(FARM_LOAD_STEPS, STEP.animals, 0))
      // Both waits also end on abort, so a screen that is left doesn't sit them out. The farm must
      // be there before `showFarm` is called: without it that function has no herd to wait for and
      // settles at once.
      await until(() => signal.aborted || walkerNow(AREA) !== undefined, WAIT_MS.pet)
      await until(() => signal.aborted || useFarm.getState().s !== null, WAIT_MS.farm)
      await Promise.race([showFarm(world, signal), pause(WAIT_MS.animals)])
      onStep(loadStep(FARM_LOAD_STEPS, STEP.done, 1))
    },
    open(world, me) {
      if (me) world.follow(me, camera.zoom())
      // A pet that is already in a building starts there, without the intro. Outdoors, or with no
      // pet yet, the intro plays for 3.4 s.
      if (me && placeOf(me)) goInside(world, me)
      else world.intro(INTRO_MS)
    },
  })
  const { world, isReady, trouble } = engine
  useWorldFrames(view, AREA, isReady ? world : null, (me) => {
    // Comes before the zoom, which reads the place afresh from the store: the frame in which the
    // pet enters already uses the new factor. A camera zoom of 1.5 becomes 1.08 in the barn (1.5 ×
    // 0.72).
    if (placeOf(me) !== useFarmScene.getState().place) goInside(world!, me)
    world!.follow(me, camera.zoom() * ZOOM[useFarmScene.getState().place ?? 'outside'])
  })

  const { curtain, isLive, leave } = useCurtain({ world, isReady, ...CURTAIN })
  const leaveFarm = () => leave('vila', () => void farm.endVisit())
  const doors = useFarmDoors(isLive, () => void leaveFarm())
  // The pet can't be steered before the farm is live, under an open panel or during a talk. The
  // yaw is read through a function, so it is the current one at each call, and 0 while there is no
  // world.
  const setStick = useAreaMovement(AREA, isLive && !panel && !isTalking, () => world?.yaw() ?? 0)

  // A layout effect, so that the store has the new values before the browser paints.
  useLayoutEffect(() => useFarmScene.setState({ world, isReady, isLive }), [world, isReady, isLive])
  useEffect(() => world?.setNight(nightness), [world, nightness])
  useEffect(() => {
    if (!isReady) return
    // Repeated loads reach the picture through the subscription that `showFarm` holds, so nothing
    // here has to redraw.
    const timer = setInterval(farm.load, RELOAD_MS)
    return () => clearInterval(timer)
  }, [isReady])

  return (
    <WorldStage label={title} {...{ engine, view, camera }} nightness={isIndoors ? 0 : nightness}>
      {isReady && (
        <>
          <WalkerLayer area={AREA} isSeen={isWithMe} extra={overPet}>
            <div className="world-layer">
              {ON_THE_MAP.map((Thing, at) => (
                <FailsAlone key={at} label="fazenda">
                  <Thing />
                </FailsAlone>
              ))}
              <ExitButton arm={doors.arm} />
              <FeedbackFloats />
            </div>
          </WalkerLayer>
          <FarmHud {...{ title, nightness, camera, engine, onBack }} />
          {isLive && isCoarsePointer() && <MoveStick onDir={setStick} className="world-stick" />}
          {OVER_ALL.map((Cover, at) => (
            <FailsAlone key={at} label="fazenda">
              <Cover />
            </FailsAlone>
          ))}
          <OpenPanel among={PANELS} />
        </>
      )}
      <div className="farm-dark" data-on={doors.isDark || undefined} />
      {trouble ? (
        <WorldTrouble {...{ trouble, onBack }} name="A fazenda" onRetry={engine.tryAgain} />
      ) : (
        <LoadingDoors {...{ curtain, title }} step={engine.step ?? loadStep(FARM_LOAD_STEPS, 1, 0)} />
      )}
    </WorldStage>
  )
}
