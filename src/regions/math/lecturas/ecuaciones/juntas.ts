import { nameToLatex } from '../../../../core/escritura';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { funcionesDerivadas } from '../../../../math/algebra/sympy/tareas/derivadas';
import { enCorto, sinFlecha } from '../../definiciones/forma';
import { loDado } from '../../definiciones/lo-dado';
import {
  ecuacion,
  esFuncionAqui,
  formulaDe,
  type Igualdad,
  nodosAntes,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';
import { comoEnClase } from '../otra-lectura';
import { iguala } from './seguidas';
import { sistemaDe } from './sistema';

/** «r: 2x + y = 5» without the name of the line: in a system it would divide. */
const sinNombre = (latex: string): string => (/:|\\equiv/.test(latex) ? comoEnClase(latex) : null) ?? latex;

const juntas = (escritas: readonly string[], letras: readonly string[] = []): Duda => ({
  aviso: escritas.length > 2 ? 'Con las de arriba forma un sistema' : 'Con la de arriba forma un sistema',
  aLaVista: true,
  otra: {
    boton: 'Resolverlas juntas',
    latex: `\\begin{cases}${escritas.map(sinNombre).join('\\\\')}\\end{cases}${
      letras.length > 0 ? `\\to ${letras.map(nameToLatex).join(',')}` : ''
    }`,
    ayuda: 'Escribe aquí el sistema; las de arriba se quedan como están',
    elegida: true,
  },
});

const SISTEMA = /^(\\begin\{cases\})(.*)(\\end\{cases\}.*)$/s;

/** 2x + 3y = 12 with other numbers has the same letters in the same places; what else stands there is another exercise. */
const letrasEnOrden = (s: Sentencia | null): string =>
  nodosDe(s)
    .map((lado) => {
      const letras: string[] = [];
      recorre(lado, (n) => {
        if (n.type === 'id') letras.push(n.name);
        return undefined;
      });
      return letras.join(' ');
    })
    .join(' = ');

/** A system that a press wrote keeps its equations, and so tells when one of those above it is another one by now. */
export function juntadasAntes(e: EstadoFormula, lee: Lee): Duda | null {
  const [, abre, escritas, cierra] = SISTEMA.exec(e.latex) ?? [];
  if (!escritas || e.doc.regions?.get(e.id)?.data.elegida !== e.latex) return null;
  const suyas = escritas.split('\\\\');
  const propia = suyas.pop()!;
  const arriba = nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]).slice(-suyas.length);
  const ahora = arriba.map((n) => sinNombre(sinFlecha(formulaDe(n.id, e) ?? '')));
  const sonEsas = suyas.every((l, i) => letrasEnOrden(lee(l)) === letrasEnOrden(lee(ahora[i] ?? '')));
  if (!sonEsas) return null;
  const otras = ahora.filter((l, i) => l !== suyas[i]);
  if (otras.length === 0) return null;
  return {
    aviso: `Arriba pone ahora ${otras.map((l) => `«${enCorto(l)}»`).join(' y ')}.`,
    aLaVista: true,
    otra: {
      boton: 'Cambiar el sistema',
      latex: `${abre}${[...ahora, propia].join('\\\\')}${cierra}`,
      ayuda: 'Escribe en el sistema las ecuaciones de arriba como están ahora',
      elegida: true,
    },
  };
}

/** q = a − 2p and q = 20 + 3p below «a = 100» and an older a: the system would be solved with that one. */
const sinCambiar = (nombres: readonly string[], e: EstadoFormula): Duda => ({
  aviso: `Con la de arriba forma un sistema, y ${nombres.map((n) => `«${n}»`).join(', ')} ${
    nombres.some((n) => valorAqui(n, e) === undefined) ? 'todavía no tiene valor' : 'sigue con su valor de antes'
  }`,
  aLaVista: true,
  otra: { boton: 'Cambiar todas', latex: e.latex, ayuda: 'Cambia «=» por «:=» en los datos', todas: true },
});

/** The f of «f(0) = 3» and of «f′(1) = 2», where no function of the sheet is called so. */
function funcionEnPunto({ left }: Igualdad, e: Sitio): string | null {
  const esPunto = (n: Nodo | undefined): boolean => {
    const dentro = n?.type === 'group' ? n.arg : n;
    return dentro?.type === 'num' || (dentro?.type === 'neg' && dentro.arg.type === 'num');
  };
  // further down there may be a function of that name
  if (left.type === 'call')
    return left.args.length === 1 && esPunto(left.args[0]) && !esFuncionAqui(left.name, e) ? left.name : null;
  const f =
    left.type === 'prime' && esPunto(left.args?.[0])
      ? left.arg
      : left.type === 'bin' && left.implicit && left.right.type === 'group' && esPunto(left.right)
        ? left.left
        : null;
  return f?.type === 'id' && !esFuncionAqui(f.name, e) ? f.name : null;
}

/** «f(0) = 3» below f′(x) = 2x says which of its solutions is meant: all that belongs to that equation, as it is written. */
export function condicionDe(e: Sitio): string[] | null {
  const propia = ecuacion(e._st);
  const f = propia ? funcionEnPunto(propia, e) : null;
  if (f === null) return null;
  const escritas = [formulaDe(e.id, e)];
  for (const { id, statement } of nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]).toReversed()) {
    const suya = ecuacion(statement);
    escritas.unshift(formulaDe(id, e));
    if (!suya || escritas.includes(null)) return null;
    if (funcionEnPunto(suya, e) === f) continue;
    const { left, right } = suya;
    const deDerivada = funcionesDerivadas({ type: 'cmp', op: '=', left, right }, e).includes(f);
    return deDerivada ? (escritas as string[]) : null;
  }
  return null;
}

/**
 * «x + y = 5» and below it «x − y = 1»: who writes a system one equation a line is offered to solve them together, where
 * they ask for as many letters as they are. `pedidas`: «x =» below the lines y = 2x + 1 and y = 3 − x says that they meet.
 */
export function ecuacionesJuntas(e: EstadoFormula, pedidas = false): Duda[] | null {
  if (!e.doc.regions || !iguala(e)) return null;
  const condicion = condicionDe(e);
  if (condicion) return [juntas(condicion)];
  const sistema = sistemaDe(e);
  if (!sistema || (sistema.sonCurvas && !pedidas)) return null;
  const { lineas, letras, datos } = sistema;
  const dado = loDado(e);
  const sinContar = datos.filter((n) => dado?.nombres.get(n)?.esRespuesta === false);
  if (sinContar.length > 0) return [sinCambiar(sinContar, e)];
  const conValor = letras.some((n) => valorAqui(n, e) !== undefined);
  return [
    juntas(
      lineas.map((l) => l.latex),
      conValor ? letras : [],
    ),
  ];
}
