import { useId } from 'react'
import { Box, Linear, url } from '#art/kit/index.ts'

/** The summer sky of farm and village. */
export function Sky() {
  const id = `${useId()}-sky`
  return (
    <>
      <Linear id={id} stops={['#2a80e8', '#ffd9a8']} />
      <Box w={240} h={150} fill={url(id)} />
    </>
  )
}
