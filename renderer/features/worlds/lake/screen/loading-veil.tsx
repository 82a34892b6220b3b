/*
 * Covers the valley with its picture and a plaque of tips and steps until it is ready, then shows
 * the picture alone for 450 ms before rendering nothing.
 */
import { useEffect, useState } from 'react'
import { later } from '#features/pet/index.ts'
import { LoadingPlaque } from '../../screen/entry/loading-plaque.tsx'
import type { LoadStep } from '../../stage/world-controller.ts'
import { LakePicture } from './lake-picture.tsx'
import { LAKE_TIPS } from './tips.ts'
import './loading-veil.css'

const FADES_MS = 450
const TIPS = LAKE_TIPS.map((tip) => `Dica: ${tip}`)

/** Before the valley while it is built. */
export const LoadingVeil = ({ step, isReady }: { step: LoadStep; isReady: boolean }) =>
  isReady ? (
    <Leaving />
  ) : (
    <div className="lake-veil">
      <LakePicture />
      <LoadingPlaque
        label="Carregando o Vale dos Lagos"
        title="Vale dos Lagos"
        tips={TIPS}
        step={step}
        withPercent
      />
    </div>
  )

/**
 * Mounts when `isReady` turns true, so the 450 ms count from then. React runs what `later` returns
 * as the cleanup on unmount.
 */
function Leaving() {
  const [isGone, setGone] = useState(false)
  useEffect(() => later(FADES_MS, () => setGone(true)), [])
  return (
    !isGone && (
      <div className="lake-veil is-leaving">
        <LakePicture />
      </div>
    )
  )
}
