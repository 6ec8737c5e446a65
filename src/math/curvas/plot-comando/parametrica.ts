import { cierraParentesis, parteNivel0 } from './niveles';
import { letrasLibres } from './parentesis';

const LARGA = /^([xy])\s*(?:\([A-Za-zθ]+\))?\s*=(?!=)\s*(.+)$/is;

export interface Parametrica {
  x: string;
  y: string;
}

const MEZCLA =
  'en una paramétrica escribe las dos a la larga («x = cos t, y = sen t») o las dos a secas («(cos t, sen t)»), sin mezclar.';

/** The two formulas of "(cos t, sen t)" or "x = cos t, y = sen t"; null when they are none. Throws when the forms are mixed. */
export function piezasParametrica(texto: string): Parametrica | null {
  const s = texto.trim();
  const entera = s.startsWith('(') && cierraParentesis(s, 0) === s.length - 1;
  const dentro = entera ? s.slice(1, -1) : s;
  // (0,5cos t; 2,5sen t): beside decimal commas another sign parts the two
  const conPuntoYComa = entera ? parteNivel0(dentro, ';') : [];
  const partes = conPuntoYComa.length === 2 ? conPuntoYComa : parteNivel0(dentro, ',');
  if (partes.length !== 2) return null;
  const [a, b] = partes as [string, string];
  const [p, q] = [LARGA.exec(a), LARGA.exec(b)];
  if (p && q) {
    const [nombre, otro] = [p[1]!.toLowerCase(), q[1]!.toLowerCase()];
    if (nombre === otro) throw new Error(MEZCLA);
    return nombre === 'x' ? { x: p[2]!.trim(), y: q[2]!.trim() } : { x: q[2]!.trim(), y: p[2]!.trim() };
  }
  // "y = 1,5" has a decimal comma
  if (p && letrasLibres(b).length === 0) return null;
  if (p || q) throw new Error(MEZCLA);
  return a.includes('=') || b.includes('=') ? null : { x: a, y: b };
}

/** The letter that both formulas run over. */
export function parametroDe({ x, y }: Parametrica): string {
  const libres = [...new Set([...letrasLibres(x), ...letrasLibres(y)])].filter((n) => !/^[xy]$/i.test(n));
  return libres.includes('t') || libres.length !== 1 ? 't' : libres[0]!;
}
