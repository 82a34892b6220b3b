/*
 * Frames the stall: a bar with two tabs, the list of wanted fish that can be opened above either
 * of them, and the shelf or the buyer below. The fishing state lives in the store, which
 * lookAtStall fills on opening, and the children read it as a prop. What the user has picked or
 * not yet read is kept here, because changing tabs unmounts the child that shows it.
 */
import { useState } from 'react'
import { FarmerFigure } from '#art/farmer-figure.tsx'
import { Tabs } from '#core/ui/controls/controls.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { CoinChip } from '#features/pet/widgets/index.ts'
import type { FishSale } from '#shared/world/lake/fishing.ts'
import { type BaitId, BUCKET_SIZE } from '#shared/world/lake/tackle.ts'
import { FarmSheet } from '../../../screen/panels/farm-sheet.tsx'
import { SheetTitle } from '../../../screen/panels/sheet-title.tsx'
import { load, useFishing } from '../../fishing/store.ts'
import type { LakeDialogProps } from '../index.ts'
import { FishBuyer } from './fish-buyer.tsx'
import { TackleShelf } from './tackle-shelf.tsx'
import { WantedFish } from './wanted-fish.tsx'
import './fish-shop.css'

const TITLE = 'Banquinha da Dona Cida'

/**
 * What load returns isn't used; the store is asked afterwards whether there is a state. Throwing
 * is what makes useLoad see a failure. A state from an earlier visit is enough to pass.
 */
async function lookAtStall(): Promise<true> {
  await load()
  if (useFishing.getState().state) return true
  throw new Error('A Dona Cida não respondeu. Confira a sua conexão.')
}

/** Dona Cida's stall: tackle for coins, and coins for fish. */
export function FishShop({ onClose }: LakeDialogProps) {
  // As soon as the store has a state the stall is shown, even while a fresh load is still running.
  // The loading view is only for when there is none.
  const state = useFishing(({ state }) => state)
  const opening = useLoad(lookAtStall, [])
  const [tab, setTab] = useState<'buy' | 'sell'>('buy')
  const [showsWanted, setShowsWanted] = useState(false)
  // Baits that were never touched are missing here, and the shelf puts its own starting amount in
  // their place.
  const [amounts, setAmounts] = useState<Partial<Record<BaitId, number>>>({})
  // Outlasts a look at the other tab, and goes when the user confirms it or the shop is unmounted.
  const [receipt, setReceipt] = useState<FishSale | null>(null)
  const count = state?.bucket.length ?? 0
  return (
    <FarmSheet
      mood="lake"
      className="fish-shop"
      label={TITLE}
      title={
        <SheetTitle
          art={
            <span className="fish-shop-keeper">
              <FarmerFigure />
            </span>
          }
          sub="Iscas, varas e o melhor preço por peixe fresco da região."
        >
          {TITLE}
        </SheetTitle>
      }
      headEnd={<CoinChip />}
      onClose={onClose}
      size="lg"
    >
      <div className="fish-shop-bar">
        <Tabs
          label="Na banquinha"
          tabs={[
            { id: 'buy', label: 'Comprar' },
            { id: 'sell', label: `Vender peixes (${count}/${BUCKET_SIZE})` },
          ]}
          value={tab}
          onChange={setTab}
        />
        <button
          type="button"
          className="btn sm secondary"
          aria-pressed={showsWanted}
          onClick={() => setShowsWanted(!showsWanted)}
        >
          Quais peixes estão pagando mais hoje?
        </button>
      </div>
      {state ? (
        <>
          {showsWanted && <WantedFish {...state} />}
          {tab === 'buy' ? (
            <TackleShelf
              state={state}
              amounts={amounts}
              onAmount={(bait, amount) => setAmounts({ ...amounts, [bait]: amount })}
            />
          ) : (
            <FishBuyer state={state} receipt={receipt} onReceipt={setReceipt} />
          )}
        </>
      ) : (
        <Loaded from={opening}>{() => null}</Loaded>
      )}
    </FarmSheet>
  )
}
