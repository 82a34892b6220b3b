import { together } from '../../core/app.ts'
import { auction } from './auction.ts'
import { demoAuction } from './demo.ts'
import { luxury } from './luxury.ts'
import { square } from './square.ts'

/** The hall in which people meet, and what is bought there. */
export default together(square, auction, luxury, demoAuction)
