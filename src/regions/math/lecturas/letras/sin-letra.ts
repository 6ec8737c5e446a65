import { nameToLatex } from '../../../../core/escritura';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { esPrimaDeFormula, letraPropia } from '../../../../math/algebra/sympy/tareas/letra-propia';
import { separaPegadas } from '../../../../math/algebra/sympy/texto/pegadas';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

const SE_HIZO: Readonly<Record<string, string>> = { derivada: 'Se derivó', integral: 'Se integró' };

/** What was derived or integrated without a letter, and what was done. */
function sinLetra(expr: Nodo): { de: Nodo; que: string } | null {
  let halla: { de: Nodo; que: string } | null = null;
  recorre(expr, (n) => {
    if (esPrimaDeFormula(n)) halla ??= { de: n.arg, que: SE_HIZO.derivada! };
    else if (n.type === 'call' && n.args.length === 1 && Object.hasOwn(SE_HIZO, n.name))
      halla ??= { de: n.args[0]!, que: SE_HIZO[n.name]! };
  });
  return halla;
}

const PRIMA = /^\\left\((.+)\\right\)\^\{?((?:\\prime)+|\\doubleprime)\}?(=|\\to)\s*$/;
const VECES: Readonly<Record<string, string>> = { '\\prime': '', '\\doubleprime': ',2' };
const LLAMADA = /^((?:derivada|integral)\\left\(.+)(\\right\)(?:=|\\to)\s*)$/;

/** The same by another letter, where the whole formula is that question. */
function respectoDe(latex: string, letra: string): string | null {
  const escrita = nameToLatex(letra);
  const [, dentro, primas, fin] = PRIMA.exec(latex) ?? [];
  if (dentro)
    return `derivada\\left(${dentro},${escrita}${VECES[primas!] ?? `,${primas!.split('\\').length - 1}`}\\right)${fin}`;
  const [, antes, cierra] = LLAMADA.exec(latex) ?? [];
  return antes ? `${antes},${escrita}${cierra}` : null;
}

/** «(x²y)′» may be meant by x or by y. */
export function derivadaSinLetra(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult, _st, _symbolic: s } = e;
  // the rule (uv)′ = u′v + uv′ has no answer, and nothing was derived
  if (!lastResult?.needsSymbolic || !_st || (s && !s.pending && !s.ok)) return null;
  const valorDe = (n: string) => valorAqui(n, e);
  const { st } = separaPegadas(_st, valorDe);
  const halla = nodosDe(st)
    .map(sinLetra)
    .find((h) => h !== null);
  if (!halla) return null;
  const { letra, otras } = letraPropia(halla.de, valorDe);
  const [otra] = otras;
  if (!otra) return null;
  const distinta = respectoDe(latex, otra);
  const ayuda = 'Las demás letras cuentan como números';
  return [
    {
      aviso: `${halla.que} respecto de ${letra}.`,
      ...(distinta && { otra: { boton: `Respecto de ${otra}`, latex: distinta, ayuda } }),
    },
  ];
}
