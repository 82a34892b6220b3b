import { channelNamed, openDemo, type TestClient } from '../test-client.ts'

type Name = 'ana' | 'bruno' | 'caio'

/** For tests: the demo with its time held, and these people in the call of a voice channel. */
export async function openCall(channelName: 'Sala' | 'Varanda', ...names: Name[]) {
  const demo = await openDemo()
  const { app } = demo.server
  app.clock.hold()
  const { id: channelId, serverId = null } = channelNamed(demo.server, channelName)
  const flags = { selfMute: false, selfDeaf: false, selfVideo: false, selfStream: false, serverMute: false }
  const join = ({ id: userId }: TestClient) =>
    app.data.voice.set(userId, {
      userId,
      channelId,
      serverId,
      ...flags,
      watching: null,
      joinedAt: app.clock.now(),
    })
  for (const name of names) join(demo[name])
  return { ...demo, app, channelId, join }
}
