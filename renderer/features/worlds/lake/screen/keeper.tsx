import { useRef } from 'react'
import { FarmerFigure } from '#art/farmer-figure.tsx'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { pickOne } from '#shared/random.ts'
import { distance } from '#shared/world/geometry.ts'
import { LAKE_SHOP_POS } from '#shared/world/lake/map.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { saySign, useSignBubble } from '../../screen/view/feedback.ts'
import { depthOrder } from '../../screen/view/walker-layer.tsx'
import { isOnScreen, moveWhole, useEachFrame } from '../../screen/view/world-view.ts'
import type { ScreenPoint } from '../../stage/world-controller.ts'
import type { LakeWorld } from './lake-world.ts'

const SIGN = 'cida'
const EARSHOT = 70
const SPEAKS_MS = 3200

const FARMER_LINES = [
  'Bom dia! Vara, isca e balde, tudo aqui na barraca.',
  'Trouxe peixe? Pago bem, ainda mais pelos peixes do dia!',
  'Na lava só aguenta a Vara das Almas. As outras? A linha derrete que é uma beleza.',
  'Dizem que no Brejo, quando chove, aparece peixe que ninguém nunca viu...',
  'A trilha da esquerda volta para o campo. O resto é por sua conta e risco!',
  'Cada lugar do vale tem um peixe que só vive nele. Boa sorte!',
]

function talkToKeeper(openShop: () => void): void {
  const me = walkerNow('lago')
  if (!me || distance(me, LAKE_SHOP_POS) > EARSHOT)
    return saySign(SIGN, 'Chega mais perto, que daqui eu não te escuto!', SPEAKS_MS)
  saySign(SIGN, pickOne(Math.random, FARMER_LINES), SPEAKS_MS)
  openShop()
}

/** Her drawing, cut off at the waist, and how high she is in the valley. */
const FIGURE = { width: 120, height: 116, worldHeight: 1.25 }
/** From the north one would see her through her stall. */
const IN_FRONT = 4

const figureScale = ({ scale }: ScreenPoint) => (FIGURE.worldHeight * scale) / FIGURE.height

/** Calls `place` with where she stands, and hides the element where she can't be seen. */
function useKeeperAnchor<T extends HTMLElement>(
  lake: LakeWorld,
  place: (element: T, point: ScreenPoint) => void,
) {
  const ref = useRef<T>(null)
  useEachFrame(() => {
    const element = ref.current
    if (!element) return
    const point = lake.project(lake.farmer())
    const isSeen = isOnScreen(point) && lake.camera().y > LAKE_SHOP_POS.y + IN_FRONT
    element.style.visibility = isSeen ? '' : 'hidden'
    if (isSeen) place(element, point)
  })
  return ref
}

/** Dona Cida behind the counter of her stall. */
export function Keeper({ lake, openShop }: { lake: LakeWorld; openShop: () => void }) {
  const ref = useKeeperAnchor<HTMLButtonElement>(lake, ({ style }, point) => {
    const scale = figureScale(point)
    const left = point.x - (FIGURE.width / 2) * scale
    const top = point.y - FIGURE.height * scale
    style.transform = `translate(${left.toFixed(1)}px, ${top.toFixed(1)}px) scale(${scale.toFixed(4)})`
    // Her counter stands before her.
    const { x, y, z } = lake.farmer()
    style.zIndex = depthOrder(lake.project({ x, y: y - 1.1, z: z - 0.2 }))
  })
  return (
    <button
      ref={ref}
      type="button"
      className="lake-keeper"
      title="Dona Cida, a fazendeira"
      aria-label="Falar com a Dona Cida"
      onClick={() => talkToKeeper(openShop)}
    >
      <FarmerFigure bare />
    </button>
  )
}

const OVER_HEAD_PX = 6

export function KeeperSpeech({ lake }: { lake: LakeWorld }) {
  const said = useSignBubble(SIGN)
  const ref = useKeeperAnchor<HTMLDivElement>(lake, (element, point) =>
    moveWhole(element, { ...point, y: point.y - FIGURE.height * figureScale(point) - OVER_HEAD_PX }),
  )
  return (
    <div ref={ref} className="world-anchor lake-keeper-says">
      {said && (
        <SpeechBubble key={said} role="status">
          {said}
        </SpeechBubble>
      )}
    </div>
  )
}
