import { type PointerEvent, useCallback, useEffect, useRef, useState } from 'react'
import { showToast } from '#core/ui/store.ts'
import type { SceneProps } from '#features/pet/index.ts'
import {
  isCoarsePointer,
  MoveStick,
  myWalker,
  useAreaMovement,
  useExitWatcher,
  useNightness,
  useWorld,
  walkTime,
} from '#features/pet/world/index.ts'
import { LAKE_SPAWN } from '#shared/world/arrivals.ts'
import { waterAt } from '#shared/world/lake/ground.ts'
import type { Walker } from '#shared/world/room.ts'
import type { WalkerState } from '#shared/world/walking.ts'
import { until, walkerNow } from '../../screen/entry/start-world.ts'
import { useInArea } from '../../screen/entry/use-in-area.ts'
import { useWorldEngine } from '../../screen/entry/use-world-engine.ts'
import { useWorldCamera } from '../../screen/view/use-world-camera.ts'
import { WalkerLayer } from '../../screen/view/walker-layer.tsx'
import { WorldHud } from '../../screen/view/world-hud.tsx'
import { WorldStage, WorldTrouble } from '../../screen/view/world-stage.tsx'
import { useWorldFrames, WorldView } from '../../screen/view/world-view.ts'
import { loadStep } from '../../stage/load-steps.ts'
import {
  canFishHere,
  type Fisher,
  FightMark,
  FishingPanel,
  HOW_TO_CAST,
  loadFishing,
  useFishingSession,
} from '../fishing/index.ts'
import { LAKE_STEPS } from '../terrain/index.ts'
import { myLine, showTackle, standsAtWater } from './anglers.ts'
import { Buckets } from './buckets.tsx'
import { CastMarks } from './cast-marks.tsx'
import { Caught } from './caught.tsx'
import { Keeper, KeeperSpeech } from './keeper.tsx'
import { LakeDialog, type LakeDialogId } from './lake-dialog.tsx'
import { LakePurse, RainChip, ValleyBanner } from './lake-hud.tsx'
import { lakeWorld, type LakeWorld } from './lake-world.ts'
import { LoadingVeil } from './loading-veil.tsx'
import { ExitSign, GuideBook, SpotNames } from './signs.tsx'
import { useTurnKeys } from './use-turn-keys.ts'
import { useValleyNews } from './use-valley-news.ts'
import './lake-screen.css'

const AREA = 'lago'
const WAIT_FOR_PET_MS = 4000
const STEP = { pet: 7, done: 8 }
const TURN_HINTS = ['Q', 'E'] as const

/** The camera comes nearer to who fishes, and looks further down on the water. */
const NEARER = { out: 0.72, atWater: 0.85 }
const LIFT = 0.22
const FLUID_FPS = 26

/** The valley of lakes, where pets walk and fish. */
export function LakeScreen({ pet, onBack }: Pick<SceneProps, 'pet' | 'onBack'>) {
  const nightness = useNightness()
  const [dialog, setDialog] = useState<LakeDialogId | null>(null)
  useInArea(AREA)

  const [view] = useState(() => new WorldView())
  const fisher = useRef<Fisher | null>(null)
  const fishing = useFishingSession(true, fisher, {
    onDry(landing) {
      const from = fisher.current
      if (from) world?.dry(world.rodTip(from, { x: landing.x - from.x, y: landing.y - from.y }), landing)
    },
  })
  const { phase, caught } = fishing
  const isFighting = phase.kind === 'game'

  const camera = useWorldCamera({
    view,
    zoomKey: 'kiv.lake.zoom',
    isTaken: beginsCast,
    onClick: explain,
    isPatient: true,
  })
  const engine = useWorldEngine<LakeWorld>({
    area: AREA,
    gate: LAKE_SPAWN,
    async build(canvas, options) {
      const { createLakeEngine } = await import('../engine/lake-engine.ts')
      return lakeWorld(await createLakeEngine(canvas, options), canvas)
    },
    async buildFlat(canvas, options) {
      const { createLake2D } = await import('../flat/lake-2d.ts')
      return lakeWorld(await createLake2D(canvas, options), canvas)
    },
    async furnish(lake, onStep, signal) {
      onStep(loadStep(LAKE_STEPS, STEP.pet, 0))
      await until(() => signal.aborted || walkerNow(AREA) !== undefined, WAIT_FOR_PET_MS)
      const me = walkerNow(AREA)
      if (me) lake.follow(me, camera.zoom())
      onStep(loadStep(LAKE_STEPS, STEP.done, 1))
    },
    open() {},
  })
  const { world, isReady, trouble } = engine
  const is3d = world?.kind === '3d'

  /** A press on the water is a cast, for a pet that stands at it with its rod. */
  function beginsCast({ clientX, clientY }: PointerEvent): boolean {
    if (isFighting) return true
    if (phase.kind !== 'idle' || !fishing.ready(fisher.current)) return false
    if (!world?.pickWater(clientX, clientY)?.water) return false
    fishing.beginCharge(world.pick, { clientX, clientY })
    return true
  }

  /** To who came without tackle, or stands too far away, the water would seem dead. */
  function explain(): void {
    const { state } = fishing
    const [me, at] = [fisher.current, view.pointed()]
    if (!me || !at || !waterAt(at)) return
    if (!state) return void loadFishing()
    const missing = !state.rod ? 'uma vara' : !state.hasBucket && 'um balde'
    if (missing)
      showToast(`Para pescar falta ${missing}: compre com a Dona Cida, na barraca da entrada.`, 'info')
    else if (!canFishHere(me)) showToast(HOW_TO_CAST, 'info')
  }

  function frame(me: WalkerState): void {
    const walker = myWalker(AREA)
    const { room } = useWorld.getState()
    if (!world || !walker || !room) return
    fisher.current = me
    const isOut = phase.kind === 'wait' || phase.kind === 'bite'
    const nearer = isOut ? NEARER.out : standsAtWater(walker, me) ? NEARER.atWater : 1
    world.follow(me, camera.zoom() * nearer, isOut || phase.kind === 'charging' ? LIFT : 0)
    showTackle(world, room.walkers, walkTime(), { userId: walker.userId, line: myLine(phase) })
  }
  useWorldFrames(view, AREA, isReady ? world : null, frame)

  const { isRaining, sign } = useValleyNews(isReady, nightness > 0.5)
  useEffect(() => world?.setNight(nightness), [world, nightness])
  useEffect(() => world?.setRain(isRaining ? 1 : 0), [world, isRaining])
  // Where its pictures take long the valley waits for the end of a fight: the fish would move in leaps.
  useEffect(() => {
    if (!isReady || !world) return
    if (isFighting && world.fps() < FLUID_FPS) world.stop()
    else world.start()
  }, [isFighting, isReady, world])

  const arm = useExitWatcher(AREA, isReady)
  const setStick = useAreaMovement(AREA, isReady, () => world?.yaw() ?? 0)
  useTurnKeys((radians) => is3d && camera.turn(radians))

  const overPet = useCallback(
    (walker: Walker, isMine: boolean) =>
      (isMine ? isFighting : walker.fighting) && <FightMark className="lake-fight-mark" />,
    [isFighting],
  )
  const openGuide = () => setDialog({ kind: 'guide' })

  return (
    <WorldStage label="Vale dos Lagos" {...{ engine, view, camera, nightness }}>
      {isReady && world && (
        <>
          <WalkerLayer
            area={AREA}
            extra={overPet}
            among={
              <>
                <Keeper lake={world} openShop={() => setDialog({ kind: 'shop' })} />
                <Buckets onOpen={(owner) => setDialog({ kind: 'bucket', ...owner })} />
              </>
            }
          >
            <div className="world-layer">
              <SpotNames />
              <KeeperSpeech lake={world} />
              <GuideBook onOpen={openGuide} />
              <ExitSign arm={() => arm('campo')} />
              <CastMarks phase={phase} aim={fishing.aimRef} />
            </div>
          </WalkerLayer>
          <WorldHud
            {...{ camera, engine, onBack }}
            canTurn={is3d}
            turnHints={TURN_HINTS}
            lights={is3d ? 'das tochas' : undefined}
            isLive
            state={<FishingPanel phase={phase} onCancel={fishing.cancel} />}
            news={
              <>
                {isRaining && <RainChip />}
                {sign && <ValleyBanner {...sign} />}
              </>
            }
            purse={<LakePurse onGuide={openGuide} />}
          />
          {isCoarsePointer() && <MoveStick onDir={setStick} className="world-stick" />}
        </>
      )}
      {trouble ? (
        <WorldTrouble {...{ trouble, onBack }} name="O Vale dos Lagos" onRetry={engine.tryAgain} />
      ) : (
        <LoadingVeil step={engine.step ?? loadStep(LAKE_STEPS, 1, 0)} isReady={isReady} />
      )}
      {/* The fish doesn't wait for new graphics. */}
      {fishing.overlay}
      {isReady && caught && <Caught {...{ caught, pet }} onClose={fishing.dismissCaught} />}
      {dialog && <LakeDialog open={dialog} onClose={() => setDialog(null)} />}
    </WorldStage>
  )
}
