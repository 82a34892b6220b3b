import { together } from '../core/app.ts'
import { robots } from './robots.ts'
import { partyRoutes } from './routes.ts'

export default together(partyRoutes, robots)
