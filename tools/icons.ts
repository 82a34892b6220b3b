/** Draws resources/icon.png and icon.ico from the logo: tsx tools/icons.ts */
import { mkdir, writeFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import { LOGO_SVG } from '#shared/art/logo.ts'
import { launchChromium } from '../test/browser/chromium.ts'

const SIZES = [16, 24, 32, 48, 64, 256]

const browser = await launchChromium()
const page = await browser.newPage()
const pictures: Buffer[] = []
for (const size of SIZES) {
  await page.setViewportSize({ width: size, height: size })
  await page.setContent(
    `<style>body { margin: 0 } svg { display: block; width: ${size}px; border-radius: 22% }</style>${LOGO_SVG}`,
  )
  pictures.push(await page.screenshot({ omitBackground: true }))
}
await browser.close()

/** A directory of the pictures, then the pictures themselves. */
function ico(): Buffer {
  const header = Buffer.alloc(6 + 16 * SIZES.length)
  header.writeUInt16LE(1, 2)
  header.writeUInt16LE(SIZES.length, 4)
  let offset = header.length
  SIZES.forEach((size, at) => {
    const entry = 6 + 16 * at
    header.writeUInt8(size % 256, entry) // 0 stands for 256
    header.writeUInt8(size % 256, entry + 1)
    header.writeUInt16LE(1, entry + 4)
    header.writeUInt16LE(32, entry + 6)
    header.writeUInt32LE(pictures[at]!.length, entry + 8)
    header.writeUInt32LE(offset, entry + 12)
    offset += pictures[at]!.length
  })
  return Buffer.concat([header, ...pictures])
}

const folder = resolve(import.meta.dirname, '../resources')
await mkdir(folder, { recursive: true })
await writeFile(resolve(folder, 'icon.png'), pictures.at(-1)!)
await writeFile(resolve(folder, 'icon.ico'), ico())
