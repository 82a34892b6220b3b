import { expect, test } from 'vitest'
import { honourPreferredMicrophone } from './preferred-microphone.ts'

const plugged = ['default', 'usb']

/** Like the browser's: what is only preferred counts for nothing. */
const getUserMedia = async ({ audio }: any) => {
  const { exact } = Object(Object(audio).deviceId)
  if (exact && !plugged.includes(exact)) throw new DOMException('', 'OverconstrainedError')
  return exact ?? 'default'
}

test.each([
  [{ deviceId: { ideal: 'usb' } }, 'usb'],
  [{ deviceId: 'usb' }, 'usb'],
  [{ deviceId: { exact: 'usb' } }, 'usb'],
  [{ deviceId: { ideal: 'pulled out' } }, 'default'],
  // What the client demands when it opens a microphone anew that was pulled out while muted.
  [{ deviceId: { exact: 'pulled out' } }, 'default'],
  [{ echoCancellation: true }, 'default'],
  [true, 'default'],
])('%j opens %s', async (audio, opened) => {
  const devices = { getUserMedia } as unknown as MediaDevices
  honourPreferredMicrophone(devices)
  expect(await devices.getUserMedia({ audio })).toBe(opened)
})
