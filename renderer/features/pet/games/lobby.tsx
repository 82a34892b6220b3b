/*
 * Holds the name, text, icon and colour of each table game and draws the difficulty picker. The
 * picker keeps no state: the chosen difficulty comes in as value and a click goes out through
 * onChange, so the caller owns the choice and must pass it back.
 */
import { arrowKeys } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import {
  TABLE_GAME_LEVELS,
  type TableGameDifficulty,
  type TableGameId,
} from '#shared/pet/table-games/games.ts'
import './games.css'

interface GameTile {
  name: string
  desc: string
  tag: string
  icon: IconName
  tone: string
}

/**
 * Typed by the whole TableGameId union, so a new game id fails type checking until it has a tile
 * here.
 */
export const PET_GAME_TILES: Record<TableGameId, GameTile> = {
  velha: {
    name: 'Jogo da Velha',
    desc: 'Três em linha contra o raciocínio do mascote.',
    tag: 'Rápido',
    icon: 'grid3',
    tone: '#60a5fa',
  },
  quatro: {
    name: 'Quatro em Linha',
    desc: 'Solte as peças e conecte quatro antes da máquina.',
    tag: 'Tático',
    icon: 'connect4',
    tone: '#f87171',
  },
  pontinhos: {
    name: 'Pontinhos',
    desc: 'Feche quadrados no tabuleiro.',
    tag: 'Estratégia',
    icon: 'dotsBox',
    tone: '#34d399',
  },
  memoria: {
    name: 'Jogo da Memória',
    desc: 'Encontre todos os pares de cartas.',
    tag: 'Atenção',
    icon: 'cards',
    tone: '#c084fc',
  },
}

interface DifficultyChoiceProps {
  petLevel: number
  value: TableGameDifficulty
  onChange: (difficulty: TableGameDifficulty) => void
}

/**
 * Only the chosen radio has tabIndex 0, so Tab stops once at the group and arrowKeys handles moves
 * within it. The ':enabled' selector matches none of the locked buttons.
 */
export function DifficultyChoice({ petLevel, value, onChange }: DifficultyChoiceProps) {
  return (
    <div className="table-difficulty">
      <b aria-hidden>Dificuldade</b>
      <div
        className="play-segments"
        role="radiogroup"
        aria-label="Dificuldade"
        onKeyDown={(event) => arrowKeys(event, ':enabled')}
      >
        {TABLE_GAME_LEVELS.map(({ id, name, level }) => {
          // Reaching the level is enough: with a level of 5, a pet at 4 is locked out and one at 5
          // is not.
          const isLocked = petLevel < level
          return (
            <button
              key={id}
              type="button"
              role="radio"
              aria-checked={id === value}
              tabIndex={id === value ? 0 : -1}
              disabled={isLocked}
              title={isLocked ? 'Libera quando seu mascote estiver mais experiente' : undefined}
              onClick={() => onChange(id)}
            >
              {isLocked && <Icon name="lock" size={14} />}
              {name}
            </button>
          )
        })}
      </div>
    </div>
  )
}
