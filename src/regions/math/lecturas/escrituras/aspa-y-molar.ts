import { isMatrix, isQuantity } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { ambitoAqui, resultadoAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';

const ASPA = /(?<=[\d})]|\\rbrac[ek] ?)x(?=(?:\\,)?\d|\\left)/g;

/** «2x3 =» and «2 x (3+1) =» as the products that they are in class, when the names x3 and x have no value. */
export function conAspa(latex: string, sinValor: string | null): string | null {
  if (!/^x\d*$/.test(sinValor ?? '') || !/=\s*$/.test(latex)) return null;
  const producto = latex.replace(ASPA, '\\times ');
  return producto === latex || /(?<![a-zA-Z])x/.test(producto) ? null : producto;
}

/** «3 x a», as a product of two. */
export function aspaAnteLetra({ latex, lastResult, conAspa }: EstadoFormula): Duda | null {
  const [escrito, n, a] =
    conAspa && isQuantity(lastResult?.value)
      ? (/((?:\d|\{,\})+|(?<![a-zA-Z\\])[a-zA-Z])x([a-wyz])(?![a-zA-Z])/.exec(latex) ?? [])
      : [];
  if (!escrito) return null;
  const otra = {
    boton: `Es ${n!.replace('{,}', ',')}·${a}`,
    latex: latex.replace(escrito, `${n}\\cdot ${a}`),
    ayuda: 'Cambia la «x» por el signo de multiplicar',
  };
  return { aviso: 'La «x» se leyó como la letra, con su valor.', aLaVista: true, otra };
}

/** An x that may be a sign: not the one of a command, nor the first or the last of its term. */
const ENTRE_DOS = /(?<=[\w})]|\\rbrac[ek] ?)(?<!\\[a-zA-Z]*)x(?=[\w\\])/;

const SIGNO = '\\times ';

/** «u x v» of two vectors, with the sign of their product: nobody writes x times the other one so. */
export function aspaEntreVectores(e: EstadoFormula, lee: Lee): Duda | null {
  const [primero = '', ...trozos] = e.latex.split(ENTRE_DOS);
  const deFuncion = e._st?.type === 'define' && e._st.params?.includes('x');
  if (!e._st || trozos.length === 0 || deFuncion) return null;
  const ambito = ambitoAqui(e);
  const componentes = (n: Nodo): number => {
    const v = valorCon(n, ambito);
    return isMatrix(v) && Math.min(v.rows, v.cols) === 1 ? v.rows * v.cols : 0;
  };
  const vectoriales = (latex: string): number => {
    let cuantos = 0;
    for (const nodo of nodosDe(lee(latex)))
      recorre(nodo, (n) => {
        if (n.type !== 'bin' || n.op !== '×') return undefined;
        const de = componentes(n.left);
        if ((de === 2 || de === 3) && componentes(n.right) === de) cuantos++;
        return undefined;
      });
    return cuantos;
  };
  if (vectoriales([primero, ...trozos].join(SIGNO)) === 0) return null;
  const latex = trozos.reduce((antes, trozo, i) => {
    const detras = trozos.slice(i).join(SIGNO);
    const esSigno = vectoriales(antes + SIGNO + detras) > vectoriales(`${antes}x${detras}`);
    return antes + (esSigno ? SIGNO : 'x') + trozo;
  }, primero);
  if (latex === e.latex || resultadoAqui(lee(latex), e).error) return null;
  return {
    aviso: 'La «x» se leyó como una letra.',
    pide: 'el producto vectorial se escribe «×»',
    aLaVista: true,
    otra: { boton: 'Es el producto vectorial', latex, ayuda: 'Cambia «x» por «×» en esta fórmula' },
  };
}

/** «0,5 M» as 0,5 mol/L, where a term ends behind the letter. */
export function enMolesPorLitro(latex: string): string | null {
  const otro = latex.replace(
    /(?<=\d|\\,)(?:\\,|\s)*M(?=\s*(?:=\s*)?$|[+\-)}]|\\right|\\cdot\s*\d)/g,
    (m, en: number) => (/[\d.}](?:\\,)*$/.test(latex.slice(0, en)) ? '\\,\\mathrm{mol/L}' : m),
  );
  // in 0,1 M·20 mL = 0,25 M·V one letter means one thing
  return otro === latex ? null : otro.replace(/(?<=\d)(?:\\,|\s)*M(?=\s*(?:=|\\cdot))/g, '\\,\\mathrm{mol/L}');
}
