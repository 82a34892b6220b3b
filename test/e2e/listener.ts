import type { Page } from 'playwright-core'
import type { TalvioBridge } from '#shared/host/bridge.ts'

/** What the hidden player last said while it played, and when. */
export interface Heard {
  id: string
  seconds: number
  at: number
}

/** Takes a page into the call of "Sala". Gives the function that tells what its music player plays. */
export async function joinAndListen(page: Page): Promise<() => Promise<Heard | null>> {
  await page.getByRole('button', { name: 'Turma', exact: true }).click()
  await page.locator('.sidebar').getByText('Sala', { exact: true }).click()
  await page.locator('.voice-status[data-status=connected]').waitFor()
  await page.locator('.voice-where').click()
  await page.evaluate(() => {
    Object.assign(window, { heard: null })
    ;(window as unknown as { talvio: TalvioBridge }).talvio.music.onEvent((event) => {
      if (event.type !== 'time') return
      Object.assign(window, {
        heard: event.state === 1 ? { id: event.id, seconds: event.t, at: Date.now() } : null,
      })
    })
  })
  return () => page.evaluate<Heard | null>('heard')
}
