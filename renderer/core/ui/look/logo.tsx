import { LOGO_SVG } from '#shared/art/logo.ts'

export const LOGO_URL = `data:image/svg+xml,${encodeURIComponent(LOGO_SVG)}`

export function Logo({ size = 28 }: { size?: number }) {
  return (
    <img className="logo-img" src={LOGO_URL} width={size} height={size} alt="Bramblo" draggable={false} />
  )
}
