/** npm run bench -- pet: what the pet costs beside a chat, and that the start carries none of its weight. */
import { readFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import type { Page } from 'playwright-core'
import { ACCESSORIES } from '#shared/pet/accessories.ts'
import { activePet } from '../../dev-server/pets/pet.ts'
import { syncPet } from '../../dev-server/pets/views.ts'
import { demoUser } from '../../dev-server/seed/demo.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { line } from '../bench-line.ts'
import { buildHost, buildUi } from '../build.ts'

const IDLE_MS = 10_000
const SLEEP_MS = 20_000
/** The baseline of what must not happen at all. */
const ONE = { value: 1, name: 'já é demais' }
/** A text that only the drawings, the catalogues, the letters or the skills hold. */
const HEAVY_MARKS = [
  'pet-body',
  'room-backdrop',
  'Tapete listrado',
  'Chapéu de pirata',
  'Bem-vindo aos Correios',
  'Postura Felina',
]

await Promise.all([buildHost(), buildUi()])
const built = (path: string) =>
  readFile(resolve(import.meta.dirname, '../../dist/renderer', `./${path}`), 'utf8')
const startScripts = (await built('index.html')).match(/[\w./-]+\.js(?=")/g)!
const startCode = (await Promise.all(startScripts.map(built))).join('')
const heavy = HEAVY_MARKS.filter((mark) => startCode.includes(mark))
line(`Desenhos e catálogos no início ${heavy.join(', ')}`.trim(), heavy.length, '', ONE, 0)

/** Counts from now on how often React draws these elements anew: each time, it hands them new properties. */
async function countRenders(page: Page, selector: string): Promise<() => Promise<number>> {
  const counter = await page.evaluateHandle(`(() => {
    const counter = { renders: 0 }
    const elements = document.querySelectorAll(${JSON.stringify(selector)})
    if (!elements.length) throw new Error('Nada para medir')
    for (const element of elements) {
      const key = Object.keys(element).find((name) => name.startsWith('__reactProps'))
      let props = element[key]
      Object.defineProperty(element, key, { get: () => props, set: (next) => { props = next; counter.renders++ } })
    }
    return counter
  })()`)
  return async () => ((await counter.jsonValue()) as { renders: number }).renders
}

const server = await startServer()
const { page, close } = await startClient({ server, user: 'ana', pages: null })
const devtools = await page.context().newCDPSession(page)
await devtools.send('Performance.enable')

/** The share of the time in which the page's thread works, in percent. */
async function idleLoad(): Promise<number> {
  const busySeconds = async () =>
    (await devtools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'ThreadTime')!.value
  const before = await busySeconds()
  await page.waitForTimeout(IDLE_MS)
  return (100_000 * ((await busySeconds()) - before)) / IDLE_MS
}

await page.locator('.server-rail').getByRole('button', { name: /Turma/ }).click()
await page.locator('.pet-dock .room-art').waitFor()
await page.waitForTimeout(2000)
const roomRenders = await countRenders(page, '.pet-dock .room-art')
const withDock = await idleLoad()
line('Quarto redesenhado em 10 s de chat parado', await roomRenders(), '', ONE, 0)

await page.locator('.pet-dock').getByRole('button', { name: 'Dormir' }).click()
await page.getByRole('button', { name: 'Acordar' }).waitFor()
let requests = 0
page.on('request', (request) => {
  if (request.method() === 'GET' && /\/api\/v1\/(pets|battle)/.test(request.url())) requests++
})
await page.waitForTimeout(SLEEP_MS)
line('Pedidos a cada 5 s, dormindo', (requests * 5000) / SLEEP_MS, '', { value: 2, name: 'limite' }, 1)
line('Quarto redesenhado ao dormir e recarregar', await roomRenders(), '', ONE, 0)

const noDock = await page.addStyleTag({ content: '.pet-dock { display: none }' })
line('Custo do mascote à vista', withDock - (await idleLoad()), '%', { value: 100, name: 'um núcleo' }, 0.1)
await noDock.evaluate((style) => (style as unknown as { remove: () => void }).remove())

await page.locator('.pet-dock .pet-scene').click()
await page.getByRole('tab', { name: 'Personalizar' }).click()
await page.getByRole('button', { name: /^Móveis/ }).click()
const sofa = page.locator('.room-preview .slot-assento')
await sofa.click()
const unmoved = await sofa.getAttribute('transform')
const { x, y, width, height } = (await sofa.boundingBox())!
const otherRenders = await countRenders(page, '.room-item:not(.selected), .room-item > *, .room-shelf > *')
await page.mouse.move(x + width / 2, y + height * 0.4)
await page.mouse.down()
await page.mouse.move(x + width, y + height / 2, { steps: 30 })
if ((await sofa.getAttribute('transform')) === unmoved) throw new Error('O sofá não saiu do lugar')
line('Outras peças redesenhadas ao arrastar uma', await otherRenders(), '', ONE, 0)
await page.mouse.up()

const anaPet = activePet(server.app, demoUser(server.app, 'ana'))
await page.locator('.pet-section-head > .btn').click()
await page.getByRole('button', { name: /^Acessórios/ }).click()
const withDozen = await idleLoad()
anaPet.inventory = ACCESSORIES.map(({ id }) => id)
syncPet(server.app, anaPet)
await page
  .locator('.wardrobe-grid > *')
  .nth(ACCESSORIES.length - 1)
  .waitFor()
await page.waitForTimeout(2000)
line(
  `Guarda-roupa com ${ACCESSORIES.length} peças`,
  await idleLoad(),
  '%',
  { value: withDozen, name: 'com uma dúzia' },
  2,
)
const figureRenders = await countRenders(page, '.wardrobe-grid > :not([title=Boné], .on) .pet-art')
const saved = page.waitForResponse(/accessories$/)
await page.getByTitle('Boné', { exact: true }).click()
await saved
await page.waitForTimeout(500)
line('Outras figuras redesenhadas ao vestir uma peça', await figureRenders(), '', ONE, 0)

await close()
await server.close()
process.exit()
