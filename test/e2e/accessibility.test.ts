import axe from 'axe-core'
import type { Page } from 'playwright-core'
import { afterAll, expect, onTestFinished, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

/** What axe takes for a fault, by its rule. */
const FALSE_ALARMS = {
  // Initials, which only repeat the name beside them.
  'color-contrast': '.avatar *, .server-icon *, .team-crest',
  // The lettering of a card's picture is no label.
  'label-content-name-mismatch': '.casino-card',
}

type Role = 'button' | 'tab' | 'menuitem'
const find = (page: Page, name: string | RegExp, role: Role = 'button') =>
  page.getByRole(role, { name }).first()
const press = (page: Page, name: string | RegExp, role?: Role) => find(page, name, role).press('Enter')

/** Each stands for others that are made of the same blocks, and begins where the one before it ends. */
const SCREENS: Record<string, (page: Page) => Promise<unknown>> = {
  friends: (page) => page.getByText('Bia Nogueira').waitFor(),
  async 'things to buy'(page) {
    await press(page, 'Loja')
    await press(page, /^Consumíveis/)
    await page.getByRole('group', { name: 'Erva Cura-Tudo' }).waitFor()
  },
  async casino(page) {
    await press(page, 'Apostar', 'tab')
    await find(page, /^Jogar Mines/).waitFor()
  },
  async mines(page) {
    await press(page, /^Jogar Mines/)
    await find(page, 'Casa 25').waitFor()
  },
  async sports(page) {
    await press(page, 'Voltar')
    await press(page, /^Abrir Esportes/)
    await page.locator('.match-row').first().waitFor()
  },
  async 'table game'(page) {
    await press(page, 'Jogos', 'tab')
    await press(page, /^Quatro em Linha/)
    await find(page, 'Coluna 7').waitFor()
  },
  async settings(page) {
    await page.keyboard.press('Escape')
    await page.keyboard.press('Control+,')
    await press(page, 'Voz e vídeo', 'tab')
    await page.getByText('Perfil de entrada').waitFor()
  },
  async administration(page) {
    await press(page, 'Usuários e segurança', 'tab')
    await page.getByRole('group', { name: '@bruno' }).waitFor()
  },
  async channel(page) {
    await page.keyboard.press('Escape')
    await press(page, 'Turma')
    await page.getByText('Tô abrindo a Varanda').waitFor()
  },
  async 'roles of a server'(page) {
    await page.locator('.sidebar-head').press('Enter')
    await press(page, 'Configurações do servidor', 'menuitem')
    await press(page, 'Cargos', 'tab')
    await find(page, 'Criar cargo').waitFor()
  },
  async call(page) {
    await page.keyboard.press('Escape')
    await press(page, 'Varanda')
    await page.getByText('Voz conectada').waitFor()
    await press(page, 'Varanda / Turma')
    await find(page, 'Atividades').waitFor()
  },
  async 'game in a call'(page) {
    await press(page, 'Atividades')
    await press(page, /Bramblo Letras/)
    await page.getByText('Regras da sala').waitFor()
  },
  async 'sign-in'(page) {
    await page.keyboard.press('Control+,')
    await page.getByRole('dialog').getByRole('button', { name: 'Sair' }).press('Enter')
    await page.getByLabel('Nome de usuário').waitFor()
  },
}

/** Runs in the page. */
async function findFaults(alarms: Record<string, string>): Promise<string[]> {
  const { axe: inPage } = window as unknown as { axe: typeof axe }
  const faults: string[] = []
  for (const theme of ['dark', 'light']) {
    document.documentElement.dataset.theme = theme
    // Halfway between the themes nothing can be read.
    do await new Promise(requestAnimationFrame)
    while (document.getAnimations().some((running) => running instanceof CSSTransition))
    const { violations } = await inPage.run(document, {
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
      rules: { 'target-size': { enabled: true } },
      resultTypes: ['violations'],
      elementRef: true,
    })
    for (const { id, nodes } of violations)
      for (const { element, html, failureSummary } of nodes)
        if (!element?.matches(alarms[id] ?? ':not(*)'))
          faults.push(`${theme}, ${id}: ${html}\n${failureSummary}`)
  }
  return faults
}

test('axe finds nothing on screens that stand for the others, in both themes', async () => {
  const server = await startServer({ media: await startMediaServer() })
  const { page, close } = await startClient({ server, user: 'ana' })
  onTestFinished(async () => {
    await close()
    await server.close()
  })
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.evaluate(axe.source)
  const faults: Record<string, string[]> = {}
  for (const [screen, open] of Object.entries(SCREENS)) {
    await open(page)
    const found = await page.evaluate(findFaults, FALSE_ALARMS)
    if (found.length) faults[screen] = found
  }
  expect(faults).toEqual({})
})
