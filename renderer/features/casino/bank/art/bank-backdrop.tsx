/*
 * Draws the hall as two pictures of the same frame, one for what keeps still and one for what
 * moves. The same Hall tree goes through both, and OnlyPass names the part each one is to show, so
 * the two must get the same level and crisis. Inside Hall the order of the elements is the order
 * of painting.
 */
import { memo, useId } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import { Oval } from '#art/kit/shapes.tsx'
import { BankFloor } from './floor.tsx'
import {
  BankArchWindow,
  BankChandelier,
  BankClock,
  BankColumn,
  BankCrisisPlaque,
  BankPortrait,
  BankWall,
} from './hall.tsx'
import { BankArtDefs, BankPaints, OnlyPass, Still, vaultShown } from './paints.tsx'
import { BankCandlestick, BankCounter } from './treasures.tsx'
import { BankTreasure, BankVaultRing } from './vault.tsx'
import './bank-art.css'

interface BankBackdropProps {
  /** The bank's reserves, from 0 to 5. */
  level: number
  crisis: boolean
}

/**
 * Both pictures share this frame, or the flames would part from their candles. With slice it
 * covers its box and is cropped about the middle when the box is not 16 to 9.
 */
const FRAME = { viewBox: '0 0 480 270', preserveAspectRatio: 'xMidYMid slice' }

/**
 * The floor comes after the wall and columns and hides what reaches below 176; the plaque comes
 * last, over the rest of its picture.
 */
function Hall({ level, crisis }: BankBackdropProps) {
  return (
    <>
      <BankWall />
      <BankArchWindow x={40} y={34} w={54} h={92} />
      <BankClock x={132} y={64} r={19} />
      <BankPortrait x={398} y={62} rx={17} ry={23} />
      <BankArchWindow x={428} y={34} w={46} h={92} />
      <BankColumn x={14} />
      <BankColumn x={466} />
      <BankVaultRing level={level} />
      <BankChandelier x={120} />
      <BankChandelier x={372} delay={0.6} />
      <BankFloor />
      <Still>
        <Oval x={240} y={197} rx={92} ry={5} fill="#000" o={0.28} />
      </Still>
      <BankCounter x={155} y={164} w={212} scale={0.8} />
      <BankCandlestick x={171} y={165} />
      {level === 5 && <BankTreasure />}
      {crisis && <BankCrisisPlaque x={240} y={32} />}
    </>
  )
}

/**
 * The bank's hall. What moves in it lies on a picture of its own, or each flame would have the whole hall painted
 * again.
 */
export const BankBackdrop = memo(function BankBackdrop({ level, crisis }: BankBackdropProps) {
  const prefix = useId()
  const shown = vaultShown(level)
  return (
    <div className="bank-backdrop" aria-hidden>
      <BankPaints prefix={prefix}>
        <ArtSvg {...FRAME}>
          <BankArtDefs />
          <OnlyPass pass="still">
            <Hall level={shown} crisis={crisis} />
          </OnlyPass>
        </ArtSvg>
        <ArtSvg {...FRAME} pace={15}>
          <OnlyPass pass="moving">
            <Hall level={shown} crisis={crisis} />
          </OnlyPass>
        </ArtSvg>
      </BankPaints>
    </div>
  )
})
