import type { ReactNode } from 'react'
import { AuctioneerNpc } from '#features/casino/bank/art/auctioneer.tsx'
import { BankBackdrop } from '#features/casino/bank/art/bank-backdrop.tsx'
import { BankerNpc } from '#features/casino/bank/art/banker.tsx'
import { JewelerNpc } from '#features/casino/bank/art/jeweler.tsx'
import type { Sheet } from '../graphics/sheet.tsx'

const hall =
  (level: number, crisis = false) =>
  () => (
    <div style={{ position: 'relative', width: 720, height: 405 }}>
      <BankBackdrop level={level} crisis={crisis} />
      <div style={{ position: 'absolute', left: 360, top: 294, width: 144, translate: '-50% -99%' }}>
        <BankerNpc level={level} crisis={crisis} />
      </div>
    </div>
  )
const figure = (drawing: ReactNode) => () => <div style={{ width: 200 }}>{drawing}</div>

export default {
  ...Object.fromEntries([0, 1, 2, 3, 4, 5].map((level) => [`reserves ${level}`, hall(level)])),
  'hall in crisis': hall(1, true),
  ...Object.fromEntries(
    [1, 2, 4, 5].map((level) => [`banker ${level}`, figure(<BankerNpc level={level} crisis={false} />)]),
  ),
  'banker in crisis': figure(<BankerNpc level={5} crisis />),
  jeweler: figure(<JewelerNpc />),
  auctioneer: figure(<AuctioneerNpc />),
} satisfies Sheet
