import { type CSSProperties, type ReactNode, useCallback, useEffect, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { takeKeyboard } from '#core/ui/layers/keyboard.ts'
import { lazily } from '#core/ui/loading/lazily.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { SpeechBubble } from '#core/ui/play/voices.tsx'
import { useActivePet, useCalmMode, useMarketNav } from '#features/pet/index.ts'
import { CoinChip, CrisisTag, Resting } from '#features/pet/widgets/index.ts'
import {
  isCoarsePointer,
  MoveStick,
  type ProjectPrint,
  useBubbles,
  useMoveKeys,
  useSpreadLabels,
  useWorld,
  WalkerTrails,
} from '#features/pet/world/index.ts'
import {
  AUCTIONEER_POS,
  AUCTIONEER_REACH,
  BANKER_POS,
  type BankRoom,
  isBankFloor,
  LUXURY_NPC_POS,
} from '#shared/casino/bank.ts'
import { pickOne } from '#shared/random.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { walkerPosition } from '#shared/world/walking.ts'
import { closeAuction, enterBank, leaveBank, openAuction, stopInBank, walkInBank } from '../actions.ts'
import { AuctioneerNpc } from '../art/auctioneer.tsx'
import { BankBackdrop } from '../art/bank-backdrop.tsx'
import { BankerNpc } from '../art/banker.tsx'
import { JewelerNpc } from '../art/jeweler.tsx'
import { bankTime, myBankWalker, useBank } from '../store.ts'
import { BankWalker, shareOfHall } from './bank-walker.tsx'
import { BANKER_CRISIS_QUOTES, BANKER_QUOTES, TOO_FAR } from './talk.ts'
import './bank-square.css'

const AuctionHouse = lazily(async () => (await import('../auction/auction-house.tsx')).AuctionHouse)
const LuxuryShop = lazily(async () => (await import('../luxury/luxury-shop.tsx')).LuxuryShop)

const PET = { share: 0.12, leastPx: 38 }
const TRAIL = { step: 16, size: 0.012 }
const BANKER_SAYS_MS = 4200
const TOO_FAR_MS = 2600
/** While the room isn't known. */
const USUAL_LEVEL = 4

const closeLuxury = () => useBank.setState({ luxuryOpen: false })

function positionOfMine() {
  const mine = myBankWalker()
  return mine && walkerPosition(mine, bankTime())
}

const projectPrint: ProjectPrint = (print, width, height) => {
  const { x, y } = shareOfHall(print)
  return { x: x * width, y: y * height, s: TRAIL.size * width }
}

const spot = (point: Point): CSSProperties => {
  const { x, y } = shareOfHall(point)
  return { left: `${100 * x}%`, top: `${100 * y}%` }
}

/** The bank's hall, in which everybody's pets walk. */
export function BankSquare({ onLeave }: { onLeave: () => void }) {
  const pet = useActivePet()
  const room = useBank(({ room }) => room)
  const auctionOpen = useBank(({ auctionOpen }) => auctionOpen)
  const luxuryOpen = useBank(({ luxuryOpen }) => luxuryOpen)
  const isElsewhere = useMarketNav(({ scene }) => scene !== 'room')
  const isLedElsewhere = useWorld(({ ledElsewhere }) => room !== null && ledElsewhere > room.now)
  const crisis = room?.crisis === true
  const isCovered = auctionOpen || luxuryOpen

  useEffect(() => {
    void enterBank()
    return leaveBank
  }, [])
  // The pet has set out for the fair or a field from the room beside this, or on another computer.
  useEffect(() => {
    if (isElsewhere || isLedElsewhere) onLeave()
  }, [isElsewhere, isLedElsewhere, onLeave])

  if (!pet) return null
  return (
    <div className="bank-square">
      <header>
        <button type="button" className="btn secondary sm" onClick={onLeave}>
          <Icon name="door" size={16} />
          Sair do banco
        </button>
        <PanelTitle>Banco</PanelTitle>
        {crisis && (
          <CrisisTag title="Banco em crise financeira: todos os preços e taxas subiram 20%">
            CRISE: PREÇOS +20%
          </CrisisTag>
        )}
        <CoinChip />
      </header>
      <Hall room={room} isCovered={isCovered} />
      <p>Ande com W A S D ou as setas. Chegue perto da leiloeira (à direita) para abrir o leilão.</p>
      {auctionOpen && (
        <FailsAlone label="leilão" onClose={closeAuction}>
          <AuctionHouse pet={pet} />
        </FailsAlone>
      )}
      {luxuryOpen && (
        <FailsAlone label="loja de luxo" onClose={closeLuxury}>
          <LuxuryShop pet={pet} crisis={crisis} onClose={closeLuxury} />
        </FailsAlone>
      )}
    </div>
  )
}

function Hall({ room, isCovered }: { room: BankRoom | null; isCovered: boolean }) {
  const myId = useSession(({ user }) => user?.id)
  const calm = useCalmMode()
  const [measure, { width }] = useElementSize({ width: 0, height: 0 })
  const [pets, setPets] = useState<Element | null>(null)
  useSpreadLabels(pets, !isCovered && (room?.walkers.length ?? 0) > 1, '.bank-label > div')
  const { say, bubble } = useBubbles()
  const { setStick } = useMoveKeys({
    enabled: !isCovered,
    me: positionOfMine,
    isFloor: isBankFloor,
    move: walkInBank,
    stop: stopInBank,
  })
  // Its keys would be the panel's, which has the focus on a tab.
  const attach = useCallback(
    (element: HTMLDivElement | null) => {
      measure(element)
      takeKeyboard(element)
    },
    [measure],
  )

  const level = room?.vault ?? USUAL_LEVEL
  const crisis = room?.crisis === true
  const bankerSays = bubble('banker')
  // Of two pets in one place, the later is in front.
  const walkers = room?.walkers.toSorted((a, b) => Number(a.userId === myId) - Number(b.userId === myId))

  function askBanker(): void {
    say('banker', pickOne(Math.random, crisis ? BANKER_CRISIS_QUOTES : BANKER_QUOTES), BANKER_SAYS_MS)
  }

  function askAuctioneer(): unknown {
    const me = positionOfMine()
    if (me && distance(me, AUCTIONEER_POS) <= AUCTIONEER_REACH) return openAuction()
    return say(`me:${myId}`, TOO_FAR, TOO_FAR_MS)
  }

  return (
    <div
      ref={attach}
      className="bank-stage"
      data-world
      role="group"
      aria-label="Salão do banco"
      tabIndex={-1}
    >
      <Resting when={calm || isCovered}>
        <BankBackdrop level={level} crisis={crisis} />
        <Trails room={room} />
        <span
          className="bank-npc"
          style={spot(LUXURY_NPC_POS)}
          title="Loja de Luxo: em breve"
          aria-disabled
          role="img"
          aria-label="Loja de Luxo: em breve"
        >
          <JewelerNpc />
          <Tag>Em breve</Tag>
        </span>
        <NpcButton
          at={BANKER_POS}
          title="Sir Ambrósio, dono do banco"
          label="Falar com o dono do banco"
          onClick={askBanker}
        >
          <BankerNpc level={level} crisis={crisis} />
        </NpcButton>
        <NpcButton
          at={AUCTIONEER_POS}
          title="Dona Rafaela, a leiloeira"
          label="Falar com a leiloeira"
          onClick={askAuctioneer}
        >
          <AuctioneerNpc />
        </NpcButton>
        <div ref={setPets} className="bank-walkers">
          {width > 0 &&
            walkers?.map((walker) => (
              <BankWalker
                key={walker.userId}
                walker={walker}
                size={Math.max(PET.leastPx, PET.share * width)}
                calm={calm}
                isMine={walker.userId === myId}
                bubble={bubble(`me:${walker.userId}`)}
              />
            ))}
          {bankerSays && (
            <span className="bank-says" style={spot(BANKER_POS)} role="status">
              <SpeechBubble key={bankerSays}>{bankerSays}</SpeechBubble>
            </span>
          )}
        </div>
      </Resting>
      {isCoarsePointer() && <MoveStick onDir={setStick} />}
    </div>
  )
}

function Trails({ room }: { room: BankRoom | null }) {
  const offset = useBank(({ offset }) => offset)
  return (
    <WalkerTrails walkers={room?.walkers ?? []} offset={offset} project={projectPrint} step={TRAIL.step} />
  )
}

interface NpcButtonProps {
  at: Point
  title: string
  label: string
  onClick: () => unknown
  children: ReactNode
}

function NpcButton({ at, title, label, onClick, children }: NpcButtonProps) {
  return (
    <button
      type="button"
      className="bank-npc"
      style={spot(at)}
      title={title}
      aria-label={label}
      onClick={(event) => {
        event.stopPropagation()
        onClick()
      }}
    >
      {children}
    </button>
  )
}
