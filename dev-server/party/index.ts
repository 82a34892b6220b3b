import { together } from '../core/app.ts'
import { partyRoutes } from './routes.ts'

export default together(partyRoutes)
