/*
 * Connects the farm to the rest of the server. The actions of the farm's modules are merged into
 * one table, and each entry becomes a POST route that runs through play. The same setup registers
 * the area with the world, counts time as owners come and go, and adds the diary, visits, test
 * menu and demo.
 */
import { farmArea } from '#shared/world/areas.ts'
import type { App } from '../../core/app.ts'
import { worldAreas } from '../rooms.ts'
import { automationActions } from './automation.ts'
import { bagActions } from './bag.ts'
import { barnActions } from './barn.ts'
import { buildingActions, layoutOf } from './building.ts'
import { countTime, farmStateOf, findFarm, play, wearsBoots } from './farms.ts'
import { demoFarms } from './demo.ts'
import { testMenu } from './dev.ts'
import { diary, owlActions } from './diary.ts'
import { fieldActions } from './field.ts'
import { BEDSIDE, carriedHome, houseActions } from './house.ts'
import { shopActions } from './shops/index.ts'
import { cashQuote } from './shops/selling.ts'
import type { Actions } from './turn.ts'
import { visitNews, visits } from './visits.ts'

const ACTIONS: Actions = {
  ...fieldActions,
  ...bagActions,
  ...buildingActions,
  ...barnActions,
  ...automationActions,
  ...houseActions,
  ...owlActions,
  ...shopActions,
}

export function farms(app: App): void {
  const { routes } = app
  worldAreas(app).set('fazenda', {
    isPrivate: true,
    map: (owner) => farmArea(layoutOf(findFarm(app, owner))),
    more: (readerId) => visitNews(app, readerId),
    canRun: (userId) => wearsBoots(app, userId),
    // delete is true only if the person was in the set, so the bedside is given once for each
    // fainting.
    wakesAt: (userId) => (carriedHome(app).delete(userId) ? BEDSIDE : undefined),
  })
  app.onOnline.push((userId) => countTime(app, userId, true))
  app.onOffline.push((userId) => countTime(app, userId, false))

  routes.get('/farm/@me', ({ me }) => farmStateOf(app, me.id))
  routes.get('/farm/@me/shop/cash', () => cashQuote(app))
  for (const [path, action] of Object.entries(ACTIONS))
    routes.post(`/farm/@me/${path}`, ({ me, body }) => play(app, me.id, action, body))
  app.onChange.push(({ me, session }, path) => {
    // The owner's other windows follow.
    if (path.startsWith('/farm/@me/'))
      app.gateway.send(me.id, 'PET_FX', () => farmStateOf(app, me.id), session)
  })
  diary(app)
  visits(app)
  testMenu(app)
  demoFarms(app)
}
