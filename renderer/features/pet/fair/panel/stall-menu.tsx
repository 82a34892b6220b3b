import { useEffect } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { Amount } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { useSecondsLeft } from '#core/ui/play/time.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { findStallType, STALL_TYPES, type StallEntry } from '#shared/pet/stalls.ts'
import { StallArt } from '../art/stall-art.tsx'
import { formatStockTime, stallTone } from '../stall-state.ts'
import { loadStalls, useStalls } from '../stalls-store.ts'
import './stall-menu.css'

interface StallMenuProps {
  /** The stand that it opened from. */
  anchor: Element
  stalls: StallEntry[]
  nextPrice: number
  canBuy: boolean
  onCollect: (stallType: string) => Promise<void>
  onRefill: (stallType: string) => Promise<void>
  onBuy: () => void
  onClose: () => void
}

export function StallMenu({ anchor, stalls, nextPrice, canBuy, onBuy, onClose, ...actions }: StallMenuProps) {
  return (
    <Popover
      anchor={anchor}
      side="right"
      align="center"
      className="stall-menu"
      label="Sua banca"
      onClose={onClose}
    >
      <div data-play="village" className="stall-menu-body">
        <header>
          <h3>Sua banca</h3>
          <span>
            {stalls.length} de {STALL_TYPES.length} barracas
          </span>
        </header>
        {stalls.length > 0 && (
          <ul>
            {stalls.map((stall) => (
              <StallRow key={stall.stallType} stall={stall} {...actions} />
            ))}
          </ul>
        )}
        {canBuy && (
          <button type="button" className="play-piece stall-menu-buy" onClick={onBuy}>
            <Icon name="plus" size={18} />
            Comprar mais uma barraca
            <Amount value={nextPrice} />
          </button>
        )}
      </div>
    </Popover>
  )
}

type StallRowProps = Pick<StallMenuProps, 'onCollect' | 'onRefill'> & { stall: StallEntry }

function StallRow({ stall, onCollect, onRefill }: StallRowProps) {
  const { stallType, stockPct, coinsInPot } = stall
  const name = findStallType(stallType)?.name ?? stallType
  return (
    <li className="stall-row" data-tone={stallTone(stall)}>
      {stall.isUnderConstruction ? (
        <BuildingSite stall={stall} name={name} />
      ) : (
        <>
          <StallArt stallType={stallType} size={44} stockPct={stockPct} />
          <div className="stall-row-text">
            <b>{name}</b>
            <span title={`Estoque: ${Math.round(stockPct)}%`}>
              <Meter
                thin
                label={`Estoque de ${name}`}
                value={Math.max(3, stockPct)}
                max={100}
                tone="var(--dot)"
              />
            </span>
            <small>
              <span>Estoque {Math.round(stockPct)}%</span>
              <span>{formatStockTime(stall.estimatedRemainingSec)}</span>
              <span>
                pote {formatAmount(coinsInPot)}/{formatAmount(stall.potCapacity)}
              </span>
            </small>
          </div>
          <div className="stall-row-buttons" role="group" aria-label={name}>
            <BusyButton
              className="play-piece"
              title="Encher o estoque (minijogo)"
              onClick={() => onRefill(stallType)}
            >
              Encher
            </BusyButton>
            {coinsInPot > 0 && (
              <BusyButton
                className="play-piece"
                title="Recolher as moedas do pote"
                onClick={() => onCollect(stallType)}
              >
                <Amount value={coinsInPot} />
              </BusyButton>
            )}
          </div>
        </>
      )}
    </li>
  )
}

/** Counts down by itself: the server is asked only now and then. */
function BuildingSite({ stall, name }: { stall: StallEntry; name: string }) {
  const at = useStalls(({ at }) => at)
  const left = useSecondsLeft(at + 1000 * stall.constructionRemainingSec)
  useEffect(() => {
    if (!left) void loadStalls({ quiet: true })
  }, [left])
  return (
    <>
      <StallArt stallType={stall.stallType} size={44} isUnderConstruction constructionRemainingSec={left} />
      <div className="stall-row-text">
        <b>{name}</b>
        <small>Em obras: faltam {left}s</small>
      </div>
    </>
  )
}
