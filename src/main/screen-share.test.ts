import { desktopCapturer, session } from 'electron'
import { expect, test, vi } from 'vitest'
import { pretendPlatform } from '../../test/platform.ts'
import { host } from './host.ts'
import {
  installDisplayMediaHandler,
  listSources,
  ownWindow,
  selectSource,
  sourceThumbnail,
} from './screen-share.ts'

test.each([
  ['x11', 4, 'window:7:0'],
  ['wayland', 1, null], // each listing and each capture of clips opens a dialog there
])('on %s a share lists the sources %i times, and clips show %s', async (type, times, own) => {
  pretendPlatform('linux')
  vi.stubEnv('XDG_SESSION_TYPE', type)
  vi.stubEnv('WAYLAND_DISPLAY', 'wayland-0')
  const handled = vi.spyOn(session.defaultSession, 'setDisplayMediaRequestHandler')
  installDisplayMediaHandler()
  const share = () =>
    new Promise((answer) => {
      handled.mock.calls[0]![0]!({ frame: { url: 'app://talvio/' } } as never, answer)
    })
  const listed = vi.spyOn(desktopCapturer, 'getSources')
  const [source] = await listSources()
  selectSource(source!.id)
  expect(await share()).toMatchObject({ video: { id: source!.id } })
  expect(await share()).toBeNull()
  selectSource('window:99:0') // closed meanwhile
  expect(await share()).toBeNull()
  expect(await sourceThumbnail(source!.id)).toMatch(/^data:image/)
  expect(listed).toHaveBeenCalledTimes(times)
  host.win = { getMediaSourceId: () => 'window:7:0' } as never
  expect(ownWindow()).toBe(own)
})
