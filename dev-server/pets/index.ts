import { together } from '../core/app.ts'
import { bank } from './bank.ts'
import { battles } from './battles.ts'
import { care } from './care.ts'
import { demoPets } from './demo.ts'
import { life } from './life.ts'
import { room } from './room.ts'
import { shop } from './shop.ts'
import { walks } from './walks.ts'

/** The demo's pets come early: later topics add their own share to them. */
export default together(life, demoPets, care, walks, room, shop, bank, battles)
