/** A stretch of a field's LaTeX: formula, or the content of one text command. */
export type TrozoTex = { formula: string; texto?: undefined } | { texto: string; formula?: undefined };

const TEXTO = /\\(?:text|textrm|textnormal|mbox)\s*\{/g;

/** Where the group that was open before `i` closes; the end when it does not. */
function cierre(tex: string, i: number): number {
  for (let hondura = 1; i < tex.length; i++) {
    if (tex[i] === '\\') i++;
    else if (tex[i] === '{') hondura++;
    else if (tex[i] === '}' && --hondura === 0) return i;
  }
  return tex.length;
}

/** Cuts LaTeX into formulas and the texts between them. */
export function trozosTex(tex: string): TrozoTex[] {
  const trozos: TrozoTex[] = [];
  let i = 0;
  const orden = new RegExp(TEXTO);
  for (let m = orden.exec(tex); m; m = orden.exec(tex)) {
    if (m.index > i) trozos.push({ formula: tex.slice(i, m.index) });
    const desde = m.index + m[0].length;
    const fin = cierre(tex, desde);
    trozos.push({ texto: tex.slice(desde, fin) });
    i = orden.lastIndex = Math.min(fin + 1, tex.length);
  }
  return i < tex.length ? [...trozos, { formula: tex.slice(i) }] : trozos;
}
