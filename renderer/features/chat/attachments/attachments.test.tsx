import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { ApiError, networkError } from '#core/net/errors.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Attachment, Message } from '#shared/protocol/records.ts'
import { click, render } from '../../../../test/dom.tsx'
import { useMessages } from '../store.ts'
import { AttachmentList, imageBox } from './attachment-list.tsx'
import { blobCache } from './blob-cache.ts'
import { ImageViewer } from './image-viewer.tsx'
import { viewsText } from './view-once-attachment.tsx'
import { ViewOnceViewer } from './view-once-viewer.tsx'

const ME = '5'
const file = (more: Partial<Attachment>): Attachment => ({
  id: '7',
  filename: 'foto\u202Egpj.exe',
  size: 10,
  isImage: false,
  ...more,
})
const message = (attachment: Attachment, author = '6') =>
  ({ id: '1', channelId: '10', author: { id: author }, attachments: [attachment] }) as Message

beforeEach(() => {
  vi.spyOn(api, 'blob').mockImplementation(async (path) => new Blob([path]))
  useSession.setState({ user: { id: ME } as never, gateway: 'connected' })
  useUi.setState({ modals: [], toasts: [] })
})

test.each([
  [800, 300, { width: 400, aspectRatio: '400 / 150' }],
  [200, 600, { width: 100, aspectRatio: '100 / 300' }],
  [40, 30, { width: 40, aspectRatio: '40 / 30' }],
  [undefined, undefined, { minWidth: 120, minHeight: 80 }],
])('a picture of %s × %s has its place before it comes', (width, height, box) => {
  expect(imageBox({ width, height })).toEqual(box)
})

test('large pictures and deceptive names are shown as files', async () => {
  const max = LIMITS.IMAGE_PREVIEW_MAX_BYTES
  const shows = async (attachment: Attachment) => {
    const host = await render(<AttachmentList message={message(attachment)} />)
    return host.querySelector('.image-attachment') ? 'picture' : host.querySelector('b')!.textContent
  }
  expect(await shows(file({ isImage: true, size: max }))).toBe('picture')
  expect(await shows(file({ isImage: true, size: max + 1 }))).toBe('fotogpj.exe')
})

test.each([
  [503, 1],
  [404, 0],
])('a picture whose request failed with %s comes by itself: %s', async (status, pictures) => {
  vi.useFakeTimers()
  vi.spyOn(api, 'blob').mockRejectedValueOnce(new ApiError(status, 'HTTP_ERROR', 'Erro'))
  const host = await render(<AttachmentList message={message(file({ id: `${status}`, isImage: true }))} />)
  await act(() => vi.advanceTimersByTimeAsync(60_000))
  expect(host.querySelectorAll('img')).toHaveLength(pictures)
})

test.each([
  ['example.com', 'example.com.png'],
  ['foto.JPG', 'foto.JPG'],
])('a picture called %s is saved as %s, never as a program', async (name, saved) => {
  vi.stubGlobal('fetch', async () => new Response(new Blob(['x'], { type: 'image/png' })))
  const names: string[] = []
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    names.push(this.download)
  })
  await render(<ImageViewer src="blob:x" name={name} />)
  await click(' Baixar')
  expect(names).toEqual([saved])
})

test('only files that nobody shows are freed', async () => {
  const freed = vi.spyOn(URL, 'revokeObjectURL')
  const cache = blobCache(2)
  const shown = cache.hold('/a')
  const url = await shown.url
  for (const path of ['/b', '/c', '/d']) {
    const held = cache.hold(path)
    await held.url
    held.release()
  }
  expect(cache.loaded('/a')).toBe(url)
  expect([cache.loaded('/b'), cache.loaded('/c')]).toEqual([null, null])
  shown.release()
  const next = cache.hold('/e')
  await next.url
  expect(cache.loaded('/a')).toBeNull()
  expect(freed).toHaveBeenCalledWith(url)
})

test('files come two at a time, the newest wish first, and none that nobody waits for', async () => {
  const asked: string[] = []
  const answers: (() => void)[] = []
  vi.spyOn(api, 'blob').mockImplementation((path, signal) => {
    asked.push(path)
    return new Promise((resolve, reject) => {
      answers.push(() => resolve(new Blob([path])))
      if (signal!.aborted) reject(signal!.reason)
      signal!.addEventListener('abort', () => reject(signal!.reason))
    })
  })
  const settled = () => new Promise<void>((resolve) => setTimeout(resolve))
  const cache = blobCache(9)
  const [a, b, c, d, e] = ['/a', '/b', '/c', '/d', '/e'].map((path) => cache.hold(path))
  for (const { url } of [a!, b!, c!, d!, e!]) url.catch(() => {})
  expect(asked).toEqual(['/a', '/b'])
  // Stopped on its way, it leaves its place to another; taken up again, it is asked for anew.
  a!.release()
  await settled()
  expect(asked).toEqual(['/a', '/b', '/e'])
  d!.release()
  const again = cache.hold('/a')
  await settled()
  answers[1]!()
  await settled()
  expect(asked.slice(3)).toEqual(['/a'])
  answers[2]!()
  answers[3]!()
  expect(await again.url).toBe(cache.loaded('/a'))
  await settled()
  expect(asked.slice(4).filter((path) => path !== '/d')).toEqual(['/c'])
})

const unseen = { opened: false, views: 0, expired: false }

test.each([
  ['VIEW_ONCE_OPENED', false],
  ['VIEW_ONCE_EXPIRED', true],
])('a picture that is gone (%s) stays used', async (code, expired) => {
  const sent = message(file({ isImage: true, viewOnce: unseen }))
  useMessages.getState().merge('10', [sent], { replace: true })
  const Stored = () => <AttachmentList message={useMessages((s) => s.byChannel['10']!.map['1']!)} />
  const host = await render(<Stored />)
  const open = vi.spyOn(api, 'postBlob').mockRejectedValue(new ApiError(410, code, 'Já foi'))
  const button = host.querySelector('button')!
  await act(async () => {
    button.click()
    button.click()
  })
  expect(open).toHaveBeenCalledTimes(1)
  expect(button.disabled && button.textContent).toContain('Ela só podia ser vista uma vez')
  expect(useMessages.getState().byChannel['10']!.map['1']!.attachments[0]!.viewOnce).toEqual({
    opened: true,
    views: 0,
    expired,
  })
})

test('a picture that the line cut off is asked for once more', async () => {
  const host = await render(<AttachmentList message={message(file({ isImage: true, viewOnce: unseen }))} />)
  vi.spyOn(api, 'postBlob').mockRejectedValueOnce(networkError()).mockResolvedValueOnce(new Blob())
  await act(async () => host.querySelector('button')!.click())
  expect(useUi.getState().modals).toMatchObject([{ kind: 'viewOnce' }])
})

test('its author only learns how many saw it', async () => {
  const host = await render(<AttachmentList message={message(file({ viewOnce: unseen }), ME)} />)
  expect(host.querySelector('button')).toBeNull()
  expect([0, 1, 3].map((views) => viewsText({ ...unseen, views }))).toEqual([
    'Ninguém abriu ainda',
    'Aberta por 1 pessoa',
    'Aberta por 3 pessoas',
  ])
})

test('its fifteen seconds pass only in sight, and leaving the window ends them', async () => {
  vi.useFakeTimers()
  const guarded: boolean[] = []
  let protect = () => {}
  vi.stubGlobal('talvio', {
    protectWindow: (on: boolean) => {
      guarded.push(on)
      return new Promise<void>((resolve) => (protect = resolve))
    },
  })
  vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  useUi.getState().openModal({ kind: 'viewOnce', blob: new Blob(), name: 'x.png' })
  await render(<ViewOnceViewer blob={new Blob()} name="x.png" />)
  expect(document.activeElement?.tagName).not.toBe('BUTTON')
  const seconds = () => document.querySelector('[role=timer]')!.textContent
  await act(async () => void vi.advanceTimersByTime(1500))
  expect(document.querySelector('.image-viewer img')).toBeNull()
  await act(async () => protect())
  await act(async () => void vi.advanceTimersByTime(3000))
  expect(seconds()).toBe('12 s')
  await act(async () => void dispatchEvent(new Event('blur')))
  expect(useUi.getState().modals).toEqual([])
  expect(guarded[0]).toBe(true)
})
