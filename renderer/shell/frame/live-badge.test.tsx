import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { api } from '#core/net/api.ts'
import { render } from '../../../test/dom.tsx'
import { LiveBadge } from './live-badge.tsx'

test.each([
  ['data:image/jpeg;base64,AAAA', 1],
  ['/api/v1/voice/streams/2/preview.jpg', 1],
  [`${api.baseUrl}/pictures/2`, 1],
  [`${api.baseUrl}.exemplo.invalid/rastro.gif`, 0],
  ['https://exemplo.invalid/rastro.gif', 0],
])('the preview %s shows %i pictures: a streamer names no addresses', async (image, count) => {
  vi.spyOn(api, 'get').mockResolvedValue({ image, channelId: 'c' })
  vi.spyOn(api, 'blob').mockResolvedValue(new Blob())
  const host = await render(<LiveBadge userId="2" channelId="c" serverId="s" />)
  await act(async () => host.querySelector('button')!.click())
  expect(document.querySelectorAll('.stream-preview img')).toHaveLength(count)
})
