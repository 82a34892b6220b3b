import type { AddressInfo } from 'node:net'
import type { Browser, Page } from 'playwright-core'
import { createServer, type ViteDevServer } from 'vite'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { launchChromium } from './chromium.ts'

let server: ViteDevServer
let browser: Browser
let page: Page

beforeAll(async () => {
  server = await createServer({ logLevel: 'error', server: { port: 0, strictPort: false, hmr: false } })
  await server.listen()
  browser = await launchChromium()
  page = await browser.newPage()
})
afterAll(async () => {
  await browser?.close()
  await server?.close()
})
beforeEach(async () => {
  const { port } = server.httpServer!.address() as AddressInfo
  await page.goto(`http://127.0.0.1:${port}/core/ui/gallery.html`)
  await page.locator('.toast').first().waitFor()
  for (const toast of await page.locator('.toast').all()) await toast.click({ timeout: 500 }).catch(() => {})
})
const button = (name: string) => page.getByRole('button', { name, exact: true })
const focused = () => page.evaluate(() => document.activeElement?.textContent)

test('the press that closes a menu reaches nothing below', async () => {
  await button('Menu').click()
  const box = (await button('Excluir canal').boundingBox())!
  await page.mouse.click(box.x + 10, box.y + 10)
  await expect.poll(() => page.getByRole('menu').count()).toBe(0)
  expect(await page.getByRole('dialog').count()).toBe(0)
  expect(await focused()).toBe('Menu')
})

test('in full screen dialogs show, and keep what was typed when it ends', async () => {
  await page.evaluate(() => document.querySelector('main')!.requestFullscreen())
  await button('Configurações').click()
  const name = page.getByRole('dialog').getByPlaceholder('novo-canal')
  await name.fill('receitas')
  expect(await name.evaluate((field) => field.closest('main') !== null)).toBe(true)
  await page.evaluate(() => document.exitFullscreen())
  await expect.poll(() => name.evaluate((field) => field.closest('main'))).toBeNull()
  expect(await name.inputValue()).toBe('receitas')
  expect(await name.evaluate((field) => field === document.activeElement)).toBe(true)
})
