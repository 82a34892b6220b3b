interface EmojiCategory {
  id: string
  label: string
  /** Shown on its tab. */
  icon: string
  /** Each emoji with its keywords, the first of which names it. */
  items: readonly (readonly [emoji: string, keywords: string])[]
}

/** One emoji a line. Keywords have neither capitals nor accents: `searchEmoji` compares them with what is typed. */
function items(lines: string): EmojiCategory['items'] {
  return lines
    .trim()
    .split('\n')
    .map((line) => {
      const space = line.indexOf(' ')
      return [line.slice(0, space), line.slice(space + 1)]
    })
}

export const EMOJI_CATEGORIES: readonly EmojiCategory[] = [
  {
    id: 'faces',
    label: 'Carinhas',
    icon: '😀',
    items: items(`
😀 sorriso feliz alegre
😃 animado feliz sorriso
😄 contente feliz risada
😁 sorrisao dentes feliz
😆 gargalhada rindo haha
😅 alivio suor ufa nervoso
🤣 rolando rindo kkk haha
😂 risada chorando de rir kkk
🙂 sorrisinho leve
🙃 invertido ironia deboche cabeca baixo
😉 piscadinha piscar flerte
😊 corado sorriso timido fofo
😇 anjo santo inocente aureola
🥰 apaixonado amor coracoes fofo
😍 amei lindo olhos de coracao
🤩 deslumbrado estrela uau fa
😘 beijo beijinho bjs
🥲 chorando sorrindo emocionado orgulho
😚 beijoca olhos fechados
😋 delicia gostoso lingua fome
😛 lingua brincadeira
😜 maluquinho lingua piscada zueira
🤪 doido louco maluco zueira
😝 careta lingua nojinho
🤑 dinheiro rico grana
🤗 abraco abracar carinho
🤭 risinho ops segredo
🤫 silencio shh quieto segredo
🤔 pensando pensar hmm duvida
🤐 ziper boca fechada calado
🤨 desconfiado sobrancelha serio duvida
😐 neutro sem graca serio
😑 tedio sem expressao
😶 mudo sem boca calado
😏 malicioso safado sorriso deboche
😒 aff emburrado tedio ciume
🙄 revirando olhos aff preguica
😬 constrangido eita tenso dentes
🤥 mentira mentiroso pinoquio nariz
😌 aliviado paz tranquilo
😔 cabisbaixo triste chateado
👽 alien et extraterrestre ovni
🤤 babando baba desejo fome
😴 dormindo dormir sono cansado zzz
😷 mascara doente gripe
🤒 febre doente gripe termometro remedio
🤕 machucado dor curativo cabeca
🤢 enjoado nojo verde inveja
🤮 vomito nojo vomitando
🤖 robo maquina bot
🥵 calor quente suando
🥶 frio gelado congelando
🥴 tonto bebado zonzo
😵 desmaiado tonto morto
🤯 explodindo explodir cabeca chocado uau
🤠 cowboy chapeu rodeio
🥳 festa aniversario parabens
😎 oculos escuros estiloso
🤓 nerd oculos estudioso
🧐 monoculo investigando analisando
😕 confuso duvida
😟 preocupado aflito
😮 surpreso surpresa uau boca aberta
😲 chocado espanto nossa
😳 envergonhado vergonha corado eita
🥺 pidao por favor carinha
😨 assustado medo
😰 ansioso suor frio medo
😢 lagrima triste chorando chorar saudade
😭 choro chorando chorar muito triste
😱 grito pavor medo socorro
😤 bufando bravo determinado
😡 furioso raiva bravo
🤬 xingando palavrao raiva
😈 diabinho diabo capeta
💀 caveira morri morto
💩 coco bosta merda
🤡 palhaco circo
👻 fantasma halloween susto
`),
  },
  {
    id: 'gestures',
    label: 'Gestos e pessoas',
    icon: '👍',
    items: items(`
👍 joinha joia like legal sim
👎 negativo nao deslike ruim
👌 ok perfeito certo
✌️ paz vitoria
🤞 torcendo dedos cruzados sorte
🤟 amor te amo rock
🤘 rock metal chifre
🤙 beleza blz vlw hang loose
👈 esquerda apontando
👉 direita apontando
👆 cima apontando acima
👇 baixo apontando abaixo
☝️ um dedo atencao
👋 tchau oi aceno
✋ mao pare toca aqui
👊 soquinho soco punho tmj
✊ punho forca luta
👏 palmas aplauso parabens
🙌 aleluia maos para cima
💃 dancando dancar danca bailando balada
🤝 acordo aperto mao fechado tmj
🙏 obrigado obrigada valeu rezar amem
💪 forca musculo braco treino academia
🫶 amor maos de coracao
✍️ escrevendo escrever anotar lapis
💅 unha esmalte diva
👀 olhos olhando espiando
👅 lingua lamber
👶 bebe nenem
👦 menino garoto
👧 menina garota
👨 homem moco pai
👩 mulher moca mae
👴 idoso vovo avo
👵 idosa vovo avo
🤷 duvida sei la tanto faz
🤦 vergonha mao na cara
🏃 correndo correr corrida fugindo fui
🎮 videogame controle jogo jogar game
`),
  },
  {
    id: 'hearts',
    label: 'Corações e símbolos',
    icon: '❤️',
    items: items(`
❤️ coracao amor vermelho amo
🧡 coracao laranja
💛 coracao amarelo brasil
💚 coracao verde brasil
💙 coracao azul
💜 coracao roxo
🖤 coracao preto
🤍 coracao branco
🤎 coracao marrom
❤️‍🔥 coracao em chamas paixao
💔 coracao partido triste termino
💕 amor dois coracoes
💞 coracoes girando amor
💓 coracao batendo
💗 coracao crescendo
💖 coracao brilhante brilho
💘 flechada cupido flecha coracao
💝 coracao presente laco
💋 batom beijo boca marca
💯 cem nota perfeito total
💥 explosao explodir bum batida
💫 tontura estrela brilho
💦 gotas suor agua
💨 vento rapido fumaca pum
💤 sono zzz dormindo
💬 balao conversa mensagem chat
💭 pensamento balao pensando
🔥 fogo quente brabo top foda
✨ brilhos brilho magia novo
⭐ estrela favorito
🌟 estrela brilhante destaque
⚡ raio energia rapido choque
✅ certo feito ok check
❌ errado nao xis cancelar
❗ exclamacao atencao importante
❓ interrogacao duvida pergunta
⚠️ aviso alerta cuidado atencao perigo
🚫 proibido nao pode
♻️ reciclar reciclagem lixo
🔔 sino notificacao aviso
🔕 silenciado sino sem som
🎵 musica nota som
🎶 notas musica som cancao
👑 coroa rei rainha
💣 bomba explosao explodir
✔️ visto certo check
☑️ marcado caixa feito
♾️ infinito sempre
🔴 vermelho circulo bolinha gravando
🟢 verde circulo bolinha online
`),
  },
  {
    id: 'nature',
    label: 'Animais e natureza',
    icon: '🐶',
    items: items(`
🐶 cachorro dog cao doguinho
🐱 gato gatinho miau
🐭 rato ratinho camundongo
🐹 hamster roedor
🐰 coelho coelhinho pascoa
🦊 raposa esperto
🐻 urso ursinho
🐼 panda urso
🐨 coala urso
🐯 tigre felino
🦁 leao rei felino
🐮 vaca boi mu
🐷 porco porquinho oinc
🐸 sapo perereca
🐵 macaco mico
🙈 vergonha macaco nao vejo
🐔 galinha frango
🐧 pinguim frio
🐦 passaro passarinho ave
🦆 pato quack
🦉 coruja noite
🐺 lobo uivo
🐴 cavalo potro
🦄 unicornio magico
🐝 abelha mel
🦋 borboleta inseto
☔ chuva chovendo guarda temporal
🐢 tartaruga devagar lento
🐍 cobra falso
🐙 polvo mar
🦈 tubarao mar
🐳 baleia mar
🦖 dinossauro dino rex
☀️ sol calor dia
🌙 lua noite boa
🌵 cacto cactus deserto
🌳 arvore mata natureza
🍀 trevo sorte
🌹 rosa flor amor
🌻 girassol flor
🌈 arcoiris arco iris cores orgulho
`),
  },
  {
    id: 'food',
    label: 'Comida e bebida',
    icon: '🍕',
    items: items(`
🍎 maca fruta
🍌 banana fruta
🍉 melancia fruta
🍇 uva fruta acai
🍓 morango fruta
🍍 abacaxi fruta
🥑 abacate guacamole salada
🍆 berinjela legume
🌽 milho espiga
🍑 pessego bunda fruta
🍞 pao padaria
🥐 croissant pao padaria
🧀 queijo fatia
🥚 ovo pascoa
🥓 bacon toucinho
🍔 hamburguer lanche burger comida
🍟 batata frita lanche comida
🍕 pizza fatia rodizio comida
🌭 hotdog cachorro quente hot dog
🌮 taco mexicano
🍿 pipoca cinema filme
🍣 sushi japones peixe
🍝 macarrao espaguete massa comida
🍖 carne churrasco osso
🍦 sorvete casquinha gelado
🍩 rosquinha donut doce
🎂 bolo aniversario parabens
🍫 chocolate doce barra
☕ cafe cafezinho bebida quente
🧃 suco caixinha
🍺 cerveja chope chopp breja bar
🍻 brinde cerveja saude bar
🍷 vinho taca drink bebida
`),
  },
  {
    id: 'activity',
    label: 'Atividades e objetos',
    icon: '⚽',
    items: items(`
⚽ futebol bola gol jogo
🏀 basquete bola cesta
🏐 volei bola
🎾 tenis bola raquete
🎱 sinuca bilhar bola oito
📚 livro estudar estudo escola prova
🥊 boxe luva luta
🏆 trofeu campeao vitoria taca
🥇 ouro medalha primeiro campeao
🎮 videogame controle jogo jogar game
🕹️ fliperama arcade joystick jogo
🎲 dado sorte jogo
🎯 alvo dardo mira
🎳 boliche pinos
🎰 cassino caca niquel
🎤 microfone karaoke cantar
🎧 fone headset musica ouvindo
🎸 guitarra violao rock
🎬 filme claquete cinema
🎨 arte pintura desenho
🎉 festa confete parabens comemorar
🎁 presente surpresa aniversario natal
🎈 balao festa aniversario
🎄 natal arvore
🚗 carro dirigir
🚀 foguete lancamento decolar bora
✈️ aviao viagem voo
🏖️ praia ferias sol
🏠 casa lar
💻 computador notebook pc trabalho
🖥️ monitor computador pc tela tv
📱 celular telefone
⌨️ teclado digitar pc
📷 foto camera
💰 dinheiro grana saco rico
💸 gasto dinheiro voando grana
⏰ despertador relogio hora alarme acordar
🔒 cadeado trancado fechado senha chave
💡 ideia lampada luz
`),
  },
]
