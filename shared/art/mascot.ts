/** Tuvico, the mascot. A second class on the root, "m-" and the mood, changes the expression. */
export const MASCOT_SVG = `<svg xmlns="http://www.w3.org/2000/svg" class="mascote" viewBox="0 0 240 270" role="img" aria-label="Tuvico, o mascote do Bramblo" fill="none" stroke-linecap="round" stroke-linejoin="round">
  <ellipse class="m-sombra" cx="120" cy="260" rx="62" ry="7" fill="#1b0b24" opacity=".22"/>
  <g class="m-corpo" stroke="#2d1238" stroke-width="5">
    <g class="m-pes" fill="#eadcf7"><ellipse cx="99" cy="249" rx="17" ry="10"/><ellipse cx="141" cy="249" rx="17" ry="10"/></g>
    <g class="m-braco-e"><path d="M66 200Q46 206 43 224" stroke-width="17"/><path d="M66 200Q46 206 43 224" stroke="#b98ae0" stroke-width="8"/><circle cx="42" cy="229" r="10" fill="#eadcf7"/></g>
    <g class="m-braco-d"><path d="M174 200Q194 206 197 224" stroke-width="17"/><path d="M174 200Q194 206 197 224" stroke="#b98ae0" stroke-width="8"/><circle cx="198" cy="229" r="10" fill="#eadcf7"/></g>
    <path d="M57 118L69 226Q71 246 92 246H148Q169 246 171 226L183 118Z" fill="#9b5fc9"/>
    <path d="M72 227q8-8 16 0t16 0t16 0t16 0t16 0t16 0" stroke="#dcc3f2" stroke-width="6"/>
    <path d="M71 136L76 182" stroke="#c79be8" stroke-width="6"/>
    <g class="m-colher"><path d="M148 88L178 24" stroke-width="15"/><path d="M148 88L178 24" stroke="#eadcf7" stroke-width="6"/></g>
    <path d="M53 112C48 92 66 84 79 84C83 68 103 60 120 65C140 56 159 68 160 85C176 86 192 94 187 112Z" fill="#54246f"/>
    <path d="M116 84q14-12 28 0" stroke="#8a55ab"/>
    <circle class="m-fruta" cx="95" cy="72" r="12" fill="#ff8fb3"/><path d="M90 69q2-4 6-4" stroke="#ffd3e1" stroke-width="3"/>
    <rect x="47" y="104" width="146" height="20" rx="10" fill="#eadcf7"/>
  </g>
  <g class="m-fone" stroke="#2d1238" stroke-width="5">
    <path d="M43 146C40 4 200 4 197 146" stroke-width="17"/><path d="M43 146C40 4 200 4 197 146" stroke="#eadcf7" stroke-width="7"/>
    <rect x="29" y="136" width="28" height="48" rx="14" fill="#eadcf7"/><rect x="183" y="136" width="28" height="48" rx="14" fill="#eadcf7"/>
    <g class="m-microfone"><path d="M44 184C46 210 62 212 80 208" stroke-width="6"/><circle cx="85" cy="206" r="7" fill="#eadcf7"/></g>
  </g>
  <g class="m-braco-aceno" stroke="#2d1238" stroke-width="5"><path d="M174 202Q214 204 220 162" stroke-width="17"/><path d="M174 202Q214 204 220 162" stroke="#b98ae0" stroke-width="8"/><circle class="m-mao-aceno" cx="221" cy="150" r="12" fill="#eadcf7"/></g>
  <g class="m-rosto" stroke="#2d1238" stroke-width="5" transform="translate(0 -10)">
    <ellipse class="m-bochecha" cx="82" cy="183" rx="9" ry="6" fill="#ff8fb3" stroke="none"/><ellipse class="m-bochecha" cx="158" cy="183" rx="9" ry="6" fill="#ff8fb3" stroke="none"/>
    <g class="m-olhos-abertos">
      <ellipse class="m-olho" cx="97" cy="160" rx="12.5" ry="15" fill="#fff" stroke-width="3.5"/><g class="m-pupila" stroke="none"><ellipse cx="97" cy="160" rx="5.8" ry="8" fill="#2d1238"/><circle cx="99" cy="156.5" r="2.3" fill="#fff"/></g>
      <ellipse class="m-olho" cx="143" cy="160" rx="12.5" ry="15" fill="#fff" stroke-width="3.5"/><g class="m-pupila" stroke="none"><ellipse cx="143" cy="160" rx="5.8" ry="8" fill="#2d1238"/><circle cx="145" cy="156.5" r="2.3" fill="#fff"/></g>
    </g>
    <path class="m-olhos-fechados" d="M87 160q10 9 20 0M133 160q10 9 20 0"/>
    <path class="m-boca-sorriso" d="M109 179Q120 191 131 179"/>
    <path class="m-boca-aberta" d="M107 178H133Q132 199 120 199Q108 199 107 178Z" fill="#ff8fb3"/>
    <ellipse class="m-boca-o" cx="120" cy="186" rx="6" ry="8" fill="#5b1f45"/>
    <g class="m-triste-rosto"><path d="M84 143L103 136M156 143L137 136M109 191Q120 180 131 191"/><path class="m-lagrima" d="M92 180q-8 11 0 14q8-3 0-14z" fill="#8fd3ff" stroke-width="3"/></g>
  </g>
  <g class="m-zzz" fill="#b98ae0" font-family="Gabarito, sans-serif" font-weight="900"><text x="192" y="86" font-size="28">z</text><text x="208" y="60" font-size="40">Z</text></g>
</svg>`

/** What each mood shows and hides; a page that draws the mascot needs these rules. */
export const MASCOT_RULES = `
.mascote :is(.m-olhos-fechados, .m-boca-aberta, .m-boca-o, .m-zzz, .m-triste-rosto, .m-braco-aceno) { display: none }
.mascote.m-dormindo :is(.m-olhos-fechados, .m-zzz),
.mascote.m-falando .m-boca-aberta,
.mascote.m-surpreso .m-boca-o,
.mascote.m-acenando .m-braco-aceno,
.mascote.m-triste .m-triste-rosto { display: initial }
.mascote.m-dormindo .m-olhos-abertos,
.mascote:is(.m-dormindo, .m-falando, .m-surpreso, .m-triste) .m-boca-sorriso,
.mascote.m-acenando .m-braco-d,
.mascote.m-triste .m-bochecha { display: none }
`
