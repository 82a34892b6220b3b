/** A dessert cup with a headset, on 512 × 512 units. */
export const LOGO_SVG = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512"><path fill="#5a2a78" d="M0 0h512v512H0z"/><g fill="none" stroke-linecap="round" stroke-linejoin="round">
<path d="M146 236L172 398Q178 430 210 430H302Q334 430 340 398L366 236Z" fill="#b57fe0"/><path d="M136 232C128 190 168 176 190 174C202 136 250 128 270 142C306 130 340 156 336 182C372 186 388 206 376 232Z" fill="#30123f"/>
<rect x="120" y="218" width="272" height="40" rx="20" fill="#f0e4fa"/><path d="M112 282C100 22 412 22 400 282" stroke="#f0e4fa" stroke-width="26"/><rect x="84" y="258" width="58" height="104" rx="29" fill="#d9b6f5"/><rect x="370" y="258" width="58" height="104" rx="29" fill="#d9b6f5"/>
<path d="M222 330v18M290 330v18" stroke="#30123f" stroke-width="26"/></g></svg>`
