/*
 * Draws a two-board walnut shelf with books, pottery, a plant, a picture and a burning candle.
 * Each board is painted after the things that stand on it, which covers their feet, and one pale
 * highlight for both boards closes the drawing. The flickering flame comes from a shared block,
 * and the rest is still.
 */
import { Box, each, Shape } from '../../../../kit/index.ts'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/** The kit's own wall is of the same cream: hence the outline. */
const POTTERY = { fill: '#eadbc3', stroke: '#b39b78', sw: 0.4 }

export function EstanteNogueiraArt({ c: [walnut, leather, edge] }: RoomArtProps) {
  // No y is stored: each book's top is 30 minus its height, so they all stand on the upper board.
  // For a height of 13 the top is at 17, and the two pale bands lie at 20 and 27, 3 units in from
  // top and foot.
  const standingBooks = [
    { x: 151, w: 4, h: 13, fill: '#7c2d12' },
    { x: 155.4, w: 3.4, h: 15, fill: leather },
    { x: 159.2, w: 4.2, h: 12, fill: '#365314' },
    { x: 163.8, w: 3, h: 14, fill: '#1e3a8a' },
    { x: 167.2, w: 3.6, h: 13, fill: '#d4a24c' },
  ]
  // The argument is the top of the board; with its edge strip it reaches 4.4 further down, so the
  // board at 30 ends at 34.4, where the brackets start.
  const board = (y: number) => (
    <>
      <Box x={146} y={y} w={66} h={3.6} r={0.8} fill={walnut} />
      <Box x={146} y={y + 3.2} w={66} h={1.2} fill={edge} />
    </>
  )
  // The boards stand at 30 and 52, and their contents use those numbers directly, so moving a
  // board means moving what is on it. The leaning book turns 14 degrees about its lower left
  // corner, which keeps that corner on the board. The lying books stack upwards from 52 at 2.8
  // each and get narrower: 18, 16, then 14.
  return (
    <g>
      {each(standingBooks, (book) => (
        <>
          <Box {...book} y={30 - book.h} />
          <Shape
            d={`M${book.x} ${33 - book.h}h${book.w}M${book.x} 27h${book.w}`}
            stroke="#fff"
            sw={0.4}
            o={0.4}
          />
        </>
      ))}
      <Box x={171.5} y={17.5} w={3.4} h={12.5} fill="#9f1239" turn={[14, 171.5, 30]} />
      <Shape d="M196 22H205L203.6 30H197.4Z" {...POTTERY} />
      <g fill="#4d7c0f">
        <Shape d="M200.5 22Q194 21 193 15Q199 15.6 200.5 22Z" />
        <Shape d="M200.5 22Q197 17 200.5 12Q204 17 200.5 22Z" />
        <Shape d="M200.5 22Q207 21 208 15Q202 15.6 200.5 22Z" />
      </g>
      {board(30)}
      <Shape d="M152 34.4h4l-4 4ZM206 34.4h-4l4 4Z" fill="#d4a24c" />

      <Shape d="M153 52Q150 47 156 44.6V43H160V44.6Q166 47 163 52Z" {...POTTERY} />
      <Shape d="M156 43H160" stroke="#b5652a" />
      <Shape d="M152.6 48.5H163.4" stroke="#b5652a" sw={0.6} o={0.6} />
      {each(['#365314', leather, '#1e3a8a'], (fill, book) => (
        <Box x={170} y={49.2 - 2.8 * book} w={18 - 2 * book} h={2.8} fill={fill} />
      ))}
      <Box x={194} y={40} w={11} h={12} fill={edge} />
      <Box x={195.6} y={41.6} w={7.8} h={8.8} fill="#9fb6c8" />
      <Shape d="M195.6 50.4V48.4L198.2 45.6L200.2 48L201.6 46.8L203.4 48.6V50.4Z" fill="#4d7c0f" />
      <Box x={207.6} y={46} w={3} h={6} fill="#f5ead6" />
      <FlameFlicker x={209.1} y={46} s={0.4} />
      {board(52)}
      <Shape d="M147 30.8H211M147 52.8H211" stroke="#fff" sw={0.5} o={0.25} />
    </g>
  )
}
