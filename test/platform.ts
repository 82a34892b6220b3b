import { onTestFinished } from 'vitest'

/** Until the test ends, the host takes this computer for one with another system. */
export function pretendPlatform(value: NodeJS.Platform): void {
  const { platform } = process
  onTestFinished(() => void Object.defineProperty(process, 'platform', { value: platform }))
  Object.defineProperty(process, 'platform', { value })
}
