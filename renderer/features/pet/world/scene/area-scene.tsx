import { type ReactNode, useCallback, useEffect, useMemo, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { takeKeyboard } from '#core/ui/layers/keyboard.ts'
import { classes, cssVars } from '#core/ui/play/style.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import type { ActivePet } from '#shared/pet/records.ts'
import { FLAT_AREAS } from '#shared/world/flat-areas.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import type { Walker } from '#shared/world/room.ts'
import { walkerPosition, type WalkerState } from '#shared/world/walking.ts'
import { asButton } from '../../room/as-button.ts'
import type { SceneProps } from '../../state/later-rooms.ts'
import { petAreas } from '../../state/later-rooms.ts'
import { useCalmMode } from '../../state/store.ts'
import { useNightness } from '../clock.ts'
import { KeysHint } from '../input/keys-hint.tsx'
import { MoveStick } from '../input/move-stick.tsx'
import { useAreaMovement } from '../input/use-area-movement.ts'
import { isCoarsePointer } from '../input/world-on-screen.ts'
import { type ProjectPrint, WalkerTrails } from '../trails/walker-trails.tsx'
import { enterArea, leaveArea } from '../walking/actions.ts'
import { myWalker, useWorld, walkTime } from '../walking/store.ts'
import { ExitButton, useExitWatcher } from './exits.tsx'
import { PetSpeech } from './pet-speech.tsx'
import { useSpreadLabels } from './spread-labels.ts'
import { useBubbles } from './use-bubbles.ts'
import { WalkerLabel } from './walker-label.tsx'
import { MAP_H, MAP_W, type WalkerExtra, WalkerSprite } from './walker-sprite.tsx'
import '../../room/room-frame.css'
import './area-scene.css'

/** Of the scene's width. */
const PET_SHARE = 0.11
const LEAST_PET_PX = 30
const LABEL_HEIGHT = 0.92
const TRAIL = { step: 16, size: 0.012 }

/** What the scene tells those who add to it. */
export interface AreaSceneContext {
  live: boolean
  /** In pixels. */
  width: number
  /** The width of a pet, in map units. */
  petSize: number
  /** Where the user's walker is at this moment. */
  me: () => WalkerState | undefined
  distanceTo: (point: Point) => number
  /** A point of the window, in map units. */
  toMap: (clientX: number, clientY: number) => Point
  /** The key `me:` and a user's id is the bubble over their walker. */
  say: (key: string, text: string, ms?: number) => void
  bubble: (key: string) => string | undefined
}

type Slot = (context: AreaSceneContext) => ReactNode

interface AreaSceneProps extends Pick<SceneProps, 'pet' | 'variant' | 'onOpen'> {
  area: keyof typeof FLAT_AREAS
  className?: string
  // The layers from back to front; the walkers come before the foreground.
  backdrop?: ReactNode
  scenery?: ReactNode
  /** Stands among the walkers: its `z-index` is its y on the map. */
  objects?: Slot
  foreground?: ReactNode
  /** Shown by night. */
  lights?: ReactNode
  labels?: Slot
  hud?: ReactNode
  walkerExtra?: WalkerExtra
  /** What somebody says, over their walker. */
  chatOf?: (userId: string) => ReactNode
}

/** The user's own pet, where nobody else is known. */
const previewWalker = (pet: ActivePet, userId: string | undefined, { x, y }: Point): Walker => ({
  userId: userId || 'eu',
  name: pet.name || 'Mascote',
  petName: pet.name || 'Mascote',
  level: pet.level,
  stage: pet.stage,
  appearance: pet.appearance,
  accessories: pet.accessories,
  sleeping: pet.sleeping,
  x,
  y,
  tx: x,
  ty: y,
  since: 0,
})

function useWalkers({ area, variant, pet }: AreaSceneProps, myId: string | undefined): Walker[] {
  const walkers = useWorld(({ room }) => (variant === 'panel' && room?.area === area ? room.walkers : null))
  const preview = useMemo(() => [previewWalker(pet, myId, FLAT_AREAS[area].spawn)], [pet, myId, area])
  return walkers ?? preview
}

/** A flat area with everybody's pets. Only in the panel one joins them; in the home column it is a picture. */
export function AreaScene(props: AreaSceneProps) {
  const { area, variant, pet, onOpen, backdrop, scenery, objects, foreground, lights, labels, hud } = props
  const live = variant === 'panel'
  const calm = useCalmMode()
  const nightness = useNightness()
  const myId = useSession(({ user }) => user?.id)
  const walkers = useWalkers(props, myId)
  const [measure, { width }] = useElementSize({ width: 0, height: 0 })
  const size = Math.max(LEAST_PET_PX, PET_SHARE * width)
  // Until then no pet is there to walk out, and whoever asked for it would wait in vain.
  const isIn = useWorld(({ room }) => room?.area === area)
  const arm = useExitWatcher(area, live)
  const setStick = useAreaMovement(area, live)
  const [root, setRoot] = useState<HTMLElement | null>(null)
  useSpreadLabels(root, live && walkers.length > 1)
  useEffect(() => takeKeyboard(live ? root : null), [live, root])
  const { say, bubble } = useBubbles()
  const attach = useCallback(
    (element: HTMLElement | null) => {
      setRoot(element)
      measure(element)
    },
    [measure],
  )

  useEffect(() => {
    if (!live) return
    void enterArea(area)
    return leaveArea
  }, [area, live])

  const me = () => {
    const mine = myWalker(area)
    return mine && walkerPosition(mine, walkTime())
  }
  const context: AreaSceneContext = {
    live,
    width,
    petSize: width ? (size / width) * MAP_W : 50,
    me,
    distanceTo(point) {
      const at = me()
      if (at) return distance(at, point)
      return live ? Infinity : 0
    },
    toMap(clientX, clientY) {
      const box = root?.getBoundingClientRect()
      if (!box) return { x: 0, y: 0 }
      return { x: ((clientX - box.left) / box.width) * MAP_W, y: ((clientY - box.top) / box.height) * MAP_H }
    },
    say,
    bubble,
  }

  return (
    <div
      ref={attach}
      className={classes(
        'pet-scene wld-scene',
        `wld-${area}`,
        `v-${variant}`,
        calm && 'calm',
        !live && 'clickable',
        props.className,
      )}
      style={cssVars({ night: nightness })}
      {...(live
        ? {
            tabIndex: -1,
            role: 'group',
            'aria-label': FLAT_AREAS[area].name,
            'data-world': true,
          }
        : { title: 'Abrir o mascote', ...asButton(onOpen) })}
    >
      <div className="wld-layer is-still">{backdrop}</div>
      {scenery && <div className="wld-layer is-still">{scenery}</div>}
      {width > 0 && (
        <div className="wld-layer wld-ground">
          <AreaTrails walkers={walkers} />
          {objects?.(context)}
          {walkers.map((walker) => (
            <WalkerSprite key={walker.userId} {...{ walker, size, calm }} extra={props.walkerExtra} />
          ))}
        </div>
      )}
      <div className="wld-layer" aria-hidden>
        {foreground}
      </div>
      {nightness > 0 && (
        <>
          <div className="wld-layer wld-night" style={{ opacity: nightness }} />
          {lights && (
            <div className="wld-layer" style={{ opacity: nightness }}>
              {lights}
            </div>
          )}
        </>
      )}
      {width > 0 && (
        <div className="wld-layer wld-labels" style={cssVars({ h: `${LABEL_HEIGHT * size}px` })}>
          {walkers.map((walker) => {
            const isMine = walker.userId === myId || (walkers.length === 1 && walker.userId === 'eu')
            return (
              <WalkerLabel
                key={walker.userId}
                walker={walker}
                isMine={isMine}
                name={isMine ? (live ? 'Você' : pet.name) : walker.name}
                bubble={bubble(`me:${walker.userId}`)}
              >
                {props.chatOf?.(walker.userId)}
                {isMine && <PetSpeech />}
              </WalkerLabel>
            )
          })}
          {live &&
            isIn &&
            FLAT_AREAS[area].exits
              .filter(({ to }) => petAreas.has(to))
              .map((exit) => <ExitButton key={exit.to} {...{ area, exit, arm }} />)}
          {labels?.(context)}
          {live && <KeysHint />}
        </div>
      )}
      <div className="wld-layer wld-hud">{hud}</div>
      {live && isCoarsePointer() && <MoveStick onDir={setStick} />}
    </div>
  )
}

const projectPrint: ProjectPrint = ({ x, y }, width, height) => ({
  x: (x / MAP_W) * width,
  y: (y / MAP_H) * height,
  s: TRAIL.size * width,
})

function AreaTrails({ walkers }: { walkers: readonly Walker[] }) {
  const offset = useWorld(({ offset }) => offset)
  return <WalkerTrails {...{ walkers, offset }} project={projectPrint} step={TRAIL.step} />
}
