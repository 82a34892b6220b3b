import { memo, useId } from 'react'
import { findMailboxDesign, type MailboxDesign } from '#shared/pet/mailbox.ts'
import {
  At,
  Box,
  Dot,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Shape,
  times,
  url,
} from '../kit/index.ts'

const BOX = 'M-17-30V-38A17 10 0 0 1 17-38V-30Z'

/** The origin is the foot of the post. Unread mail raises the flag and sticks out of the roof. */
export const MailboxArt = memo(function MailboxArt(props: { designId?: string | null; unread?: boolean }) {
  const { designId, unread = false } = props
  const design = findMailboxDesign(designId)
  const { body, shade, door, flag, trim } = design
  const sheen = `mb${useId()}`
  return (
    <g className={unread ? 'mailbox-art unread' : 'mailbox-art'}>
      <Linear
        id={sheen}
        stops={[
          [0, trim, 0.55],
          [0.35, body, 0],
          [1, shade, 0.55],
        ]}
      />
      <MailboxPost design={design} />
      {unread && (
        <At x={11} y={-47} turn={-14}>
          <g className="mailbox-letter">
            <Box x={-6} y={-4} w={12} h={8.5} r={1} fill="#fffbeb" stroke="#92400e" sw={0.7} />
            <Shape d="M-6-4L0 1L6-4" stroke="#92400e" sw={0.7} />
          </g>
        </At>
      )}
      <Shape d={BOX} fill={body} stroke="#00000045" sw={0.8} />
      <Shape d={BOX} fill={url(sheen)} />
      <Line d="M-14.5-39.5Q0-47.7 14.5-39.5" stroke="#fff" sw={1.2} o={0.4} />
      <Box x={-17} y={-31.6} w={34} h={1.8} fill={shade} o={0.55} />
      <MailboxDecal kind={design.decal} color={trim} />

      <Shape
        d="M13.2-30.4V-38A4.4 8.6 0 0 1 17-45.6A4.6 8 0 0 1 17-30.4Z"
        fill={door}
        stroke="#00000050"
        sw={0.8}
      />
      <Line d="M14.4-33.2V-38.4" stroke={trim} sw={1.1} />
      <Dot x={15} y={-39.4} r={0.9} fill={trim} />

      <At x={-9} y={-34} turn={unread ? 0 : 90}>
        <g className="mailbox-flag">
          <Box x={-1} y={-14} w={2} h={14} r={0.8} fill={trim} stroke="#00000040" sw={0.5} />
          <Shape
            d="M1-14H9.4a1.4 1.4 0 0 1 1.4 1.4V-8.2a1.4 1.4 0 0 1-1.4 1.4H1Z"
            fill={flag}
            stroke="#00000045"
            sw={0.6}
          />
          <Dot r={1.6} fill={trim} stroke="#00000050" sw={0.5} />
        </g>
      </At>
    </g>
  )
})

function MailboxPost({ design: { post, postColor } }: { design: MailboxDesign }) {
  if (post === 'metal') {
    return (
      <g>
        <GroundShadow cx={0} cy={-0.5} rx={7} ry={2} />
        <Box x={-6} y={-3} w={12} h={3} r={1.2} fill={postColor} stroke="#00000030" sw={0.6} />
        <Box x={-1.7} y={-31} w={3.4} h={29} fill={postColor} />
        <Box x={-1.7} y={-31} w={1.1} h={29} fill="#fff" o={0.28} />
        <Box x={-3} y={-15} w={6} h={1.8} r={0.8} fill={postColor} stroke="#00000030" sw={0.5} />
      </g>
    )
  }
  if (post === 'brick') {
    const bedJoints = 'M-6-24H6M-6-17H6M-6-10H6M-6-3H6'
    const headJoints = 'M0-31v7M-3-24v7M3-24v7M0-17v7M-3-10v7M3-10v7M0-3v3'
    return (
      <g>
        <GroundShadow cx={0} cy={-0.5} rx={10} ry={2.3} />
        <Box x={-6} y={-31} w={12} h={31} fill={postColor} stroke="#00000040" sw={0.6} />
        <Shape d={bedJoints + headJoints} stroke="#00000033" sw={0.6} />
        <Box x={-7.5} y={-33} w={15} h={3.4} r={1} fill="#d6c7a8" stroke="#00000040" sw={0.6} />
      </g>
    )
  }
  return (
    <g>
      <GroundShadow cx={0} cy={-0.5} rx={8} ry={2} />
      <Box x={-3} y={-32} w={6} h={32} r={1} fill={postColor} stroke="#00000030" sw={0.6} />
      <Shape d="M-1-29V-2M1.2-26V-4" stroke="#00000030" sw={0.6} />
      <Shape d="M3-21L10-31H13.4L3-16.4Z" fill={postColor} stroke="#00000030" sw={0.5} />
    </g>
  )
}

function MailboxDecal({ kind, color }: { kind: MailboxDesign['decal']; color: string }) {
  switch (kind) {
    case 'stripe':
      return <Line d="M-14-36.2H8M-14-33.8H8" stroke={color} sw={1.3} />
    case 'star':
      return <Shape d={fivePointStarPath(-3, -37.5, 4)} fill={color} />
    case 'heart':
      return <Shape d="M-.6-32.6C-9-37.6-4.2-43.6-.6-39.2C3-43.6 7.8-37.6-.6-32.6Z" fill={color} />
    case 'flower':
      return (
        <At x={-3} y={-37.6}>
          {times(5, (petal) => (
            <Dot x={2.1} r={1.5} fill={color} turn={[72 * petal, 0, 0]} />
          ))}
          <Dot r={1.1} fill="#fbbf24" />
        </At>
      )
    case 'bolt':
      return <Shape d="M-2-42L-6-36.6H-3.4L-4.6-32L0-38H-2.8Z" fill={color} />
    default:
      return null
  }
}
