import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { servePages, stopPages } from '../e2e/pages.ts'
import { launchChromium, openPage } from './chromium.ts'

let browser: Browser
let page: Page

beforeAll(async () => {
  browser = await launchChromium()
  page = await openPage(browser)
})
afterAll(async () => {
  await browser?.close()
  await stopPages()
})
beforeEach(async () => {
  await page.goto(`${await servePages()}core/ui/gallery.html`)
  await button('Menu').waitFor()
  // Those that haven't gone by themselves yet.
  await page
    .locator('.toast')
    .evaluateAll((toasts: HTMLElement[]) => toasts.forEach((toast) => toast.click()))
})
const button = (name: string) => page.getByRole('button', { name, exact: true })
const focused = () => page.evaluate(() => document.activeElement?.textContent)

test('the press that closes a menu reaches nothing below', async () => {
  await button('Menu').focus()
  await button('Menu').click()
  const box = (await button('Excluir canal').boundingBox())!
  await page.mouse.click(box.x + 10, box.y + 10)
  await expect.poll(() => page.getByRole('menu').count()).toBe(0)
  expect(await page.getByRole('dialog').count()).toBe(0)
  expect(await focused()).toBe('Menu')
})

test('who presses a button while writing writes on, also after the menu that it opens', async () => {
  const field = page.getByRole('main').getByPlaceholder('novo-canal')
  await field.fill('bolos')
  await button('Microfone').click()
  await page.keyboard.press('Backspace')
  await button('Menu').click()
  await page.keyboard.press('Escape')
  await page.keyboard.press('Backspace')
  expect(await field.inputValue()).toBe('bol')
})

test('Tab goes round in a dialog and to toasts, and reaches nothing below', async () => {
  await button('Configurações').click()
  // Before a busy machine has pressed all the keys, the toast's time would be up. In a hidden window it stands still.
  await page.evaluate(`Promise.all([import('/core/graphics/frames.ts'), import('/core/ui/store.ts')]).then(
    ([{ setWindowHidden }, { showToast }]) => {
      setWindowHidden(true)
      showToast('Apagada', 'info', { label: 'Desfazer', run() {} })
    },
  )`)
  await button('Desfazer').waitFor()
  const reached = new Set<string>()
  for (let times = 0; times < 40; times++) {
    await page.keyboard.press('Tab')
    reached.add(
      await page.evaluate(() => {
        const at = document.activeElement!
        // Between its last and its first stop a browser has the focus itself.
        return at === document.body ? 'browser' : at.closest('.toast, .modal, main')!.className.split(' ')[0]!
      }),
    )
  }
  expect([...reached].toSorted()).toEqual(['browser', 'modal', 'toast'])
})

test('a button that is disabled for a while keeps the place of the keyboard, and has it again', async () => {
  await button('Menu').focus()
  const menu = await button('Menu').elementHandle()
  await menu!.evaluate((element: HTMLButtonElement) => (element.disabled = true))
  await expect
    .poll(() => page.evaluate(() => document.activeElement!.closest('button, body')!.localName))
    .toBe('body')
  expect(await page.evaluate(() => document.activeElement === document.body)).toBe(false)
  await menu!.evaluate((element: HTMLButtonElement) => (element.disabled = false))
  await page.evaluate(`import('/core/ui/layers/keyboard.ts').then(({ focusBack }) => focusBack())`)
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

test('a dialog whose code is still loading has the keyboard already, and a press beside it doesn’t close it', async () => {
  await button('Menu').focus()
  await page.evaluate(`Promise.all([import('/core/ui/dialogs/dialogs.ts'), import('/core/ui/store.ts')]).then(
    ([{ registerLazyDialog }, { openModal }]) => {
      registerLazyDialog('search', () => new Promise(() => {}))
      openModal({ kind: 'search' })
    },
  )`)
  await expect.poll(() => page.evaluate(() => document.activeElement?.role)).toBe('dialog')
  await page.mouse.click(5, 5)
  expect(await page.getByRole('dialog').count()).toBe(1)
})

test('a picture in portrait format stays within its avatar', async () => {
  const [avatar, picture] = await page.evaluate(async () => {
    const avatar = document.querySelector('.avatar')!
    const picture = new Image()
    picture.src = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="40" height="90"/>'
    avatar.replaceChildren(picture)
    await picture.decode()
    return [avatar, picture].map((box) => box.getBoundingClientRect().height)
  })
  expect(picture).toBe(avatar)
})
