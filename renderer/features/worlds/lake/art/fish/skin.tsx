import type { ReactNode } from 'react'
import { Clip, Shape, url } from '#art/kit/index.ts'

/** A body with its shade, and what is painted on it. */
export const Skin = ({ uid, d, children }: { uid: string; d: string; children?: ReactNode }) => (
  <>
    <Shape d={d} fill={url(`${uid}body`)} />
    <Clip id={`${uid}skin`} shape={d}>
      {children}
    </Clip>
    <Shape d={d} fill={url(`${uid}shade`)} />
  </>
)
