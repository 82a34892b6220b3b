import type { App } from './app.ts'
import { sees, viewers } from './rights.ts'

/** What people do together in calls. It can be seen, but nothing can be started on this server. */
export function activities(app: App): void {
  const { routes, data, gateway } = app

  routes.get('/call-acts', ({ me }) =>
    [...data.callActs]
      .filter(([channelId]) => sees(app, channelId, me.id))
      .map(([channelId, acts]) => ({ channelId, ...acts })),
  )
  routes.get('/call-pools', () => [])

  app.onLeftCall.push((userId, channelId) => {
    const acts = data.callActs.get(channelId)
    const channel = data.channels.get(channelId)
    if (!acts || !channel) return
    for (const [kind, people] of Object.entries(acts)) acts[kind] = people.filter((id) => id !== userId)
    gateway.send(viewers(app, channel), 'CALL_ACTS', { channelId, ...acts })
  })
}
