import { LOVE_POINTS_NEEDED, TOP_SCORE } from '#shared/pet/social.ts'
import { type App, together } from '../../core/app.ts'
import { demoUser } from '../../seed/demo.ts'
import { company } from './company.ts'
import { bondOf, dating } from './relations.ts'
import { trades } from './trades.ts'
import { visits } from './visits.ts'

/** Ana's pet is one carinho short of asking Duda's out, and can't stand Téo's. */
function demoRelations(app: App): void {
  const withAna = (username: string) => bondOf(app, demoUser(app, 'ana'), demoUser(app, username))
  Object.assign(withAna('duda'), { score: TOP_SCORE, lovePoints: LOVE_POINTS_NEEDED - 1 })
  withAna('teodoro').score = -70
}

export const social = together(visits, dating, trades, company, demoRelations)
