/** What the Symbol font draws for each key, from code 0x20 and from 0xA0: «·» a piece of a drawing, «\ufffd» nothing. */
const FILAS: readonly (readonly [desde: number, signos: string])[] = [
  [0x20, ' !∀#∃%&∋()∗+,−./0123456789:;<=>?≅ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ[∴]⊥_·αβχδεφγηιϕκλμνοπθρστυϖωξψζ{|}∼'],
  [
    0xa0,
    '€ϒ′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×∝∂•÷≠≡≈…··↵ℵℑℜ℘⊗⊕∅∩∪⊃⊇⊄⊂⊆∈∉∠∇···∏√⋅¬∧∨⇔⇐⇑⇒⇓◊\u2329···∑··········\ufffd\u232a∫⌠·⌡·········',
  ],
];

/** Other signs that the same keys stand for. */
const OTROS: readonly (readonly [codigo: number, signo: string])[] = [
  [0x44, '\u2206'],
  [0x57, '\u2126'],
  [0x6d, '\u00b5'],
  [0xa4, '\u2215'],
];

/** By key: its sign, or null for a piece that no other font has. */
export const SIGNOS = new Map<string, string | null>();
/** By sign: its key. */
export const TECLAS = new Map<string, string>();

for (const [desde, signos] of FILAS) {
  [...signos].forEach((signo, i) => {
    const tecla = String.fromCharCode(desde + i);
    if (signo === '\ufffd') return;
    SIGNOS.set(tecla, signo === '·' ? null : signo);
    if (signo !== '·') TECLAS.set(signo, tecla);
  });
}
for (const [codigo, signo] of OTROS) TECLAS.set(signo, String.fromCharCode(codigo));
