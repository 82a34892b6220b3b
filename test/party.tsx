/** For tests in a page: a party in Ana's call that draws blind, with the test in the place of server and media room. */
import { act } from 'react'
import { onTestFinished, vi } from 'vitest'
import { useCall } from '#core/call/store.ts'
import { wallTime } from '#core/graphics/frames.ts'
import { api } from '#core/net/api.ts'
import { callEngine } from '#features/call/index.ts'
import type { PartyGame } from '#shared/party/games.ts'
import { encodePose, type Pose, POSE_TOPIC } from '#shared/party/poses.ts'
import type { PartyView } from '#shared/party/views.ts'
import { render } from './dom.tsx'
import { drawBlind } from './graphics/blind.ts'
import { ana, bruno, caio } from './records.ts'
import { enter } from './signed-in.ts'
import { applyPartyView, onParty, partyNow, useParty } from '#features/party/client.ts'
import { installMode } from '#features/party/core/install.ts'
import type { GameMode, GameModule } from '#features/party/core/mode.ts'
import { PartyCore } from '#features/party/core/party-core.ts'
import { resetPartyHud, usePartyHud } from '#features/party/hud/store.ts'

const CHANNEL = '5'
export const [ANA, BRUNO, CAIO] = [ana.id, bruno.id, caio.id]

const lobby = (): PartyView => ({
  channelId: CHANNEL,
  serverTime: wallTime(),
  phase: 'lobby',
  idx: 0,
  total: 3,
  hostId: ANA,
  players: [ANA, BRUNO, CAIO].map((id, color) => ({ id, color, score: 0, firsts: 0 })),
  ready: [],
  away: [],
  wait: [],
  config: { count: 3, games: ['mira'] },
})

/** Changes of a view. As a function, it gets the party's present. */
type Changes = Partial<PartyView> | ((now: number) => Partial<PartyView>)
type DataListener = (payload: Uint8Array, from: object, kind: number, topic: string) => void

function fakeRoom() {
  const listeners = new Set<DataListener>()
  const poses: (Pose & { to?: string[] })[] = []
  const room = {
    state: 'connected',
    remoteParticipants: new Map([BRUNO, CAIO].map((identity) => [identity, { identity }])),
    on: (_: string, listener: DataListener) => listeners.add(listener),
    off: (_: string, listener: DataListener) => listeners.delete(listener),
    localParticipant: {
      publishData: async (bytes: Uint8Array, options: { destinationIdentities?: string[] }) =>
        void poses.push({
          ...JSON.parse(new TextDecoder().decode(bytes)),
          to: options.destinationIdentities,
        }),
    },
  }
  vi.spyOn(callEngine, 'room', 'get').mockReturnValue(room as never)
  function data(identity: string, text: string): void {
    for (const listener of listeners) listener(new TextEncoder().encode(text), { identity }, 1, POSE_TOPIC)
  }
  return {
    /** What Ana has shared. */
    poses,
    data,
    /** Somebody's pose arrives. A mode listens from its first frame on. */
    pose: (id: string, pose: Partial<Pose>) =>
      data(id, encodePose({ x: 0, y: 0, z: 0, r: 0, p: 0, m: 0, a: false, ...pose })),
  }
}

/** The lock is granted at once. */
function fakePointerLock(): void {
  const lockOn = (value: Element | null) => {
    Object.defineProperty(document, 'pointerLockElement', { value, configurable: true })
    document.dispatchEvent(new Event('pointerlockchange'))
  }
  HTMLCanvasElement.prototype.requestPointerLock = async function (this: Element) {
    lockOn(this)
  }
  document.exitPointerLock = () => lockOn(null)
  // The next file finds the same document.
  onTestFinished(() => lockOn(null))
}

/** Ana, Bruno and Caio are in the lobby, but for `first`. */
export async function testParty(first: Changes = {}) {
  const hands = drawBlind()
  enter()
  fakePointerLock()
  /** Every request, by its path below the party's. */
  const sent: { path: string; body: any }[] = []
  /** By such a path; throw to refuse. */
  const answers: Record<string, (body: any) => unknown> = {}
  vi.spyOn(api, 'request').mockImplementation(async (method, whole, body): Promise<any> => {
    const path = whole.replace(`/party/${CHANNEL}`, '')
    if (method === 'GET' && !answers[path]) return new Promise(() => {})
    sent.push({ path, body })
    return answers[path]?.(body)
  })
  const banners: string[] = []
  const stopNoting = usePartyHud.subscribe(({ banner }, before) => {
    if (banner && banner !== before.banner) banners.push(banner.text)
  })
  onTestFinished(() => {
    stopNoting()
    resetPartyHud()
    useCall.setState({ channelId: null })
  })
  useCall.setState({ channelId: CHANNEL })

  /** The next view: the last one with these changes. */
  const view = (changes: Changes = {}) =>
    act(async () => {
      const held = useParty.getState().v
      const changed = typeof changes === 'function' ? changes(held ? partyNow() : wallTime()) : changes
      applyPartyView({ ...(held ?? lobby()), serverTime: wallTime(), ...changed })
    })
  await view(first)

  return {
    ...fakeRoom(),
    hands,
    sent,
    answers,
    /** The text of each that was shown. */
    banners,
    view,
    /** The bodies of what went to a path, such as "/mira". */
    sentTo: (path: string) => sent.filter((request) => request.path === path).map(({ body }) => body),
    /** Time passes with its frames. */
    play: (ms: number) => act(() => hands.play(ms)),
    fx: (fx: object) => act(async () => onParty({ channelId: CHANNEL, t: 'fx', fx } as never)),
    /** Holds a key, or lets go of it. The event tells whether the game took it. */
    key: (code: string, isDown = true): KeyboardEvent => {
      const event = new KeyboardEvent(isDown ? 'keydown' : 'keyup', { code, bubbles: true, cancelable: true })
      act(() => void document.body.dispatchEvent(event))
      return event
    },
    /** Moves the locked mouse. */
    look: (movementX: number, movementY = 0) =>
      void document.dispatchEvent(Object.assign(new Event('mousemove'), { movementX, movementY })),
  }
}

/** A game in play with its HUD on the page, as the stage would run it, on a canvas of 800 × 500. */
export async function testMode<Mode extends GameMode>(
  game: PartyGame,
  { Mode, Hud }: GameModule<Mode>,
  first: Changes,
) {
  const party = await testParty({ phase: 'play', game, rnd: { n: 1, of: 1, wins: {}, extra: 0 } })
  await party.view(first)
  const host = document.body.appendChild(document.createElement('div'))
  Object.defineProperties(host, { clientWidth: { value: 800 }, clientHeight: { value: 500 } })
  const core = new PartyCore(host, { locked() {}, unlocked() {} })
  core.canvas.getBoundingClientRect = () => new DOMRect(0, 0, 800, 500)
  core.input.playing = true
  const mode = installMode(core, Mode, ANA)
  function tell(): void {
    const { v } = useParty.getState()
    core.frozen = core.input.covered = Boolean(v?.pause)
    if (v) mode.view(v)
  }
  tell()
  const stopTelling = useParty.subscribe(tell)
  function close(): void {
    stopTelling()
    core.dispose()
    host.remove()
  }
  onTestFinished(close)

  function LiveHud() {
    const v = useParty((state) => state.v)
    return v && <Hud v={v} me={ANA} locked={core.input.locked} />
  }
  return {
    ...party,
    core,
    mode,
    close,
    hud: await render(<LiveHud />),
    /** The left button on the canvas, as pointer and as mouse. */
    mouse: (what: 'down' | 'move' | 'up', clientX = 400, clientY = 250): void => {
      const init = { clientX, clientY, button: 0, bubbles: true }
      act(() => {
        core.canvas.dispatchEvent(new PointerEvent(`pointer${what}`, init))
        core.canvas.dispatchEvent(new MouseEvent(`mouse${what}`, init))
      })
    },
    /** Stops the party for so long, with frames, and lets it go on. */
    pause: async (ms: number): Promise<void> => {
      const at = partyNow()
      await party.view({ pause: { at, ask: null, go: null, picks: {} } })
      await party.play(ms)
      await party.view({ pause: undefined, lag: wallTime() - at })
    },
  }
}
