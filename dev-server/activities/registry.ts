import { areaState, type App } from '../core/app.ts'
import { sees, viewers } from '../servers/rights.ts'
import { demoChannel, demoUser } from '../seed/demo.ts'

/** Who takes part in what during a call: by channel, then by activity. */
const callActs = areaState(() => new Map<string, Record<string, string[]>>())

/** What people do together in calls. It can be seen, but nothing can be started on this server. */
export function registry(app: App): void {
  const { routes, data, gateway } = app
  callActs(app).set(demoChannel(app, 'Varanda').id, { board: [demoUser(app, 'duda')] })

  routes.get('/call-acts', ({ me }) =>
    [...callActs(app)]
      .filter(([channelId]) => sees(app, channelId, me.id))
      .map(([channelId, acts]) => ({ channelId, ...acts })),
  )
  routes.get('/call-pools', () => [])

  app.onLeftCall.push((userId, channelId) => {
    const acts = callActs(app).get(channelId)
    const channel = data.channels.get(channelId)
    if (!acts || !channel) return
    for (const [kind, people] of Object.entries(acts)) acts[kind] = people.filter((id) => id !== userId)
    gateway.send(viewers(app, channel), 'CALL_ACTS', { channelId, ...acts })
  })
}
