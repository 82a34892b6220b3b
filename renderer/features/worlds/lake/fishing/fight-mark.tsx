import { Line, Shape } from '#art/kit/index.ts'
import './hud.css'

/** Over a walker who fights a fish. */
export const FightMark = ({ className }: { className?: string }) => (
  <svg
    className={className}
    viewBox="0 0 40 32"
    width={40}
    height={32}
    role="img"
    aria-label="Puxando um peixe"
  >
    <title>Puxando um peixe!</title>
    <Line d="M9 8 4 5M8 16H2M9 24l-5 3M31 8l5-3M32 16h6M31 24l5 3" stroke="#221026" sw={5} />
    <Line d="M9 8 4 5M8 16H2M9 24l-5 3M31 8l5-3M32 16h6M31 24l5 3" stroke="#ffd93d" sw={2.6} />
    <Shape
      d="M20 3q8.5 10 8.5 16.5a8.5 8.5 0 0 1-17 0Q11.5 13 20 3z"
      fill="#7fd4f7"
      stroke="#221026"
      sw={2.4}
    />
    <Line d="M16 18q0 4.5 3.5 5.5" stroke="#fff" sw={2.4} />
  </svg>
)
