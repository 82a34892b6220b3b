import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { startDevServer } from '../index.ts'

/** Named only in what this server itself has said before. */
const OWN = [
  'GET /embeds/pictures/:name',
  'GET /karaoke/ear/songs',
  'GET /karaoke/ear/judge.js',
  'GET /music/songs/:video',
]

test('the server answers every address that the page may ask, and no other', async () => {
  const table = readFileSync('shared/protocol/requests.ts', 'utf8')
  const server = await startDevServer({ port: 0 })
  const answered = server.app.routes.all().filter((address) => !address.startsWith('PAGE '))
  await server.close()
  expect(answered.sort()).toEqual(
    [...table.matchAll(/^ {2}'([A-Z]+ \/.*?)'/gm)]
      .map(([, key]) => key)
      .concat(OWN)
      .sort(),
  )
})
