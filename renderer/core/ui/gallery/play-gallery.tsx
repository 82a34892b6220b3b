import { useState } from 'react'
import { wallTime } from '../../graphics/frames.ts'
import { Icon } from '../controls/icon.tsx'
import { Mascot } from '../look/mascot.tsx'
import { Amount, Chip, PlayerDot, Tag } from '../play/facts.tsx'
import { GameDialog } from '../play/game-dialog.tsx'
import { HudButton, HudChip } from '../play/hud.tsx'
import { ItemCard, ItemSlot, ShopGrid } from '../play/items.tsx'
import { Meter } from '../play/meter.tsx'
import { type Mood, MOODS } from '../play/mood.ts'
import { GoButton, KeyCap, Piece, PlayOption, SegmentedChoice } from '../play/pieces.tsx'
import { Podium, PodiumSpot, Sprinkles } from '../play/podium.tsx'
import { Ring, RingClock } from '../play/ring-clock.tsx'
import { Scoreboard, ScoreRow } from '../play/scoreboard.tsx'
import { EmptySeat, Seat, Seats } from '../play/seats.tsx'
import { Panel, Stage, StageBody, StageHead } from '../play/stage.tsx'
import { cssVars } from '../play/style.ts'
import { Countdown, Narrator, Shout, SpeechBubble } from '../play/voices.tsx'

const PLAYERS = ['Duda', 'Marina', 'Rafa']
const WARES = [
  { art: '🧦', name: 'Meia velha', rarity: 'comum', label: 'Comum', price: 40 },
  { art: '🌵', name: 'Cacto de mesa', rarity: 'raro', label: 'Raro', price: 160 },
  { art: '🔮', name: 'Bola de cristal', rarity: 'epico', label: 'Épico', price: 900 },
  { art: '👑', name: 'Coroa antiga', rarity: 'lendario', label: 'Lendário', price: 4000 },
]

/** The whole kit on a stage of each mood. */
export function PlayGallery() {
  return MOODS.map((mood) => <MoodBoard key={mood} mood={mood} />)
}

function MoodBoard({ mood }: { mood: Mood }) {
  const [deadline] = useState(() => wallTime() + 90_000)
  const [isShopOpen, setShopOpen] = useState(false)
  const purse = (
    <Chip>
      <Amount value={248.5} unit="chips" /> <Amount value={1320} />
    </Chip>
  )
  return (
    <div className="gallery-mood" id={mood}>
      <Stage mood={mood}>
        <StageHead icon="gamepad" logo={mood} end={<RingClock deadline={deadline} total={90} soonAt={15} />}>
          <Chip icon="sparkle">Vez 2 de 4</Chip>
          {purse}
        </StageHead>
        <StageBody>
          <Controls openShop={() => setShopOpen(true)} />
          <People />
          <Result />
          <Things />
          <Panel title="Loja" icon="box" className="gallery-wide">
            <Shop />
          </Panel>
        </StageBody>
        <Sprinkles />
      </Stage>
      {isShopOpen && (
        <GameDialog mood={mood} size="lg" title="Loja" headEnd={purse} onClose={() => setShopOpen(false)}>
          <Shop />
        </GameDialog>
      )}
    </div>
  )
}

function Controls({ openShop }: { openShop: () => void }) {
  const [seconds, setSeconds] = useState(30)
  return (
    <Panel title="Botões e tempo" icon="clock">
      <div className="gallery-row">
        <Ring left={74} total={90} />
        <Ring left={14} total={60} soonAt={15} />
        <Ring left={4} total={20} />
        <Ring left={9} total={10} large />
      </div>
      <Meter label="Energia" value={seconds} max={60} trail />
      <PlayOption label="Tempo" hint="em segundos">
        <SegmentedChoice label="Tempo" value={seconds} options={[20, 30, 45, 60]} onChange={setSeconds} />
      </PlayOption>
      <div className="gallery-row">
        <Piece aria-pressed>Clássico</Piece>
        <Piece>Relâmpago</Piece>
        <Piece disabled>Sem dica</Piece>
        <KeyCap>Espaço</KeyCap>
      </div>
      <GoButton icon="play" onClick={openShop}>
        Abrir a loja
      </GoButton>
    </Panel>
  )
}

function People() {
  return (
    <Panel title="Jogadores" icon="users" note="3 de 8">
      <Seats>
        <Seat name="Marina" isMe isHost>
          <Mascot mood="feliz" size={64} />
        </Seat>
        <Seat name="Rafa">
          <Mascot mood="dormindo" size={64} />
        </Seat>
        <EmptySeat label="vaga" />
      </Seats>
      <Scoreboard>
        {[...PLAYERS, 'Téo'].map((name, at) => (
          <ScoreRow
            key={name}
            place={at + 1}
            figure={<PlayerDot tone={`hsl(${at * 80} 80% 70%)`} />}
            name={name}
            points={9 - at * 3}
            isMe={name === 'Marina'}
            isOut={name === 'Téo'}
          >
            <Amount value={2 - at * 2} signed />
          </ScoreRow>
        ))}
      </Scoreboard>
    </Panel>
  )
}

function Result() {
  return (
    <div className="play-rays">
      <Shout>Duda leva a coroa!</Shout>
      <Podium>
        {PLAYERS.map((name, at) => (
          <PodiumSpot key={name} place={at + 1} name={name} points={`${340 - at * 80} pts`} isMe={at === 1}>
            <Mascot mood="acenando" size={96} />
          </PodiumSpot>
        ))}
      </Podium>
    </div>
  )
}

function Things() {
  return (
    <Panel>
      <Narrator speaker="Narrador" icon="book">
        <b>A cidade acorda...</b>
      </Narrator>
      <div className="gallery-row">
        <SpeechBubble>Estou com fome!</SpeechBubble>
        <HudChip hot>2,4s</HudChip>
        <HudButton aria-label="Voltar">
          <Icon name="home" size={18} />
        </HudButton>
        <button type="button" className="bet-chip" style={cssVars({ tone: '#2563eb' })}>
          10
        </button>
      </div>
      <div className="gallery-row">
        <div className="hotbar">
          <ItemSlot shortcut={1}>⛏️</ItemSlot>
          <ItemSlot shortcut={2} aria-pressed>
            🚿
          </ItemSlot>
          <ItemSlot shortcut={3} count={7} mark="⭐">
            🥕
          </ItemSlot>
        </div>
        <Countdown value={3} />
      </div>
    </Panel>
  )
}

function Shop() {
  return (
    <ShopGrid>
      {WARES.map(({ art, name, rarity, label, price }) => (
        <ItemCard
          key={name}
          className={`r-${rarity}`}
          art={<span className="gallery-ware">{art}</span>}
          name={name}
          tag={<Tag className="rarity-tag">{label}</Tag>}
          foot={
            <button type="button" className="btn sm" disabled={price > 1320}>
              <Amount value={price} />
            </button>
          }
        />
      ))}
    </ShopGrid>
  )
}
