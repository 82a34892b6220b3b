import { type ReactNode, Suspense, useMemo } from 'react'
import { useSession } from '#core/session/store.ts'
import { formatNumber, plural, wordFor } from '#core/text/amounts.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { PersonRow } from '#core/ui/people/person-row.tsx'
import { openModal } from '#core/ui/store.ts'
import { jumpToMessage, MessageContent } from '#features/chat/index.ts'
import { formatMinutes } from '#shared/durations.ts'
import type { Recap } from '#shared/protocol/answers.ts'
import { fishName } from '#shared/world/fish.ts'
import { formatIsoDay, LoadingOrError, PageHeader, useApiGet, useMentionedPeople } from './own-page.tsx'
import { drawRecapImage } from './pictures/recap-image.ts'
import { countWords, hourMood, recapYear } from './recap.ts'
import './year-recap-view.css'

export function YearRecapView() {
  const year = recapYear()
  const { data, error, reload } = useApiGet<Recap>(`/me/recap?year=${year}`)
  const best = data?.reactions.mostReacted?.message
  useMentionedPeople(useMemo(() => best && [best], [best]))
  const since = data?.since
    ? `desde ${new Date(data.since).toLocaleDateString('pt-BR', { day: 'numeric', month: 'long' })}`
    : undefined
  const waiting = <LoadingOrError error={error} reload={reload} />
  return (
    <>
      <PageHeader icon="sparkle" title={`Retrospectiva ${year}`} sub={since} />
      <div className="own-page">
        <Suspense fallback={waiting}>{data ? <Year recap={data} /> : waiting}</Suspense>
      </div>
    </>
  )
}

function Year({ recap }: { recap: Recap }) {
  const name = useSession((s) => displayName(s.user))
  const { messages, calls, reactions } = recap
  const share = () =>
    openModal({
      kind: 'shareCard',
      title: 'Compartilhar retrospectiva',
      caption: `Minha retrospectiva ${recap.year} no Bramblo`,
      file: () => drawRecapImage(recap, name),
    })
  return (
    <>
      <div className="recap-hero">
        <div className="grow">
          <p>Seu ano até agora</p>
          <h2>{name}</h2>
        </div>
        <button type="button" className="btn" onClick={share}>
          <Icon name="share" size={18} />
          Compartilhar
        </button>
      </div>
      <Tiles recap={recap} />
      <Facts recap={recap} />
      {calls.buddies.length > 0 && (
        <section>
          <h3>Parcerias de call</h3>
          <ol className="recap-buddies">
            {calls.buddies.map(({ user, minutes }, at) => (
              <li key={user.id}>
                <b>{at + 1}</b>
                <PersonRow user={user} size={32}>
                  {formatMinutes(minutes)}
                </PersonRow>
              </li>
            ))}
          </ol>
        </section>
      )}
      {reactions.topEmojis.length > 0 && (
        <section>
          <h3>Seus emojis do ano</h3>
          <ul className="recap-emojis">
            {reactions.topEmojis.map(({ emoji, count }) => (
              <li key={emoji}>
                <span>{emoji}</span>
                {count}x
              </li>
            ))}
          </ul>
        </section>
      )}
      {reactions.mostReacted && <MostReacted {...reactions.mostReacted} />}
      {messages.total === 0 && calls.minutes === 0 && (
        <EmptyState mascot="surpreso" title="Ainda quietinho este ano">
          Mande umas mensagens e entre numa call que a retrospectiva enche rapidinho.
        </EmptyState>
      )}
    </>
  )
}

interface RecapTileProps {
  icon: IconName
  value: ReactNode
  label: string
}

export function RecapTile({ icon, value, label }: RecapTileProps) {
  return (
    <li className="recap-tile">
      <Icon name={icon} size={18} />
      <b>{value}</b>
      {label}
    </li>
  )
}

function Tiles({ recap }: { recap: Recap }) {
  const { messages, calls, reactions, fun } = recap
  const words = countWords(recap)
  const chips = `${fun.casinoNet > 0 ? '+' : ''}${formatNumber(fun.casinoNet)}`
  return (
    <ul className="recap-tiles">
      <RecapTile icon="message" value={formatNumber(messages.total)} label={words.messages} />
      <RecapTile icon="phone" value={formatMinutes(calls.minutes)} label="em call" />
      <RecapTile icon="heart" value={formatNumber(reactions.received)} label={words.received} />
      <RecapTile icon="smile" value={formatNumber(reactions.given)} label={words.given} />
      <RecapTile icon="mic" value={formatNumber(messages.voiceNotes)} label={words.voiceNotes} />
      <RecapTile
        icon="image"
        value={formatNumber(messages.gifs)}
        label={wordFor(messages.gifs, 'GIF', 'GIFs')}
      />
      <RecapTile icon="fish" value={formatNumber(fun.fish)} label={words.fish} />
      <RecapTile
        icon="chip"
        value={chips}
        label={`${wordFor(Math.abs(fun.casinoNet), 'ficha', 'fichas')} no cassino (${plural(fun.casinoRounds, 'rodada', 'rodadas')})`}
      />
    </ul>
  )
}

function Fact({ sign, title, children }: { sign: ReactNode; title: string; children: ReactNode }) {
  return (
    <li>
      {sign}
      <span>
        <b>{title}</b> {children}
      </span>
    </li>
  )
}

const messagesText = (count: number) => plural(count, 'mensagem', 'mensagens')

function Facts({ recap: { messages, calls, fun } }: { recap: Recap }) {
  const { topChannel, busiestDay, favoriteHour, dmBuddy } = messages
  return (
    <ul className="recap-facts">
      {topChannel && (
        <Fact sign={<Icon name="hash" />} title={`#${topChannel.name}`}>
          seu canal favorito{topChannel.server && ` em ${topChannel.server}`} (
          {messagesText(topChannel.count)})
        </Fact>
      )}
      {busiestDay && (
        <Fact sign={<Icon name="calendar" />} title={formatIsoDay(busiestDay.date)}>
          dia mais tagarela: {messagesText(busiestDay.count)}
        </Fact>
      )}
      {favoriteHour !== null && (
        <Fact
          sign={<Icon name="clock" />}
          title={`Lá ${wordFor(favoriteHour, 'pela', 'pelas')} ${favoriteHour}h`}
        >
          {hourMood(favoriteHour)}
        </Fact>
      )}
      {dmBuddy && (
        <Fact sign={<UserAvatar user={dmBuddy.user} size={28} />} title={displayName(dmBuddy.user)}>
          mais papo no privado ({messagesText(dmBuddy.count)} entre vocês)
        </Fact>
      )}
      {calls.longestMinutes > 0 && (
        <Fact sign={<Icon name="headphones" />} title={formatMinutes(calls.longestMinutes)}>
          sua call mais longa sem sair
        </Fact>
      )}
      {fun.bestFish && (
        <Fact sign={<Icon name="fish" />} title={fishName(fun.bestFish.species)}>
          seu melhor peixe ({formatNumber(fun.bestFish.kg)} kg)
        </Fact>
      )}
    </ul>
  )
}

function MostReacted({ count, message }: NonNullable<Recap['reactions']['mostReacted']>) {
  return (
    <section>
      <h3>Sua mensagem que mais bombou ({plural(count, 'reação', 'reações')})</h3>
      <div className="past-message">
        <MessageContent message={message} />
        <BusyButton className="link" onClick={() => jumpToMessage(message)}>
          Ver na conversa
        </BusyButton>
      </div>
    </section>
  )
}
