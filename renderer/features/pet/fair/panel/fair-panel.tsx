import { useEffect, useState } from 'react'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip } from '#core/ui/play/facts.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { formatAmount } from '#core/text/amounts.ts'
import type { BankHealth, StallsState } from '#shared/pet/stalls.ts'
import type { SceneProps } from '../../state/later-rooms.ts'
import { Resting } from '../../widgets/resting.tsx'
import { WorldChat } from '../../world/chat/world-chat.tsx'
import { WorldChatBubbles } from '../../world/chat/world-chat-bubbles.tsx'
import { BackToRoomHeader } from '../../world/countryside/back-header.tsx'
import { AreaScene } from '../../world/scene/area-scene.tsx'
import { buyStall, collectAllStalls, collectStall, startRestock } from '../actions.ts'
import { FairBackdrop } from '../backdrop/fair-backdrop.tsx'
import { FairGarlands, FairNightLights } from '../backdrop/garlands.tsx'
import { freePlace } from '../stall-state.ts'
import { setBuyingSlot, setRestock, useStalls, watchStalls } from '../stalls-store.ts'
import { FairStand } from './fair-stand.tsx'
import { StallCatalogModal } from './stall-catalog.tsx'
import { StallMenu } from './stall-menu.tsx'
import './fair-panel.css'

const BANK_STATUS_LABEL: Record<BankHealth, string> = {
  healthy: 'Banco saudável',
  reduced: 'Banco com reservas baixas',
  critical: 'Banco em crise',
  depleted: 'Banco sem reservas: barracas pausadas',
}

const FIRST_PRICE = 20

/** The market square, where the player's own stand is. In the home column it is a picture. */
export function FairPanel({ pet, variant, onBack, onOpen }: SceneProps) {
  const state = useStalls(({ state }) => state)
  const buyingSlot = useStalls(({ buyingSlot }) => buyingSlot)
  const [menu, setMenu] = useState<Element | null>(null)
  const isRestocking = useStalls(({ restock }) => restock !== null)
  useEffect(watchStalls, [])
  const isHere = useIsHere()
  const live = variant === 'panel'
  const { stalls = [], nextPrice = FIRST_PRICE } = state ?? {}
  const place = freePlace(stalls)
  const closeMenu = () => setMenu(null)

  async function refill(stallType: string): Promise<void> {
    const started = await startRestock(stallType)
    // The game lies over the whole window: nobody wants it who has gone back to what they did before.
    if (!started || !isHere()) return
    closeMenu()
    setRestock(started)
  }

  return (
    <>
      {/* The game over it needs the frames. */}
      <Resting when={isRestocking}>
        <AreaScene
          {...{ pet, variant, onOpen }}
          area="feira"
          backdrop={<FairBackdrop />}
          foreground={<FairGarlands />}
          lights={<FairNightLights />}
          chatOf={(userId) => <WorldChatBubbles userId={userId} />}
          objects={({ width }) => (
            <FairStand
              width={width}
              state={state}
              isOpen={menu !== null}
              onClick={(stand) => (live || !onOpen ? setMenu(menu ? null : stand) : onOpen())}
            />
          )}
          hud={
            <>
              <WorldChat live={live} />
              <FairMoney state={state} />
              <BackToRoomHeader pet={pet} onBack={onBack} />
            </>
          }
        />
      </Resting>
      {live && menu && (
        <StallMenu
          anchor={menu}
          canBuy={place !== null}
          {...{ stalls, nextPrice }}
          onCollect={collectStall}
          onRefill={refill}
          onBuy={() => {
            closeMenu()
            setBuyingSlot(place)
          }}
          onClose={closeMenu}
        />
      )}
      {live && buyingSlot !== null && (
        <StallCatalogModal
          {...{ buyingSlot, pet, nextPrice }}
          ownedTypes={new Set(stalls.map(({ stallType }) => stallType))}
          onBuy={buyStall}
          onClose={() => setBuyingSlot(null)}
        />
      )}
    </>
  )
}

/** How the bank pays, and what waits in the pots. */
function FairMoney({ state }: { state: StallsState | null }) {
  const { bankHealth, totalCoinsInPots = 0 } = state ?? {}
  return (
    <>
      {bankHealth && bankHealth.status !== 'healthy' && (
        <Chip className="fair-bank" data-status={bankHealth.status} title={bankHealth.message}>
          {BANK_STATUS_LABEL[bankHealth.status]}
        </Chip>
      )}
      {totalCoinsInPots > 0 && <CollectAll total={totalCoinsInPots} />}
    </>
  )
}

function CollectAll({ total }: { total: number }) {
  return (
    <Piece
      className="fair-collect"
      title="Recolher moedas de todos os potes da feira"
      onClick={(event) => {
        event.stopPropagation()
        return collectAllStalls()
      }}
    >
      <Icon name="coin" size={15} />
      Recolher tudo (+{formatAmount(total)})
    </Piece>
  )
}
