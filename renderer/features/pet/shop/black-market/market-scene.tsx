import { type MouseEvent, useCallback, useEffect, useEffectEvent, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { takeKeyboard } from '#core/ui/layers/keyboard.ts'
import { Piece } from '#core/ui/play/pieces.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { PetActorSlot } from '../../room/actor.tsx'
import { asButton } from '../../room/as-button.ts'
import { ActorBubble } from '../../room/voices.tsx'
import type { SceneProps } from '../../state/later-rooms.ts'
import { setShopOpen, useMarketNav } from '../../state/scene.ts'
import { useCalmMode, usePet } from '../../state/store.ts'
import { later } from '../../state/timers.ts'
import { PetRecordFigure } from '../../widgets/figures.tsx'
import { WALK_MS } from '../../widgets/walk-out.ts'
import { MarketBackdrop, MerchantArt } from './art.tsx'
import {
  MERCHANT_CRISIS_LINES,
  MERCHANT_DISMISSALS,
  MERCHANT_GREETINGS,
  MERCHANT_THANKS,
  pickMerchantLine,
} from './lines.ts'
import { MarketModal } from './market-modal.tsx'
import { useMarketOffers } from './offers.ts'
import '../../room/room-frame.css'
import './market.css'

const TALK_MS = 2200
const PET_SHARE = 0.36
const PET_X = 27
/** Of the pet's size. */
const MERCHANT = { size: 1.06, bubble: 1.02 }

function useMerchant() {
  const [line, setLine] = useState(() => pickMerchantLine(MERCHANT_GREETINGS))
  const [finished, setFinished] = useState('')
  useEffect(() => later(TALK_MS, () => setFinished(line)), [line])
  const speak = (lines: string[]) => setLine((shown) => pickMerchantLine(lines, shown))
  return { line, talking: finished !== line, speak }
}

/** Clicks on these are none on the scene behind. */
const ownClick = (handle: () => void) => (event: MouseEvent) => {
  event.stopPropagation()
  handle()
}

export function BlackMarketScene({ pet, variant, onBack, onOpen }: SceneProps) {
  const { line, talking, speak } = useMerchant()
  const { buy, ...stall } = useMarketOffers(() => speak(MERCHANT_CRISIS_LINES))
  const [measure, { width }] = useElementSize({ width: 0, height: 0 })
  const [root, setRoot] = useState<HTMLElement | null>(null)
  const attach = useCallback(
    (element: HTMLElement | null) => {
      setRoot(element)
      measure(element)
    },
    [measure],
  )
  useEffect(() => takeKeyboard(variant === 'panel' ? root : null), [variant, root])
  const [isLeaving, setLeaving] = useState(false)
  const [bought, setBought] = useState({ thisTalk: false, thisVisit: false })
  const isShopOpen = useMarketNav(({ shopOpen }) => shopOpen)
  const { mood, speech } = usePet(({ mood, speech }) => ({ mood, speech }))
  const calm = useCalmMode()
  const size = Math.round(width * PET_SHARE)
  const merchantSize = Math.round(size * MERCHANT.size)
  const goBack = useEffectEvent(onBack)
  useEffect(() => (isLeaving ? later(WALK_MS, () => goBack()) : undefined), [isLeaving])

  function talk(): void {
    if (isLeaving) return
    setBought({ ...bought, thisTalk: false })
    setShopOpen(true)
    if (onOpen) onOpen()
    else speak(MERCHANT_GREETINGS)
  }

  async function buySlot(slot: number): Promise<void> {
    if (!(await buy(slot))) return
    setBought({ thisTalk: true, thisVisit: true })
    speak(MERCHANT_THANKS)
  }

  function closeShop(): void {
    setShopOpen(false)
    if (!bought.thisTalk) speak(MERCHANT_DISMISSALS)
  }

  function leave(): void {
    if (isLeaving) return
    setShopOpen(false)
    if (!bought.thisVisit) speak(MERCHANT_DISMISSALS)
    if (calm) onBack()
    else setLeaving(true)
  }

  return (
    <>
      <div
        ref={attach}
        className={classes('pet-scene market-scene', `v-${variant}`, calm && 'calm')}
        title={onOpen && `Abrir ${pet.name}`}
        {...(asButton(onOpen) ?? {
          tabIndex: -1,
          role: 'group',
          'aria-label': 'Mercado Negro',
          'data-world': true,
        })}
      >
        <MarketBackdrop />
        {width > 0 && (
          <>
            {/* By its key, the walk out is a new animation. */}
            <PetActorSlot
              key={String(isLeaving)}
              x={PET_X}
              size={size}
              className={isLeaving ? 'leave-left' : 'return-left'}
            >
              <PetRecordFigure {...{ pet, mood, size }} pose={isLeaving ? 'walk' : null} flip={isLeaving} />
              <span className="pet-actor-tag mine">{pet.name}</span>
            </PetActorSlot>
            <PetActorSlot x={74} size={merchantSize}>
              <button
                type="button"
                className="market-merchant-button"
                title="Negociar com o comerciante"
                aria-label="Negociar com o comerciante"
                onClick={ownClick(talk)}
              >
                <MerchantArt size={merchantSize} talking={talking} />
              </button>
              <span className="pet-actor-tag">Comerciante</span>
            </PetActorSlot>
            {/* There is room for the words of one. */}
            <ActorBubble
              {...(speech
                ? { x: PET_X, height: size, ...speech }
                : {
                    x: 68,
                    height: Math.round(merchantSize * MERCHANT.bubble * (90 / 80)),
                    id: line,
                    text: line,
                  })}
            />
          </>
        )}
        <Piece
          className="scene-walk"
          title="Voltar ao cômodo"
          aria-label="Voltar ao cômodo"
          // Disabled, it would lose the keyboard before the room can take it.
          aria-disabled={isLeaving || undefined}
          onClick={ownClick(leave)}
        >
          <Icon name="home" size={18} />
        </Piece>
      </div>
      {variant === 'panel' && isShopOpen && (
        <MarketModal {...stall} line={line} onBuy={buySlot} onClose={closeShop} />
      )}
    </>
  )
}
