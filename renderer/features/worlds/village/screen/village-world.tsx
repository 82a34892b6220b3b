import { useEffect, useState } from 'react'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { lazily } from '#core/ui/loading/lazily.ts'
import type { SceneProps } from '#features/pet/index.ts'
import {
  isCoarsePointer,
  MoveStick,
  stopWalking,
  useAreaMovement,
  useNightness,
} from '#features/pet/world/index.ts'
import { VILLAGE_SPAWN } from '#shared/world/arrivals.ts'
import { CAVE_MIN_LEVEL } from '#shared/world/cave/map.ts'
import { CAVE_GATE, type ShopId, VILLAGE_PLAZA } from '#shared/world/village.ts'
import { NextStepCard } from '../../hud/stats-card.tsx'
import { FarmTestMenu } from '../../hud/test-menu.tsx'
import { FarmToolbar } from '../../hud/tool-bar.tsx'
import { FarmWallet } from '../../hud/wallet.tsx'
import { until, walkerNow } from '../../screen/entry/start-world.ts'
import { useCurtain } from '../../screen/entry/use-curtain.ts'
import { useInArea } from '../../screen/entry/use-in-area.ts'
import { useWorldEngine } from '../../screen/entry/use-world-engine.ts'
import { useHand } from '../../screen/hand/use-hand.ts'
import { owlCaveWarningPages } from '../../screen/owl/owl-pages.ts'
import { OwlTalk } from '../../screen/owl/owl-talk.tsx'
import { OpenPanel, type WorldPanels } from '../../screen/panels/open-panel.tsx'
import { createCameraLead } from '../../screen/view/camera-lead.ts'
import { saySign, useFeedback } from '../../screen/view/feedback.ts'
import { useWorldCamera } from '../../screen/view/use-world-camera.ts'
import { WalkerLayer } from '../../screen/view/walker-layer.tsx'
import { VisitButton, Welcome, WorldHud } from '../../screen/view/world-hud.tsx'
import { WorldStage, WorldTrouble } from '../../screen/view/world-stage.tsx'
import { useWorldFrames, WorldView } from '../../screen/view/world-view.ts'
import { destination, forgetWay } from '../../screen/walks/walk-there.ts'
import { loadStep } from '../../stage/load-steps.ts'
import * as farm from '../../stores/farm-actions.ts'
import { useFarm } from '../../stores/farm.ts'
import type { VillageController } from '../engine/village-controller.ts'
import { VILLAGE_LOADING_STEPS } from '../load-steps.ts'
import { VillageShopPanel } from '../shops/index.ts'
import { villageOutlook } from './outlook.ts'
import { useCaveWarning } from './use-cave-warning.ts'
import { useVillageRoads } from './use-village-roads.ts'
import { VillageAwning } from './village-awning.tsx'
import { VillageSigns } from './village-signs.tsx'

const AREA = 'vila'
const TITLE = 'Vila da Colheita'
const VILLAGE_INTRO_MS = 3000
const VILLAGE_OUTRO_MS = 1000
const WAIT_FOR_PET_MS = 4000
const CURTAIN = { opensMs: 1000, liveAfterMs: 2500, closesMs: VILLAGE_OUTRO_MS }
const STEP = { pet: 7, done: 8 }

/** Of the farm's panels those that open here, too. The counters open the planner. */
const PANELS: WorldPanels = {
  bag: lazily(async () => (await import('../../bag/inventory-panel.tsx')).InventoryPanel),
  diary: lazily(async () => (await import('../../farm/diary/farm-diary.tsx')).FarmDiary),
  visit: lazily(async () => (await import('../../farm/visits/visit-farm-panel.tsx')).VisitFarmPanel),
}

export function VilaWorld({ pet, onBack }: SceneProps) {
  const nightness = useNightness()
  const level = useFarm(({ s }) => s?.level ?? 1)
  const panel = useFarm(({ ui }) => ui)
  const [shop, setShop] = useState<ShopId | null>(null)

  // Once the pet is in: a line that kept it outside would have lost this, too, and with it tool bar and cave.
  useInArea(AREA, farm.load)
  useEffect(() => () => farm.open(null), [])

  const [view] = useState(() => new WorldView())
  const camera = useWorldCamera({ view, zoomKey: 'kiv.vila.zoom' })
  const engine = useWorldEngine<VillageController>({
    area: AREA,
    gate: VILLAGE_SPAWN,
    async build(canvas, options) {
      const { createVillageEngine } = await import('../engine/village-engine.ts')
      return createVillageEngine(canvas, options)
    },
    async furnish(_, onStep, signal) {
      onStep(loadStep(VILLAGE_LOADING_STEPS, STEP.pet, 0))
      await until(() => signal.aborted || walkerNow(AREA) !== undefined, WAIT_FOR_PET_MS)
      onStep(loadStep(VILLAGE_LOADING_STEPS, STEP.done, 1))
    },
    open(world, me) {
      if (me) {
        world.follow(me, camera.zoom())
        view.headFor(me, VILLAGE_PLAZA)
      }
      world.face(VILLAGE_PLAZA)
      world.intro(VILLAGE_INTRO_MS)
    },
  })
  const { world, isReady, trouble } = engine
  const [lead] = useState(() =>
    createCameraLead(({ me, heading }) => {
      const end = destination(AREA)
      return me && end ? villageOutlook(me, end, heading) : null
    }),
  )
  useWorldFrames(view, AREA, isReady ? world : null, (me) => {
    world!.follow(me, camera.zoom())
    lead.step(view)
  })

  const { curtain, isLive, leave } = useCurtain({ world, isReady, ...CURTAIN })
  const isCaveOpen = level >= CAVE_MIN_LEVEL
  const walkRoad = useVillageRoads({ isLive, isCaveOpen, take: (road) => void leave(road) })
  const warning = useCaveWarning({
    world,
    isQuiet: isLive && !shop && !panel,
    onMeet() {
      stand()
      world?.face(CAVE_GATE)
    },
  })
  const isActing = isLive && !shop && !warning.isTalking
  const setStick = useAreaMovement(AREA, isActing && !panel, () => lead.steeringYaw(view))
  useHand({ isLive: isActing, openBag: () => farm.open('bag') })

  useEffect(() => world?.setNight(nightness), [world, nightness])
  useEffect(() => world?.setCaveOpen(isCaveOpen), [world, isCaveOpen])

  /** Or the pet would walk out of the village behind what is open. */
  function stand(): void {
    forgetWay()
    stopWalking()
  }
  function openShop(id: ShopId): void {
    // A counter shows nothing without it.
    if (!useFarm.getState().s) {
      saySign(id, 'Sua bolsa ainda não chegou. Tente de novo daqui a pouco.')
      return void farm.load()
    }
    stand()
    useFeedback.setState({ bubble: null })
    setShop(id)
  }

  const closeShop = () => setShop(null)
  return (
    <WorldStage label={TITLE} {...{ engine, view, camera, nightness }}>
      {isReady && (
        <>
          <WalkerLayer area={AREA}>
            <div className="world-layer">
              <VillageSigns
                level={level}
                onShop={openShop}
                onRoad={walkRoad}
                onLook={(at) => lead.look(view, at)}
              />
            </div>
          </WalkerLayer>
          <WorldHud
            {...{ camera, engine, isLive, onBack }}
            lights="dos lampiões"
            state={
              <>
                <NextStepCard />
                <FarmTestMenu />
              </>
            }
            news={
              <Welcome
                title={TITLE}
                greeting={nightness > 0.5 ? 'Os lampiões já estão acesos' : 'Dia de feira na praça'}
                fromMs={600}
                toMs={3900}
              />
            }
            purse={<FarmWallet />}
            hand={<FarmToolbar />}
            ways={<VisitButton />}
          />
          {isLive && isCoarsePointer() && <MoveStick onDir={setStick} className="world-stick" />}
          <OpenPanel among={PANELS} />
          {shop && (
            <FailsAlone label="loja" onClose={closeShop}>
              <VillageShopPanel id={shop} onClose={closeShop} />
            </FailsAlone>
          )}
          {warning.isTalking && (
            <OwlTalk pages={owlCaveWarningPages(pet.name || 'seu mascote')} onDone={warning.end} />
          )}
        </>
      )}
      {trouble ? (
        <WorldTrouble {...{ trouble, onBack }} name="A Vila" onRetry={engine.tryAgain} />
      ) : (
        <VillageAwning curtain={curtain} step={engine.step ?? loadStep(VILLAGE_LOADING_STEPS, 1, 0)} />
      )}
    </WorldStage>
  )
}
