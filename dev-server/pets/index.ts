import { together } from '../core/app.ts'
import { bank } from './bank.ts'
import { care } from './care.ts'
import { demoPets } from './demo.ts'
import { duels } from './games/duels.ts'
import { tableGames } from './games/table-games.ts'
import { life } from './life.ts'
import { mail } from './mail/index.ts'
import { room } from './room.ts'
import { shop } from './shop.ts'
import { social } from './social/index.ts'
import { stalls } from './stalls.ts'
import { walks } from './walks.ts'

/** The demo's pets come early: later topics add their own share to them. */
export default together(
  life,
  demoPets,
  care,
  walks,
  room,
  shop,
  social,
  mail,
  tableGames,
  duels,
  bank,
  stalls,
)
