/*
 * Shows the farm's collection: how many feats are the user's, then every stage with its feats as
 * cards. Ownership has two sources: the farm's own list for common feats, and the server's list of
 * firsts for those that only one player in the world can have. `FarmTrophies` joins the two and
 * passes the outcome to each `Feat`, which shows a check, a lock with the winner's name, or the
 * progress so far.
 */
import { api } from '#core/net/api.ts'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { Tag } from '#core/ui/play/facts.tsx'
import { ItemCard, ShopGrid } from '#core/ui/play/items.tsx'
import { PanelTitle } from '#core/ui/play/stage.tsx'
import { classes } from '#core/ui/play/style.ts'
import { PiecePicture, pieceName, pieceRarity, RarityTag } from '#features/pet/widgets/index.ts'
import { rarityClass } from '#shared/pet/rarities.ts'
import type { WorldFirsts } from '#shared/world/farm/answers.ts'
import { FEAT_STAGES, type FeatDef, FEATS, featPiece } from '#shared/world/farm/diary/feats.ts'
import type { FarmState } from '#shared/world/farm/state.ts'
import { Progress } from './chapter-page.tsx'

/**
 * Undefined both while the answer is awaited and when nobody has been first yet.
 */
type First = WorldFirsts['firsts'][string] | undefined

/** What the farm's feats have given, and what is still to be had. */
export function FarmTrophies({ s }: { s: FarmState }) {
  const { trophies } = s
  // Without it, nobody seems to have been first anywhere.
  const { value } = useLoad((signal) => api.get('/farm/firsts', signal), [trophies.length], true)
  const firstOf = ({ id }: FeatDef): First => value?.firsts[id]
  // For a feat with `first`, the farm's list isn't asked: it counts only if the server says
  // `mine`. Until that answer comes, such a feat doesn't count as the user's.
  const isMine = (feat: FeatDef) => (feat.first ? firstOf(feat)?.mine === true : trophies.includes(feat.id))
  return (
    <>
      <PanelTitle>Coleção da Fazenda</PanelTitle>
      <p>
        {FEATS.filter(isMine).length} de {FEATS.length}. Não se compra, não se vende e não se troca: chega
        sozinha quando você faz por merecer.
      </p>
      {FEAT_STAGES.map(({ id, name, hint }) => (
        <section key={id}>
          <PanelTitle note={hint}>{name}</PanelTitle>
          <ShopGrid>
            {FEATS.filter(({ stage }) => stage === id).map((feat) => (
              <Feat key={feat.id} {...{ feat, s }} isMine={isMine(feat)} first={firstOf(feat)} />
            ))}
          </ShopGrid>
        </section>
      ))}
    </>
  )
}

function Feat({ feat, s, isMine, first }: { feat: FeatDef; s: FarmState; isMine: boolean; first: First }) {
  const piece = featPiece(feat)
  const rarity = pieceRarity(piece)
  // How far the farm has come and how far it has to go; the meter shows only while the first is
  // below the second.
  const [have, need] = feat.goal(s)
  // Lost needs a known winner who is someone else. `{ mine: false, name: 'Bruno' }` locks the
  // card; with no winner yet, the feat stays open and can show its progress.
  const isLost = Boolean(feat.first && first && !isMine)
  return (
    <ItemCard
      className={classes('diary-feat', rarityClass(rarity))}
      data-mine={isMine || undefined}
      locked={isLost}
      art={
        <>
          <PiecePicture piece={piece} size={58} />
          {isMine && (
            <span className="diary-have" role="img" aria-label="Você tem">
              <Icon name="check" size={14} strokeWidth={4} />
            </span>
          )}
        </>
      }
      tag={feat.first ? <Tag icon="trophy">Único no mundo</Tag> : <RarityTag rarity={rarity} />}
      name={pieceName(piece)}
      foot={
        isLost ? (
          <small>
            <Icon name="lock" size={13} /> {first?.name || 'Alguém'} chegou primeiro
          </small>
        ) : (
          !isMine && have < need && <Progress {...{ have, need }} />
        )
      }
    >
      <p>{feat.hint}</p>
    </ItemCard>
  )
}
