import { escalar, leeMagnitud, type Magnitud } from './magnitud';
import { conPunto } from './texto';
import type { OpLectura } from './tipos';

const UNITARIOS = ['î', 'ĵ', 'k̂'] as const;
const SUELTA = /(?<=^|[\d\s)+-])([ijk])(?=$|[\s+-])/g;
const TERMINO = /^\s*([+-]?)\s*(.*?)(î|ĵ|k̂)(.*)$/s;

/** Physicists call them x̂, ŷ and ẑ. */
const DE_EJE: Readonly<Record<string, string>> = { x̂: 'î', ŷ: 'ĵ', ẑ: 'k̂' };
const conEjes = (texto: string): string => texto.replace(/x̂|ŷ|ẑ/g, (u) => DE_EJE[u]!);

const conSombrero = (letra: string): string => UNITARIOS['ijk'.indexOf(letra)]!;

/** A list that may be a sum of unit vectors: it names one, and has no commas that separate. */
export const parecenUnitarios = (texto: string): boolean =>
  (/î|ĵ|k̂|x̂|ŷ|ẑ|\\hat/.test(texto) || texto.search(SUELTA) >= 0) && !/[;,]/.test(conPunto(texto));

/** The signed terms of a sum. A sign inside brackets, or behind the e of a number, belongs to its term. */
function terminos(texto: string): string[] {
  const lista: string[] = [];
  let nivel = 0;
  let desde = 0;
  for (let i = 0; i < texto.length; i++) {
    const c = texto[i]!;
    if ('([{'.includes(c)) nivel++;
    else if (')]}'.includes(c)) nivel--;
    else if (/[+-]/.test(c) && nivel === 0 && !/[\d.]e$/i.test(texto.slice(Math.max(0, i - 2), i))) {
      if (!texto.slice(desde, i).trim()) continue;
      lista.push(texto.slice(desde, i));
      desde = i;
    }
  }
  return [...lista, texto.slice(desde)];
}

export interface Unitarios {
  mags: Magnitud[];
  /** Each term as it was written. */
  textos: string[];
}

/** «3î + 4ĵ», «2 m i - 4 m j»; null for a text of another form. */
export function leeUnitarios(escrito: string, op: OpLectura = {}): Unitarios | null {
  const texto = conEjes(escrito)
    .replace(/\\hat\s*\{?\s*\\?([ijk])(?:math)?\}?/g, (_, letra: string) => conSombrero(letra))
    .replace(SUELTA, (letra) => conSombrero(letra));
  const porEje: (Magnitud | undefined)[] = [];
  const textos: string[] = ['0', '0'];
  const partes = terminos(texto).map((t) => TERMINO.exec(t));
  if (partes.some((p) => !p)) return null;
  for (const [todo, signo, antes, unitario, despues] of partes as string[][]) {
    const eje = UNITARIOS.indexOf(unitario as 'î');
    if (porEje[eje]) throw new Error(`«${escrito}» repite el unitario ${unitario}.`);
    const coeficiente = `${antes!.trim()} ${despues!.trim()}`.trim().replace(/^[·*]\s*|\s*[·*]$/g, '');
    const m = coeficiente ? leeMagnitud(coeficiente, op) : escalar(1);
    porEje[eje] = signo === '-' ? { ...m, si: -m.si } : m;
    textos[eje] = todo!.trim();
  }
  // «2î - 4ĵ m»: the unit at the end is that of all
  const ultimo = porEje[UNITARIOS.indexOf(partes.at(-1)![3] as 'î')]!;
  const otros = porEje.filter((m) => m && m !== ultimo);
  if (ultimo.unit && otros.length && otros.every((m) => !m!.dim && !m!.unit)) {
    const { unit, dim } = ultimo;
    for (const [i, m] of porEje.entries()) if (m && m !== ultimo) porEje[i] = { si: m.si * unit.factor, dim, unit };
  }
  const mags = Array.from({ length: porEje.length > 2 ? 3 : 2 }, (_, i) => porEje[i] ?? escalar(0));
  return { mags, textos };
}
