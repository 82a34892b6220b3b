import { cp, readFile, rm, writeFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import { buildHost, buildUi, manifest } from './build.ts'

const root = resolve(import.meta.dirname, '..')
const lines = async (path: string) => (await readFile(resolve(root, path), 'utf8')).split('\n')

/** Lays out the program as it is shipped, but for koffi's part for Windows, which npm installs only there. */
export async function layOut(folder: string): Promise<void> {
  await Promise.all([buildHost(), buildUi()])
  // The build's own folder also holds what is for development, and parts of earlier builds.
  const built = [...(await lines('dist/.host')), ...(await lines('dist/.renderer'))]
    .filter((file) => !file.startsWith('devshell/'))
    .map((file) => `dist/${file}`)
  const { packages } = JSON.parse(await readFile(resolve(root, 'package-lock.json'), 'utf8'))
  const modules = Object.keys(packages).filter(
    (path) => path && !packages[path].dev && !packages[path].optional,
  )
  await rm(folder, { recursive: true, force: true })
  for (const path of [...built, ...modules, 'resources/icon.png', 'resources/icon.ico'])
    await cp(resolve(root, path), resolve(folder, path), {
      recursive: true,
      filter: (file) => !/\.map$|[\\/]\.bin$/.test(file),
    })
  const { name, productName, version, author, description, main, dependencies } = manifest
  const own = { name, productName, version, author, description, main, dependencies }
  await writeFile(resolve(folder, 'package.json'), JSON.stringify(own, null, 2))
}
