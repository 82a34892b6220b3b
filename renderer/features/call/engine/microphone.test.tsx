/*
 * Checks when the user is heard in a call and what they are shown and told, through mute,
 * push-to-talk, failing devices, the hear-yourself test, silences by the server and voice effects.
 * The engine under test runs on a fake media client and a fake sound graph. The program is opened
 * anew before each test, which then steers the fakes or the engine, lets pending work go on with
 * `pass`, and reads the store, the toasts and the devices still open.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { held, openProgram } from './fake-call.ts'

// Vitest lifts these mocks above the imports, so the engine gets the fakes wherever it asks for
// the two modules.
vi.mock('livekit-client', () => import('./fake-livekit.ts'))
vi.mock('../audio/mic-pipeline.ts', () => import('./fake-pipeline.ts'))

type Program = Awaited<ReturnType<typeof openProgram>>
let program: Program
beforeEach(async () => {
  program = await openProgram()
})

/** Joins with the microphone still on its way; the answer lets it come. */
async function joinWithSlowMicrophone() {
  // The call is connected when this returns, but createTracks still waits for the device. What a
  // test does before it calls the returned function falls into that gap.
  const device = held()
  program.Room.device = () => device.promise
  await program.engine.join('A', 's')
  await program.pass()
  return device.release
}

/**
 * Looks the track up at the moment of the call. It throws when no room is connected or no
 * microphone is published.
 */
const voiceOf = ({ Room }: Program) =>
  Room.connected[0]!.localParticipant.getTrackPublication('microphone')!.track

/** Looks at every moment from here on whether the user is heard. */
function listen() {
  // A check at the end would miss a voice that was open for a moment in between, so samples are
  // taken all along. The returned function ends the sampling and tells whether any of them heard
  // the user.
  const moments: boolean[] = []
  const timer = setInterval(() => moments.push(program.heard()), 1)
  return () => {
    clearInterval(timer)
    return moments.includes(true)
  }
}

/**
 * Makes a new audio object, since subscribers such as the hear-yourself test compare it by
 * reference. Where the engine must take the change over during a call, the test also calls
 * applyAudioSettings.
 */
const setAudio = (change: object) =>
  program.useSession.setState(({ device }) => ({
    device: { ...device!, audio: { ...device!.audio, ...change } },
  }))

test('who mutes while the microphone opens is never heard', async () => {
  const open = await joinWithSlowMicrophone()
  const wasHeard = listen()
  // Pressed while the device is still being opened, so there is no track yet that could be muted.
  void program.engine.toggleMute()
  open()
  await program.pass()
  expect([wasHeard(), program.call().muted]).toEqual([false, true])
  // The second press shows that the microphone was opened after all and only kept silent.
  await Promise.all([program.engine.toggleMute(), program.pass()])
  expect(program.heard()).toBe(true)
})

test('mute works before the call stands, and it is judged by this call only', async () => {
  const connected = held()
  program.Room.connecting = () => connected.promise
  void program.engine.join('A', 's')
  await program.pass()
  // The room is still connecting here. The wish has to be kept until the connection stands, and no
  // toast may refuse it.
  await program.engine.toggleMute()
  expect(program.toasts()).toEqual([])
  connected.release()
  await program.pass()
  expect([program.call().status, program.call().muted, program.heard()]).toEqual(['connected', true, false])
  // Being unheard is not enough: no device may be left running for somebody who joined muted.
  expect(program.FakeMedia.open).toEqual([])
})

test('a mute that is taken back at once does not cut the voice', async () => {
  await program.engine.join('A', 's')
  await program.pass()
  const track = program.Room.connected[0]!.localParticipant.getTrackPublication('microphone')!
  // Watches the track's own mute, which must not be reached when the two presses lie close
  // together.
  const muted = vi.spyOn(track.track, 'mute')
  void program.engine.toggleMute()
  // Checked without any wait: the silence has to begin with the press itself, by another way than
  // the track's mute.
  expect(program.heard()).toBe(false)
  await program.pass(40)
  void program.engine.toggleMute()
  await program.pass()
  expect(muted).not.toHaveBeenCalled()
  expect(program.heard()).toBe(true)
})

test('without the sound graph the key itself opens the microphone', async () => {
  setAudio({ inputMode: 'ptt' })
  // Makes setInput, update and monitor of the fake graph reject, so the gate that push-to-talk
  // normally uses is missing.
  program.MicPipeline.broken = true
  await program.engine.join('A', 's')
  await program.pass()
  expect(program.heard()).toBe(false)
  // The engine's own callback, taken from what it handed to the host. Calling it plays the part of
  // the key.
  const key = program.host.ptt.onChange.mock.calls[0]![0] as (held: boolean) => void
  key(true)
  await program.pass()
  expect([program.heard(), program.call().pttActive]).toEqual([true, true])
  key(false)
  await program.pass(100)
  // Pressed again 100 after the release. Whatever closing the release had put off must not strike
  // while the key is down, which the check 200 later would show.
  key(true)
  await program.pass(200)
  expect(program.call().pttActive).toBe(true)
  key(false)
  await program.pass()
  expect([program.heard(), program.call().pttActive]).toEqual([false, false])
})

test('where the host can’t watch keys, the page hears the chosen one', async () => {
  program.useSession.setState(({ appInfo, device }) => ({
    appInfo: { ...appInfo!, globalPushToTalk: false },
    device: {
      ...device!,
      shortcuts: { ...device!.shortcuts, pushToTalk: { vk: 160, label: 'Shift esquerdo' } },
    },
  }))
  setAudio({ inputMode: 'ptt' })
  await program.engine.join('A', 's')
  await program.pass()
  // Both Shift keys share the keyCode 16, while 160 is the Windows code of the left one. The key
  // is found only if its `code` is read.
  dispatchEvent(new KeyboardEvent('keydown', { code: 'ShiftLeft', keyCode: 16 }))
  // True without a wait, since the listener reports the press while the event is being dispatched.
  expect(program.call().pttActive).toBe(true)
  dispatchEvent(new KeyboardEvent('keyup', { code: 'ShiftLeft', keyCode: 16 }))
  // Letting go may take effect a little later, so time passes before the check.
  await program.pass(200)
  expect(program.call().pttActive).toBe(false)
})

test('without the sound graph a change to push-to-talk closes the microphone', async () => {
  program.MicPipeline.broken = true
  await program.engine.join('A', 's')
  await program.pass()
  expect(program.heard()).toBe(true)
  setAudio({ inputMode: 'ptt' })
  // With the graph broken there is no gate to close, so the new mode has to silence the microphone
  // itself.
  await Promise.all([program.engine.applyAudioSettings(), program.pass()])
  expect(program.heard()).toBe(false)
})

test('a computer that can’t take the noise out of the voice says so', async () => {
  // The fake graph copies this when it is made, so it has to be set before joining.
  program.MicPipeline.aiUnavailable = true
  setAudio({ inputProfile: 'isolation' })
  await program.engine.join('A', 's')
  await program.pass()
  // Failing to remove the noise is told, but it does not cost the user their voice.
  expect([program.heard(), program.toasts()]).toEqual([
    true,
    ['A supressão de ruído por IA não pôde ser carregada neste computador.'],
  ])
})

test('who speaks into a microphone that the system has muted is told, unless they are muted anyway', async () => {
  await program.engine.join('A', 's')
  await program.pass()
  const { track } = program.Room.connected[0]!.localParticipant.getTrackPublication('microphone')!
  // Sent twice, once while the user is heard and once after they have muted themselves. One toast
  // in the end shows that the second was passed over.
  track.emit('upstreamPaused')
  await Promise.all([program.engine.toggleMute(), program.pass()])
  track.emit('upstreamPaused')
  expect(program.toasts()).toEqual([expect.stringContaining('mudo no Windows')])
  await program.pass(60_000)
  // It is still mute there, and the client says that only once.
  track.isUpstreamPaused = true
  // No upstreamPaused is sent this time, so the engine has to read the flag when the user comes
  // off mute.
  await Promise.all([program.engine.toggleMute(), program.pass()])
  expect(program.toasts()).toEqual([expect.stringContaining('mudo no Windows')])
})

test('a lost connection ends in the middle of a word', async () => {
  await program.engine.join('A', 's')
  await program.pass()
  // The fake graph never reports a level by itself. A level of -20 lies above the threshold of -55
  // with the gate open, which counts as speaking.
  program.MicPipeline.all[0]!.onLevel({ level: -20, threshold: -55, open: true, floor: -90 })
  expect(program.call().speaking).toEqual({ 1: true })
  program.Room.connected[0]!.end(9)
  // No level comes after the end to report silence, so the end of the connection has to clear the
  // sign, and does so at once.
  expect(program.call().speaking).toEqual({ 1: false })
})

test('a microphone that is being set up anew when the connection breaks does not stay open', async () => {
  await program.engine.join('A', 's')
  await program.pass()
  await Promise.all([program.engine.toggleMute(), program.pass()])
  const { track } = program.Room.connected[0]!.localParticipant.getTrackPublication('microphone')!
  const settings = held()
  // Held for one call, so that a change of the settings can hang in the middle of its work.
  vi.spyOn(track, 'restartTrack').mockReturnValueOnce(settings.promise)
  setAudio({ inputProfile: 'studio' })
  void program.engine.applyAudioSettings()
  await program.pass()
  program.Room.connected[0]!.end(9)
  // The user unmutes when the connection is already gone. Neither this nor the step that wakes up
  // after the release may leave a device open.
  void program.engine.toggleMute()
  settings.release()
  await program.pass()
  expect(program.FakeMedia.open).toEqual([])
})

test('a microphone that fails leaves the user muted, and says so once', async () => {
  // NotReadableError is what browsers give for a device that exists but can't be opened. The call
  // itself has to stand in spite of it.
  program.Room.device = async () => Promise.reject(new DOMException('', 'NotReadableError'))
  await program.engine.join('A', 's')
  await program.pass()
  expect([program.call().status, program.call().muted]).toEqual(['connected', true])
  expect(program.toasts()).toEqual([
    'Não foi possível abrir o microfone: provavelmente está em uso por outro aplicativo. Feche-o e tente de novo.',
  ])
})

test('a microphone that comes late and is unplugged later shows as muted', async () => {
  program.Room.device = async () => Promise.reject(new DOMException('', 'NotFoundError'))
  await program.engine.join('A', 's')
  await program.pass()
  program.Room.device = async () => {}
  await Promise.all([program.engine.toggleMute(), program.pass()])
  expect(program.heard()).toBe(true)
  vi.spyOn(navigator.mediaDevices, 'enumerateDevices').mockResolvedValue([])
  // Muting the track directly plays the client that loses its device: the room sends trackMuted
  // although nobody pressed anything. The empty device list says that the microphone was
  // unplugged.
  await voiceOf(program).mute()
  await program.pass()
  expect([program.call().muted, program.toasts().length]).toEqual([true, 1])
  // The others have to learn of it as well, not just the user's own screen.
  expect(program.told.at(-1)).toContain('"selfMute":true')
})

// The device list decides the reason. Empty, the microphone is missing, and the voice returns when
// one is plugged in. With 'first' still listed another program holds it, and the later
// mediaDevicesChanged brings nothing new, so the user stays muted.
test.each([
  ['the only microphone was pulled out', [], false],
  ['another program has taken it', [{ kind: 'audioinput', deviceId: 'first' }], true],
])('%s: who is cut off hears why, and speaks on when one is plugged in', async (_, there, stays) => {
  const list = vi.spyOn(navigator.mediaDevices, 'enumerateDevices').mockResolvedValue(there as never)
  await program.engine.join('A', 's')
  await program.pass()
  await voiceOf(program).mute()
  await program.pass()
  expect([program.call().muted, program.toasts()]).toEqual([
    true,
    [expect.stringContaining(stays ? 'em uso por outro aplicativo' : 'Não encontramos o microfone')],
  ])
  list.mockResolvedValue([{ kind: 'audioinput', deviceId: 'first' }] as never)
  // The fake room does not send this by itself when the mocked list changes.
  program.Room.connected[0]!.emit('mediaDevicesChanged')
  await program.pass()
  expect([program.call().muted, program.heard()]).toEqual([stays, !stays])
})

describe('the hear-yourself test', () => {
  test('sends nothing and gives everything back', async () => {
    setAudio({ inputMode: 'ptt' })
    // The user is muted but not deafened before the test, and exactly this must be there again
    // after it.
    program.call().set({ muted: true })
    const open = await joinWithSlowMicrophone()
    const wasHeard = listen()
    // The second start waits for the first and must not note the state anew: it would find the
    // user deafened by the test and leave them so in the end.
    const starts = [program.engine.hearFx(true), program.engine.hearFx(true)]
    open()
    await program.pass()
    expect(await Promise.all(starts)).toEqual([true, true])
    const [pipeline] = program.MicPipeline.all
    // The gate is 'auto' although the user talks by key, so they hear themselves without holding
    // it.
    expect(pipeline).toMatchObject({ monitored: true, settings: { gate: 'auto' } })
    expect(program.call()).toMatchObject({ muted: true, deafened: true })
    // The volume and the output device can be chosen while the test runs, and monitoring has to
    // follow them.
    setAudio({ outputVolume: 0.5, outputDeviceId: 'headset' })
    await program.pass()
    expect(pipeline!.monitorOptions).toEqual({ volume: 0.5, sinkId: 'headset' })
    // Pressing mute ends the test and does nothing more. The user was muted before and still is,
    // and the gate goes back to 'ptt'.
    await Promise.all([program.engine.toggleMute(), program.pass()])
    expect(pipeline).toMatchObject({ monitored: false, settings: { gate: 'ptt' } })
    expect(program.call()).toMatchObject({ muted: true, deafened: false })
    expect(wasHeard()).toBe(false)
  })

  test('does not start without the sound graph, since the bare voice would go out', async () => {
    program.MicPipeline.broken = true
    // Muted beforehand, so any moment of being heard would come from the attempt to start the
    // test.
    program.call().set({ muted: true })
    await program.engine.join('A', 's')
    const wasHeard = listen()
    const [runs] = await Promise.all([program.engine.hearFx(true), program.pass()])
    expect([runs, wasHeard(), program.call().deafened]).toEqual([false, false, false])
  })

  test('does not start for who is silenced meanwhile', async () => {
    const open = await joinWithSlowMicrophone()
    const started = program.engine.hearFx(true)
    await program.pass()
    // The start is still waiting for the microphone. When it goes on, it has to look again, give
    // up and leave the user undeafened.
    program.engine.serverMuted(true)
    open()
    await program.pass()
    expect([await started, program.call().deafened]).toEqual([false, false])
  })

  test('ends with the call', async () => {
    await program.engine.join('A', 's')
    await Promise.all([program.engine.hearFx(true), program.pass()])
    program.Room.connected[0]!.end(9)
    // Checked without a wait: the end of the connection itself gives mute and deafen back.
    expect(program.call()).toMatchObject({ muted: false, deafened: false })
    expect(await program.engine.hearFx(true)).toBe(false)
  })
})

describe('silenced by the server', () => {
  type Sign = 'room' | 'gateway' | 'game'
  // The ways in which one silence reaches the user. They come apart from each other and in any
  // order, and the engine has to make one story of them.
  const signs: Record<Sign, (on: boolean) => void> = {
    // The number 2 is the microphone's. Taking it away makes the fake unpublish the voice, but
    // giving it back publishes nothing, so the engine has to do that.
    room: (on) => program.Room.connected[0]!.permit(...(on ? [1] : [1, 2])),
    gateway: (on) => program.engine.serverMuted(on),
    game: (on) => program.call().set({ gag: on ? 'É noite.' : null }),
  }
  // The first list of a pair is the order in which the signs begin, the second the order in which
  // they end.
  const everyOrder: [Sign[], Sign[]][] = [
    [
      ['room', 'gateway', 'game'],
      ['room', 'gateway', 'game'],
    ],
    [
      ['game', 'gateway', 'room'],
      ['game', 'gateway', 'room'],
    ],
    [
      ['gateway', 'game', 'room'],
      ['game', 'room', 'gateway'],
    ],
  ]
  test.each(everyOrder)('a game: %s, then %s', async (begins, ends) => {
    await program.engine.join('A', 's')
    await program.pass()
    for (const sign of begins) {
      signs[sign](true)
      // Time passes after each sign, so the engine acts on a silence of which it has heard only a
      // part.
      await program.pass(200)
    }
    await program.pass(2_000)
    // No toast, as a game's silence is no moderator's doing. The long wait before gives a late one
    // time to appear.
    expect([program.heard(), program.call().muted, program.toasts()]).toEqual([false, true, []])
    for (const sign of ends) {
      signs[sign](false)
      await program.pass(200)
    }
    expect([program.heard(), program.call().muted]).toEqual([true, false])
  })

  test('pressing mute in a game decides how it goes on', async () => {
    await program.engine.join('A', 's')
    await program.pass()
    signs.game(true)
    signs.room(true)
    await program.pass()
    // The user was unmuted, so the three presses choose off, on and off again for the time after
    // the game. The third repeats the first message, which is listed once.
    await program.engine.toggleMute()
    await program.engine.toggleMute()
    await program.engine.toggleMute()
    expect(program.toasts()).toEqual([
      'É noite. Seu microfone fica desligado depois.',
      'É noite. Seu microfone liga sozinho quando puder falar.',
    ])
    signs.room(false)
    signs.game(false)
    await program.pass()
    expect([program.heard(), program.call().muted]).toEqual([false, true])
  })

  test('a microphone that is published just as the right goes is not kept', async () => {
    const open = await joinWithSlowMicrophone()
    // The device is still held, so the fake finds no publication to take down. The engine must not
    // end up with one after the device has come.
    signs.room(true)
    open()
    await program.pass()
    expect(program.Room.connected[0]!.localParticipant.getTrackPublication('microphone')).toBeUndefined()
  })

  test('a silence that begins while the microphone opens is no fault of the device', async () => {
    const open = await joinWithSlowMicrophone()
    signs.game(true)
    signs.room(true)
    open()
    await program.pass()
    signs.room(false)
    signs.game(false)
    // Longer than the 10 seconds after which the fake rejects a microphone published without the
    // right. A late error would show here as a toast or a mute.
    await program.pass(11_000)
    expect([program.heard(), program.call().muted, program.toasts()]).toEqual([true, false, []])
  })

  test("a game's silence ends also when the gateway was away for all of it", async () => {
    await program.engine.join('A', 's')
    await program.pass()
    // The game may silence, but its own sign and the gateway's never come. The lost right alone
    // must not be taken for a moderator, and the voice returns with it.
    program.call().set({ mayGag: true })
    signs.room(true)
    await program.pass(2_000)
    signs.room(false)
    await program.pass()
    expect([program.heard(), program.call().muted, program.toasts()]).toEqual([true, false, []])
  })

  // Here the gateway and the room both report the silence while no game gives a reason, so it is a
  // moderator's, even where a game could silence. The order of the two must not matter.
  test.each<[Sign, Sign, boolean]>([
    ['gateway', 'room', false],
    ['gateway', 'room', true],
    ['room', 'gateway', true],
  ])(
    'a moderator is named, and the microphone stays off: %s, %s, in a game %s',
    async (one, other, mayGag) => {
      await program.engine.join('A', 's')
      await program.pass()
      program.call().set({ mayGag })
      signs[one](true)
      await program.pass(200)
      signs[other](true)
      await program.pass(2_000)
      expect(program.toasts()).toEqual(['Você foi silenciado por um moderador'])
      // The press is refused with a message. It must not be kept as a wish that opens the
      // microphone later, as it would be in a game.
      await program.engine.toggleMute()
      expect(program.toasts()).toContain('Você não tem permissão para falar neste canal')
      signs.gateway(false)
      signs.room(false)
      await program.pass()
      expect([program.heard(), program.call().muted]).toEqual([false, true])
    },
  )
})

test.each<[string, () => unknown]>([
  ["a game's night", () => program.Room.connected[0]!.permit(1)],
  ['a moderator', () => program.engine.serverMuted(true)],
  ['the hear-yourself test', () => program.engine.hearFx(true)],
  ['a lost microphone', () => voiceOf(program).mute()],
])('%s mutes for this call alone, and the own choice for the next ones, too', async (_, force) => {
  // What is kept beyond this call. Nothing may be stored yet, hence the empty object here and the
  // false below.
  const stored = () => JSON.parse(localStorage.getItem('kiv.voice.selfAudio') ?? '{}')
  await program.engine.join('A', 's')
  await program.pass()
  await Promise.all([force(), program.pass(2_000)])
  expect([program.call().muted, stored().muted ?? false]).toEqual([true, false])
  // Leaving ends the forced mute, since it was not the user's choice.
  await program.engine.leave()
  expect(program.call()).toMatchObject({ muted: false, deafened: false })

  // Pressed outside a call, this is the user's own choice. It has to outlast joining and leaving
  // the next one, and be stored.
  await program.engine.toggleMute()
  await program.engine.join('B', 's')
  await program.engine.leave()
  expect([program.call().muted, stored().muted]).toEqual([true, true])
})

test('with an effect on, mute closes both voices, and another device never fills the second', async () => {
  const { useVoiceFx, voiceFxActions } = await import('../audio/voice-fx.ts')
  // Chosen before joining, so the second voice is published as part of this call.
  voiceFxActions.pick('robo')
  expect(useVoiceFx.getState().on).toBe('robo')
  await program.engine.join('A', 's')
  await program.pass()
  const me = program.Room.connected[0]!.localParticipant
  // Looked up by its name, since both voices have the microphone as their source.
  const { track } = me.getTrackPublicationByName('fx')!
  // The effect's track carries its own setDeviceId, which answers true and opens nothing.
  await track.setDeviceId({ exact: 'other' })
  expect(track.media.kind).toBe('effect')
  await Promise.all([program.engine.toggleMute(), program.pass()])
  expect(program.heard()).toBe(false)
  // Switched off while the user is muted: the second voice has to be taken down even then.
  voiceFxActions.toggle(false)
  await program.pass()
  expect(me.getTrackPublicationByName('fx')).toBeUndefined()
})
