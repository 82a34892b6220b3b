/*
 * Draws the pictures of a fight: the fish in two looks, the reel and the riverbed. They are plain
 * SVG without state, so whoever renders them has to place and turn them. In each, later shapes
 * cover earlier ones, and the order of the elements matters.
 */
import { Box, Dot, Line, Oval, Shape } from '#art/kit/index.ts'

/**
 * Both looks need the same four keys, because the fish is drawn by one piece of code that swaps
 * only the colours and a few details.
 */
const GOLD = { body: '#ffc53d', fin: '#f08c1a', line: '#7a3d06', eye: '#2a1403' }
/** A skeleton in purple, whose eye glows. */
const GHOSTLY = { body: '#7b3fb8', fin: '#55278a', line: '#2a0d4a', eye: '#7dff6b' }

/**
 * Three ribs and the spine, in the fish's own coordinates: they have to stay within the body's
 * oval, which spans x from 9.5 to 40.5.
 */
const RIBS = 'M18 7.5v9M22 6.5v11M26 7v10M12 12h19'

/** Nose to the right. */
export function FightFish({ halloween, crowned }: { halloween?: boolean; crowned?: boolean }) {
  const { body, fin, line, eye } = halloween ? GHOSTLY : GOLD
  // Tail and back fin come before the body, which hides their inner edges. The crown rises to y =
  // -4.5, above the view box, so it shows in full only where the svg's overflow is visible.
  return (
    <svg
      viewBox="0 0 44 24"
      role={crowned ? 'img' : undefined}
      aria-label={crowned ? 'Peixe lendário' : undefined}
    >
      <Shape d="M12 12 2 4.5q3.5 7.5 0 15z" fill={fin} stroke={line} sw={1.6} />
      <Shape d="M18 6q5-6 11-1.5z" fill={fin} stroke={line} sw={1.6} />
      <Oval x={25} y={12} rx={15.5} ry={8.6} fill={body} stroke={line} sw={1.8} />
      {halloween && <Line d={RIBS} stroke="#efe3ff" sw={1.7} />}
      {!halloween && <Line d="M18 8.5q4-2.5 9-2.5" stroke="#fff" sw={1.8} o={0.7} />}
      <Shape d="M22 14.5q-5 1-6 5.5 6 .5 8.5-4z" fill={fin} stroke={line} sw={1.3} />
      <Dot x={34} y={10} r={2.5} fill={halloween ? '#1a0630' : '#fff'} />
      <Dot x={34.4} y={10.2} r={1.5} fill={eye} />
      {crowned && (
        <Shape d="M20 4.5 18.5-3.5l4 3.2 3-4.2 3 4.2 4-3.2-1.5 8z" fill="#ffe680" stroke={line} sw={1.3} />
      )}
    </svg>
  )
}

/** It turns with the line. */
export const Reel = () => (
  <svg className="fight-reel" viewBox="0 0 48 48" aria-hidden="true">
    <Dot x={24} y={24} r={20} fill="#dfe7f1" stroke="#1c2733" sw={2.5} />
    <Dot x={24} y={24} r={12.5} fill="#9fb2c6" stroke="#1c2733" sw={2} />
    {[0, 60, 120].map((turn) => (
      <Box key={turn} x={22.5} y={12} w={3} h={24} fill="#dfe7f1" turn={turn} />
    ))}
    <Dot x={24} y={24} r={3.5} fill="#1c2733" />
    <Box x={36} y={20.5} w={11} h={7} r={3.5} fill="#ff7b5c" stroke="#1c2733" sw={2} />
  </svg>
)

/** Weeds and two stones. */
export const Riverbed = () => (
  <svg className="fight-riverbed" viewBox="0 0 76 56" aria-hidden="true">
    <Line d="M10 56q-6-14 1-24t-2-20" stroke="#2c9a5f" sw={4.5} />
    <Line d="M17 56q6-10 0-18t3-16" stroke="#45bd74" sw={4} />
    <Line d="M66 56q5-13-1-22t3-18" stroke="#2c9a5f" sw={4.5} />
    <Oval x={34} y={55} rx={13} ry={8} fill="#6f8296" stroke="#2e3d4d" sw={2} />
    <Oval x={51} y={57} rx={10} ry={7} fill="#8b9db0" stroke="#2e3d4d" sw={2} />
  </svg>
)
