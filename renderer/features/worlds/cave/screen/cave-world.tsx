/*
 * Puts the cave's screen together: it enters the area, builds the engine, keeps the picture in
 * step with the farm's store and lays signs, HUD and panels over it. The engine hook yields the
 * world, the curtain tells when play may begin, and from both comes isLive, which goes to the
 * exits, the steering and the scene store. A rising boss, a faint or a battle takes isLive away.
 * Farm data is loaded on entry and then at intervals, except during a fight.
 */
import { useEffect, useLayoutEffect, useState } from 'react'
import { lazily } from '#core/ui/loading/lazily.ts'
import { type SceneProps, useBattle } from '#features/pet/index.ts'
import { isCoarsePointer, MoveStick, useAreaMovement } from '#features/pet/world/index.ts'
import { CAVE_SPAWN } from '#shared/world/arrivals.ts'
import { BOSS_SPOT } from '#shared/world/cave/map.ts'
import { between } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'
import { FarmStatsCard } from '../../hud/stats-card.tsx'
import { FarmTestMenu } from '../../hud/test-menu.tsx'
import { FarmToolbar } from '../../hud/tool-bar.tsx'
import { FarmWallet } from '../../hud/wallet.tsx'
import { until, walkerNow } from '../../screen/entry/start-world.ts'
import { useCurtain } from '../../screen/entry/use-curtain.ts'
import { useInArea } from '../../screen/entry/use-in-area.ts'
import { useWorldEngine } from '../../screen/entry/use-world-engine.ts'
import { HeldTool } from '../../screen/hand/held-item.tsx'
import { workOnce } from '../../screen/hand/use-hand.ts'
import { OpenPanel, type WorldPanels } from '../../screen/panels/open-panel.tsx'
import { FeedbackFloats } from '../../screen/view/feedback-floats.tsx'
import { useWorldCamera } from '../../screen/view/use-world-camera.ts'
import { type SeenWalker, WalkerLayer } from '../../screen/view/walker-layer.tsx'
import { WorldHud } from '../../screen/view/world-hud.tsx'
import { WorldStage, WorldTrouble } from '../../screen/view/world-stage.tsx'
import { useWorldFrames, WorldView } from '../../screen/view/world-view.ts'
import { loadStep } from '../../stage/load-steps.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import type { CaveController } from '../engine/cave-controller.ts'
import { CAVE_LOADING_STEPS } from '../load-steps.ts'
import { CaveHand } from '../work/cave-hand.tsx'
import { BossEntrance } from './boss-entrance.tsx'
import { CartPanel } from './cart-panel.tsx'
import { CaveCurtain } from './cave-curtain.tsx'
import { CaveSigns } from './cave-signs.tsx'
import { FloorBox } from './floor-box.tsx'
import { AREA, endCaveScene, useCaveScene } from './scene.ts'
import { showCave } from './show-cave.ts'
import { useIsUnlit } from './torch.ts'
import { useCaveWays } from './ways.ts'
import './cave-world.css'

const RELOAD_MS = 15_000
/**
 * After this long the cave opens even without a known floor; showCave stays subscribed and draws
 * the floor when it comes.
 */
const WAIT_MS = 5000
const CURTAIN = { opensMs: 900, liveAfterMs: 500, closesMs: 900 }
/** How near the camera comes: to the pet, or to pet and boss. */
const ZOOM = { pet: 0.8, boss: 1.3 }

/** Of the farm's panels those that open here, too. */
const PANELS: WorldPanels = {
  bag: lazily(async () => (await import('../../bag/inventory-panel.tsx')).InventoryPanel),
  diary: lazily(async () => (await import('../../farm/diary/farm-diary.tsx')).FarmDiary),
}

/**
 * Other walkers get false, which React draws as nothing.
 */
const overPet = (_walker: Walker, isMine: boolean, { left }: SeenWalker) => isMine && <HeldTool left={left} />

export function CaveWorld({ onBack }: SceneProps) {
  const panel = useFarm(({ ui }) => ui)
  const hasFainted = useFarm(({ down }) => down > 0)
  const isFighting = useBattle(({ view }) => view !== null)
  const { boss, isCartOpen, trip } = useCaveScene()
  const isUnlit = useIsUnlit()

  // Before the pet is in, the farm knows of no floor.
  useInArea(AREA, farm.load)
  // Runs on unmount only. Resetting the scene also clears the trip, by which a journey still under
  // way notices that it must stop.
  useEffect(
    () => () => {
      farm.open(null)
      endCaveScene()
    },
    [],
  )

  // The initialiser keeps one view for the life of the screen; a plain `new` would make another at
  // each render.
  const [view] = useState(() => new WorldView())
  const camera = useWorldCamera({ view, zoomKey: 'kiv.farm.zoom', onClick: workOnce })
  const engine = useWorldEngine<CaveController>({
    area: AREA,
    gate: CAVE_SPAWN,
    async build(canvas, options) {
      // Loaded on demand, so the engine's code is fetched when a cave is really built.
      const { createCaveEngine } = await import('../engine/cave-engine.ts')
      return createCaveEngine(canvas, options)
    },
    async furnish(world, _, signal) {
      // Needs both: the pet in the room and a floor from the farm, since the two arrive separately
      // and the floor is 0 before.
      const isKnown = () => walkerNow(AREA) !== undefined && useFarm.getState().cv.floor > 0
      await until(() => signal.aborted || isKnown(), WAIT_MS)
      // The wait also ends on abort, and then nothing may be drawn or subscribed for this world.
      if (!signal.aborted) showCave(world, signal)
    },
    open: (world, me) => me && world.jump(me),
  })
  const { world, isReady, trouble } = engine
  // Follows the pet at the user's zoom. While a boss rises it looks at the middle between the two,
  // 10 further along y, at a fixed zoom: with the pet at y 80 and the boss at 40 that is 60, then
  // 70.
  useWorldFrames(view, AREA, isReady ? world : null, (me) => {
    if (!boss) return world!.follow(me, camera.zoom() * ZOOM.pet)
    const { x, y } = between(me, BOSS_SPOT, 0.5)
    world!.follow({ x, y: y + 10 }, ZOOM.boss)
  })

  const { curtain, isLive: isOpen, leave } = useCurtain({ world, isReady, ...CURTAIN })
  // A trip is not among the conditions: useCaveWays looks at it by itself, and turning isLive off
  // would throw its watches away.
  const isLive = isOpen && !boss && !hasFainted && !isFighting
  const walkOut = useCaveWays(isLive, () => void leave('vila'))
  // An open panel stops the steering but not isLive, so a pet already on its way still triggers
  // ladder and exit.
  const setStick = useAreaMovement(AREA, isLive && !panel && !isCartOpen, () => world?.yaw() ?? 0)

  // A layout effect runs before the ordinary effects of the same render, so those already find the
  // current world in the store.
  useLayoutEffect(() => useCaveScene.setState({ world, isLive }), [world, isLive])
  // Depends on the world, too, so that one built anew after trouble is told of the dark.
  useEffect(() => world?.setDark(isUnlit), [world, isUnlit])
  // A fight leaves wounds and treasure.
  useEffect(() => {
    // When the fight ends the effect runs again and loads at once, instead of waiting up to 15
    // seconds for the timer.
    if (!isReady || isFighting) return
    void farm.load()
    const timer = setInterval(farm.load, RELOAD_MS)
    return () => clearInterval(timer)
  }, [isReady, isFighting])

  return (
    <WorldStage label="Caverna" {...{ engine, view, camera }} className="cave-world">
      {isReady && (
        <>
          <WalkerLayer area={AREA} extra={overPet}>
            <div className="world-layer">
              {!boss && <CaveSigns onLeave={walkOut} />}
              <FeedbackFloats />
            </div>
          </WalkerLayer>
          <CaveHand />
          {boss ? (
            <BossEntrance key={boss.battleId} boss={boss} />
          ) : (
            <WorldHud
              {...{ camera, engine, onBack }}
              isLive={isOpen}
              canTurn={false}
              isAlone
              lights="das tochas"
              state={
                <>
                  <FarmStatsCard />
                  <FarmTestMenu />
                </>
              }
              news={<FloorBox />}
              purse={<FarmWallet />}
              hand={<FarmToolbar touch={isCoarsePointer()} />}
            />
          )}
          {isLive && isCoarsePointer() && <MoveStick onDir={setStick} className="world-stick" />}
          <OpenPanel among={PANELS} />
          {isCartOpen && <CartPanel />}
        </>
      )}
      <div className="cave-dark" data-on={trip !== null || undefined} />
      {hasFainted && (
        <p className="cave-faint" role="alert">
          Você desmaiou...
        </p>
      )}
      {trouble ? (
        <WorldTrouble {...{ trouble, onBack }} name="A caverna" onRetry={engine.tryAgain} />
      ) : (
        <CaveCurtain curtain={curtain} step={engine.step ?? loadStep(CAVE_LOADING_STEPS, 1, 0)} />
      )}
    </WorldStage>
  )
}
