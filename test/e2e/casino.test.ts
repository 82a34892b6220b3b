import { afterAll, expect, onTestFinished, test } from 'vitest'
import { ROUNDS } from '../../dev-server/casino/numbers.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { holdTime } from './time.ts'

afterAll(stopPages)

test('a chip on the roulette is played for, and who leaves the table has nothing left open', async () => {
  const server = await startServer()
  const { page, close } = await startClient({ server, user: 'ana', size: { width: 940, height: 560 } })
  onTestFinished(async () => {
    await close()
    await server.close()
  })
  const time = await holdTime(server, page)
  await page.getByRole('button', { name: 'Personalizar' }).press('Enter')
  await page.getByRole('tab', { name: 'Apostar' }).press('Enter')
  await page.getByRole('button', { name: /^Jogar Roleta/ }).press('Enter')
  await page.getByRole('button', { name: /^Roleta Neon/ }).press('Enter')
  await page.locator('.roulette-wheel canvas').waitFor()

  const cloth = page.getByLabel('Pano da roleta')
  await cloth.press('ArrowRight')
  await cloth.press('Enter')
  await page.getByRole('button', { name: 'Girar já' }).click()
  await page.getByRole('button', { name: 'Pronto · 10s' }).waitFor()
  await time.play(ROUNDS.countdownMs + 100, 250)
  await page.getByText('Não mais apostas!').waitFor()
  const [{ calls }] = await time.draw()
  expect(calls).toBeGreaterThan(0)
  await time.play(ROUNDS.spinMs, 250)
  // 3 or 6 pays 17 to 1.
  const number = Number(await page.locator('.round-banner b').textContent())
  const isWon = number === 3 || number === 6
  expect(await page.locator('.payout-note').textContent()).toBe(
    isWon ? 'Você recebeu +90' : 'Não foi dessa vez (−5)',
  )

  await page.getByRole('button', { name: 'Voltar' }).press('Enter')
  await page.getByText('Roleta Europeia').waitFor()
  await expect.poll(time.open).toEqual({ surfaces: 0, loops: 0 })
})
