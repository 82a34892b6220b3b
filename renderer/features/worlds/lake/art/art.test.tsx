/*
 * Renders the lake's pictures to plain markup and checks the text. It looks for pictures that come
 * out alike, broken numbers, ids used twice and animation in still fish.
 */
import type { ReactElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { FISH, findFish } from '#shared/world/fish.ts'
import { BAIT_IDS, ROD_IDS } from '#shared/world/lake/tackle.ts'
import { BaitIcon, FishArt, RodIcon } from './index.ts'

test('every fish, rod and bait has a picture of its own', () => {
  const drawings: ReactElement[] = [
    ...FISH.map((species) => <FishArt key={species.id} species={species} />),
    ...ROD_IDS.map((id) => <RodIcon key={id} rod={id} />),
    ...BAIT_IDS.map((id) => <BaitIcon key={id} bait={id} />),
  ]
  // Each drawing is rendered alone, so useId does nothing to tell two fish of the same look apart.
  const pictures = drawings.map((drawing) => renderToStaticMarkup(drawing))
  expect(new Set(pictures).size).toBe(drawings.length)
  expect(pictures.filter((picture) => /NaN|undefined/.test(picture))).toEqual([])
})

test('fish side by side keep their own colours', () => {
  const page = renderToStaticMarkup(
    <>
      {FISH.map((species) => (
        <FishArt key={species.id} species={species} />
      ))}
    </>,
  )
  // Paints are found by id, so a repeated one could give a fish its neighbour's colours.
  const ids = [...page.matchAll(/ id="([^"]+)"/g)].map(([, id]) => id)
  expect(new Set(ids).size).toBe(ids.length)
})

test('a still legendary fish neither glitters nor pulses, but its embers glow', () => {
  // Counts the opening animate tags: five of them split the text into six pieces, less one.
  const loops = (id: string) =>
    renderToStaticMarkup(<FishArt species={findFish(id)!} still />).split('<animate').length - 1
  expect([loops('tubarao'), loops('peixe_esqueleto'), loops('magmarino')]).toEqual([0, 0, 5])
})
