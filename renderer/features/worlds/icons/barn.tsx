/*
 * Draws the icons for what animals give and for what they are fed or treated with, as vector
 * shapes on a 32-unit square. A product id picks a function from a table, which is handed the
 * product's own colour and may use or ignore it; a supply id becomes either a sack or a bottle.
 * Similar goods share one drawing and differ by colour or size. Later shapes cover earlier ones,
 * so the order of the elements is part of the picture.
 */
import type { ReactNode } from 'react'
import { Box, Dot, each, Line, path, Shape } from '#art/kit/index.ts'
import {
  ANIMAL_PRODUCTS,
  type AnimalProductId,
  type AnimalSupplyId,
} from '#shared/world/farm/goods/animals.ts'
import { Drawing, lineOf, shadeOf, Shine, Solid } from './drawing.tsx'

/**
 * An egg around (16, 16.5), where `rx` and `ry` are half its width and height. The default `ry` of
 * 10.5 runs from y 6 to 27, and the giant egg's 13 from 3.5 to 29.5, which still fits the box. The
 * sides are widest at 0.28 of `ry` below the centre, so the blunt end is at the bottom. Shade and
 * shine are fractions of the same radii and follow any size.
 */
const Egg = ({ color, rx = 8, ry = 10.5 }: { color: string; rx?: number; ry?: number }) => {
  const [top, bottom] = [16.5 - ry, 16.5 + ry]
  return (
    <>
      <Solid
        d={path`M16 ${top}C${16 + rx * 0.8} ${top} ${16 + rx} ${16.5 + ry * 0.02} ${16 + rx} ${16.5 + ry * 0.28}C${16 + rx} ${16.5 + ry * 0.76} ${16 + rx * 0.6} ${bottom} 16 ${bottom}S${16 - rx} ${16.5 + ry * 0.76} ${16 - rx} ${16.5 + ry * 0.28}C${16 - rx} ${16.5 + ry * 0.02} ${16 - rx * 0.8} ${top} 16 ${top}Z`}
        fill={color}
      />
      <Shape
        d={path`M${16 - rx * 0.84} ${16.5 + ry * 0.5}Q16 ${16.5 + ry * 0.96} ${16 + rx * 0.84} ${16.5 + ry * 0.5}Q${16 + rx * 0.5} ${bottom - 0.8} 16 ${bottom - 0.8}T${16 - rx * 0.84} ${16.5 + ry * 0.5}Z`}
        fill={shadeOf(color)}
      />
      <Shine
        d={path`M${16 - rx * 0.58} ${16.5 - ry * 0.06}Q${16 - rx * 0.5} ${16.5 - ry * 0.52} ${16 - rx * 0.14} ${16.5 - ry * 0.7}`}
        o={0.9}
      />
    </>
  )
}

/**
 * Only the cap and the label band take `color`; the glass and the milk are fixed.
 */
const Milk = ({ color }: { color: string }) => (
  <>
    <Shape
      d="M12.6 6H19.4V10C19.4 12 23 13 23 17V27Q23 30 20 30H12Q9 30 9 27V17C9 13 12.6 12 12.6 10Z"
      fill="#fff"
      stroke="#7f8795"
      sw={1.2}
    />
    <Shape d="M20.4 13.4Q22.4 15 22.4 17V27Q22.4 29.4 20 29.4H17.6Q20.4 28.6 20.4 25.6Z" fill="#d9dfea" />
    <Box x={9} y={18.6} w={14} h={5.6} fill={color} />
    <Line d="M9 18.6H23M9 24.2H23" stroke={lineOf(color)} sw={0.7} />
    <Box x={11.6} y={2.4} w={8.8} h={4} r={1.4} fill={color} stroke={lineOf(color)} sw={1.1} />
  </>
)

/**
 * Centre x, centre y and radius of the four outer puffs of a fleece.
 */
const TUFTS = [
  [11, 13.4, 6.6],
  [21, 13.4, 6.6],
  [11.6, 20.6, 6.2],
  [20.4, 20.6, 6.2],
] as const

/**
 * Two passes over the same discs give one outline around the whole bundle. The first lays
 * line-coloured discs 0.6 larger, the second lays fill 0.6 smaller: a radius of 6.6 becomes 7.2
 * and then 6, leaving a rim of 1.2. Doing both per disc would leave rims running through the
 * middle. The extra disc at (16, 17) covers the dark spot that the four fills don't reach.
 */
const Fleece = ({ color, line = lineOf(color) }: { color: string; line?: string }) => (
  <>
    {each(TUFTS, ([x, y, r]) => (
      <Dot x={x} y={y} r={r + 0.6} fill={line} />
    ))}
    {each(TUFTS, ([x, y, r]) => (
      <Dot x={x} y={y} r={r - 0.6} fill={color} />
    ))}
    <Dot x={16} y={17} r={5} fill={color} />
    <Line
      d="M9.2 15.4C7.8 12.4 10.4 9.8 12.8 11C14.6 12 13.8 14.4 12 14M18.2 12.4C19.6 9.6 23.4 10.6 23.2 13.4C23 15.2 20.8 15.4 20.6 13.8M12.4 22.6C10 21.4 10.4 18.4 12.8 18M18.6 18.4C21 17.4 23.2 19.6 21.8 21.8C20.8 23.2 18.8 22.4 19.2 21"
      stroke={line}
      sw={1.1}
      o={0.75}
    />
  </>
)

/**
 * The Record type makes a new product id a type error until it has a drawing here. Entries that
 * take no argument keep a fixed colour, so changing the product's own colour leaves their icons as
 * they are.
 */
const PRODUCT_DRAWINGS: Record<AnimalProductId, (color: string) => ReactNode> = {
  ovo: () => <Egg color="#fff3d6" />,
  ovo_pato: (color) => <Egg color={color} />,
  ovo_gigante: (color) => <Egg color={color} rx={11} ry={13} />,
  mel: () => (
    <>
      <Solid d="M8 10H24Q26.6 13 26.6 18.6T23.4 28.6H8.6Q5.4 24 5.4 18.6T8 10Z" fill="#f2b632" />
      <Shape d="M6.6 22.6Q16 27 25.4 22.6Q24.6 26 23 28H9Q7.4 26 6.6 22.6Z" fill={shadeOf('#f2b632')} />
      <Shape d="M16 13.6L20.6 16.2V21.4L16 24L11.4 21.4V16.2Z" fill="#fff0c2" stroke="#a3690c" sw={1.1} />
      <Shine d="M8.2 17.6Q8.4 14.4 9.8 12.4" />
      <Box x={6.6} y={4.6} w={18.8} h={5.8} r={2} fill="#f6e9cb" stroke="#8d734a" sw={1.2} />
    </>
  ),
  leite: () => <Milk color="#3a7bd5" />,
  leiteCabra: () => <Milk color="#4fb53a" />,
  la: () => <Fleece color="#fbf7ee" />,
  pelo: () => <Fleece color="#f3e6d6" />,
  la_nobre: () => <Fleece color="#efe1ff" line="#b49ad6" />,
  trufa: () => (
    <>
      <Solid
        d="M8 11.4C10 7.6 14.6 7 17.8 7.6C22.6 8 26.4 11.6 26.4 17C26.6 23 22.4 26.4 16.6 26.2C10.6 26.6 5.6 23.6 5.6 18.2C5.4 15.4 6.4 13.4 8 11.4Z"
        fill="#5a3a2a"
        line="#2c180e"
      />
      <Shape d="M6.6 20.4Q15 25.4 25.4 20Q23.2 25.6 16.6 25.4Q9.4 25.8 6.6 20.4Z" fill="#432718" />
      {each(
        [
          [12.4, 13.4, 1.7],
          [19.4, 12.4, 1.3],
          [21.4, 18, 1.6],
          [14, 19.4, 1.4],
        ],
        ([x, y, r]) => (
          <Dot x={x} y={y} r={r} fill="#9c7256" />
        ),
      )}
    </>
  ),
}

/** What the barn's animals give. */
export const ProductIcon = ({ p, size = 30 }: { p: AnimalProductId; size?: number }) => (
  <Drawing box={32} size={size}>
    {PRODUCT_DRAWINGS[p]?.(ANIMAL_PRODUCTS[p].color)}
  </Drawing>
)

/**
 * `badge` colours the round emblem and, through lineOf, its rim. The shade on the right repeats
 * the sack's own edge, so the two paths have to change together.
 */
const Sack = ({ badge }: { badge: string }) => (
  <>
    <Solid
      d="M8.4 8.6H23.6C26.4 14 27.6 21 26 27.6Q25.4 30 23 30H9Q6.6 30 6 27.6C4.4 21 5.6 14 8.4 8.6Z"
      fill="#d8b878"
    />
    <Shape
      d="M23.6 8.6C26 14 27 21 25.4 27.6Q24.8 29.4 23 29.4H19.6C23.4 25 24 15 21.6 8.6Z"
      fill={shadeOf('#d8b878')}
    />
    <Solid
      d="M8.4 8.6L7 3.6Q11.6 5.2 16 3.4Q20.4 5.2 25 3.6L23.6 8.6Z"
      fill="#e9cf98"
      line={lineOf('#d8b878')}
    />
    <Line d="M8.2 8.6H23.8" stroke="#8b5d2c" sw={1.8} />
    <Dot x={16} y={19} r={6} fill={badge} stroke={lineOf(badge)} sw={1.1} />
    <Line d="M16 15.8V22.2M12.8 19H19.2" stroke="#fff" sw={2.2} />
  </>
)

/**
 * `color` fills only the liquid, which is drawn over the glass and under the white cross.
 */
const Medicine = ({ color }: { color: string }) => (
  <>
    <Shape
      d="M12.6 7H19.4V11.4C23.4 12.6 25 15.4 25 18.6V26Q25 30 21 30H11Q7 30 7 26V18.6C7 15.4 8.6 12.6 12.6 11.4Z"
      fill="#eef6f4"
      stroke="#6f8288"
      sw={1.2}
    />
    <Shape d="M8 17.6Q12 16 16 17.4T24 17.4V26Q24 29 21 29H11Q8 29 8 26Z" fill={color} />
    <Line d="M16 19.6V26.6M12.5 23.1H19.5" stroke="#fff" sw={2.4} />
    <Box x={12} y={2.2} w={8} h={5.4} r={1.2} fill="#b9824a" stroke="#6b4320" sw={1.1} />
    <Shine d="M9.8 17Q10 14.6 12 13.4" o={0.95} />
  </>
)

/**
 * Also decides which supplies are drawn as sacks: an id that isn't a key here gets the medicine
 * bottle, green for 'tonico' and red for the rest. A new feed therefore needs a badge here.
 */
const SACK_BADGES = { racao: '#f2c14e', racao_premium: '#e8436a', racao_cria: '#6fc43e' }

/** Feed and medicine. */
export const FeedCareIcon = ({ id, size = 30 }: { id: AnimalSupplyId; size?: number }) => (
  <Drawing box={32} size={size}>
    {id in SACK_BADGES ? (
      <Sack badge={SACK_BADGES[id as keyof typeof SACK_BADGES]} />
    ) : (
      <Medicine color={id === 'tonico' ? '#4fb53a' : '#e2452f'} />
    )}
  </Drawing>
)
