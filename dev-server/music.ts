import { musicCommandSchema } from '#shared/protocol/requests/music.ts'
import type { App } from './app.ts'
import { check, Failure } from './failure.ts'
import { channelFor } from './rights.ts'

/** This server has no music queue: it says so to the commands typed in the chat. */
export function music(app: App): void {
  app.routes.post('/baladinha/:channel/cmd', ({ me, params, body }) => {
    check(musicCommandSchema, body)
    const { serverId } = channelFor(app, params.channel, me.id)
    if (!serverId || app.data.voice.get(me.id)?.serverId !== serverId) {
      throw new Failure(409, 'Entre em uma chamada deste servidor para usar a música')
    }
    throw new Failure(503, 'A música está desligada neste servidor')
  })
}
