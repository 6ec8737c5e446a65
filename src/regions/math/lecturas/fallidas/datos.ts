import { AST } from '../../../../core/lenguaje';
import { ecuacion, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { conListaDentro } from '../datos/lista-dentro';
import { conGrupos, cuentaGrupos } from '../datos/pares';
import { cuentaConLlaves } from '../datos/repetidos';
import type { Fallo } from '../lecturas';
import { comoEnClase } from '../otra-lectura';

const r = String.raw;

/** Where the sheet has a pressure P₁, in a law or with its value, P₂ is one too. */
function estaNumerada(nombre: string, { id, doc }: EstadoFormula): boolean {
  const letra = nombre.replace(/\d+$/, '');
  const esOtra = (n: string | null): boolean => !!n?.startsWith(letra) && /^\d+$/.test(n.slice(letra.length));
  return [...doc.graph.nodes.values()].some(
    ({ id: suyo, statement: s, writes }) =>
      suyo !== id &&
      (s?.type === 'define' || !!ecuacion(s)) &&
      [writes, ...AST.statementReads(s).vars].flat().some(esOtra),
  );
}

/** The [A] and the [B] of k[A][B], each behind the factor to which it is glued. */
const TRAS_FACTOR = /(?<=\\rbrack|[\d}]|(?<!\\[a-zA-Z]*)[a-zA-Z])(?:\s|\\,)*(?=\\left\\lbrack\s*[A-Z])/g;

/** Several values in one place: vectors, the data of a function, and how groups are counted. */
export const datos = {
  lista: {
    // «norma(3, 4)»
    lee({ latex, motivo }) {
      const otro = motivo?.clase === 'argumentos' ? conListaDentro(latex) : null;
      return (
        otro && {
          pide: 'un vector va entre corchetes',
          boton: `Es ${otro.vector}`,
          ayuda: 'Escribe los corchetes en esta fórmula',
          latex: otro.latex,
        }
      );
    },
    ejemplos: [[r`norma\left(3,4\right)=`, 'un vector va entre corchetes']],
  },
  llaves: {
    // «suma(x·f)» below x := {2, 3} and f := {5, 5}
    lee({ e }) {
      const otra = cuentaConLlaves(e);
      return otra && { pide: 'los datos con los que se calcula van entre corchetes', ...otra };
    },
    ejemplos: [],
  },
  concentraciones: {
    // v = k[A][B], where k is a number
    lee({ latex, motivo }) {
      const otra = latex.replace(TRAS_FACTOR, '\\cdot ');
      return motivo?.clase === 'sin-indices' && otra !== latex
        ? {
            pide: 'una concentración se multiplica con un punto',
            boton: 'Ponerlo',
            ayuda: 'Pone el signo delante de cada corchete',
            latex: otra,
          }
        : null;
    },
    ejemplos: [
      [
        r`k\coloneq0{,}5`,
        r`A\coloneq0{,}2`,
        r`k\left\lbrack A\right\rbrack^2=`,
        'una concentración se multiplica con un punto',
      ],
    ],
  },
  grupos: {
    // C(n, 2) below a value of C, and C(10; 4) below a function C(x)
    lee({ latex, motivo }) {
      const [, deFuncion] =
        (motivo?.clase === 'argumentos' && /(?<![a-zA-Z\\])([CVP])\\left\(\d+;\d+\\right\)/.exec(latex)) || [];
      const letra = motivo?.clase === 'letra-de-libro' ? motivo.letra : deFuncion;
      return letra
        ? {
            pide: `«${letra}» es aquí tu ${deFuncion ? 'función' : 'variable'}`,
            ...cuentaGrupos(comoEnClase(latex) ?? latex, letra),
          }
        : null;
    },
    ejemplos: [
      ['C\\coloneq3', r`C\left(5,2\right)=`, '«C» es aquí tu variable'],
      ['C\\coloneq3', 'C_5,2=', '«C» es aquí tu variable'],
      [r`C\left(x\right)\coloneq5x`, r`C\left(10;4\right)=`, '«C» es aquí tu función'],
    ],
  },
  comaDecimal: {
    // «f(0,5)» and «mod(7,5,2)» have a number too many; «int(f(x), x, 2, 3)» has two
    lee({ latex, mensaje, motivo }) {
      const comas = (latex.match(/\d,(?=\d)/g) ?? []).length;
      const [, entero, decimal] = /(\d+),(\d+)/.exec(latex) ?? [];
      if (motivo?.clase !== 'argumentos' || !entero) return null;
      const sobran = motivo.hay - motivo.caben;
      if (sobran > comas) return null;
      const pide = `«${entero},${decimal}» son aquí dos números`;
      // there is no other way to read them
      if ((sobran === comas || (sobran === 1 && comas === 2)) && !/[a-z]\\left\(.*[a-z]\\left\(/i.test(latex)) {
        let quedan = sobran;
        const conDecimales = latex.replace(/(\d),(?=\d)/g, (coma, n) => (quedan-- > 0 ? `${n}{,}` : coma));
        const ayuda = 'Escribe la coma como decimal en esta fórmula';
        return { pide, boton: `Es ${entero},${decimal}`, ayuda, latex: conDecimales };
      }
      return { explica: `${pide}: si es un decimal, escríbelo con punto, ${entero}.${decimal}. ${mensaje}` };
    },
    ejemplos: [
      [r`mod\left(7,5,2\right)=`, '«7,5» son aquí dos números'],
      [r`redondea\left(3,14159,2\right)=`, '«3,14159» son aquí dos números'],
      [r`y\left(x\right)\coloneq2x`, r`y\left(0,5\right)=`, '«0,5» son aquí dos números'],
    ],
  },
  sobre: {
    // «10 sobre 3», a binomial coefficient, and «7 sobre 10», a mark
    lee({ latex }) {
      const [escrito, n = '', k = ''] = /(?<![\d,}])(\d+)(?:\\,)*sobre(?:\\,)*(\d+)(?![\d{])/.exec(latex) ?? [];
      const combina = Number(n) >= Number(k);
      return escrito
        ? {
            pide: `«${n} sobre ${k}» es ${combina ? 'un número combinatorio' : 'una fracción'}`,
            boton: combina ? `Es C(${n}, ${k})` : `Es ${n}/${k}`,
            ayuda: 'Lo escribe así en esta fórmula',
            latex: latex.replace(escrito, combina ? `\\binom{${n}}{${k}}` : `\\frac{${n}}{${k}}`),
          }
        : null;
    },
    ejemplos: [
      [r`10\,sobre\,3=`, '«10 sobre 3» es un número combinatorio'],
      ['7sobre10=', '«7 sobre 10» es una fracción'],
    ],
  },
  subindices: {
    // «C₅²», «V_{5,2}» and «P₅» are names and powers here: the same count has another writing
    lee({ latex, falta, e }) {
      const otro =
        falta && !estaNumerada(falta, e) ? conGrupos(latex, (letra) => valorAqui(letra, e) !== undefined) : null;
      return otro === null
        ? null
        : {
            pide: `para contar grupos se escribe ${otro.dicho}`,
            ayuda: 'Lo escribe así en esta fórmula',
            latex: otro.latex,
          };
    },
    ejemplos: [
      ['C_5^2=', 'para contar grupos se escribe C(5, 2)'],
      ['C10{,}3=', 'para contar grupos se escribe C(10, 3)'],
      [r`VR_{\left(5,2\right)}=`, 'se escribe VR(5, 2)'],
      ['P_5=', 'se escribe 5!'],
    ],
  },
  probabilidad: {
    // «P(X < 115)», «p(Z ≤ 1,96)»: no formula tells which distribution
    lee({ latex, mensaje, falta }) {
      const deVariable = /(?<![a-zA-Z])[Pp]\\left\(.*?[XYZ]\s*(?:[=<>]|\\[lg]eq?(?![a-z]))/.test(latex);
      return deVariable && /^(?:[XYZ]|[Pp]_de.*[XYZ][ƨƪƽƫƾǁ].*)$/.test(falta ?? '')
        ? {
            explica: `Esa probabilidad la calcula el laboratorio de Estadística, en «Probabilidad»: elige ahí la distribución y sus parámetros. ${mensaje}`,
            sola: true,
          }
        : null;
    },
    ejemplos: [[r`P\left(X<115\right)=`, 'laboratorio de Estadística']],
  },
} satisfies Record<string, Fallo>;
