/*
 * Works out the counts for one pair n and r, for a single kind or for all of CUENTAS at once. The
 * chosen kinds yield both the result chips and the written steps. Small values also bring a table,
 * either the four ways of choosing side by side or Pascal's triangle. The drawing is a decision
 * tree unless a graph is asked for.
 */
import { big, combinaciones, combRep, variaciones, varRep } from '../../../math/estadistica/combinatoria';
import type { ResultadoLab, TablaLab } from '../../../regions/lab';
import { type Colores, PAPEL } from '../../comun';
import { tablaPascal } from '../../comun/pascal';
import type { LabCombinatoria } from '..';
import { CUENTAS, type Cuenta, cuantos, ficha, pasosDe } from './cuentas';
import { decisiones, NOMBRES } from './decisiones';
import { graficaCuentas } from './graficas';

const MAXIMO = 500;
const [MAX_NOMBRES, MAX_TOMADOS, MAX_PASCAL] = [6, 3, 12];
const VISTOS = 6;

/** What to look at in the table, with groups that stand there. */
function deCuatro(n: number, r: number): string {
  // The caller lets through only r from 1 to 3, so what is not 2 here is 3, or 1, whose text uses
  // none of these examples.
  const [uno, otro, igual] = r === 2 ? ['ab', 'ba', 'aa'] : ['abc', 'acb', 'aaa'];
  const fijate =
    r === 1
      ? 'con r = 1 no hay nada que ordenar ni que repetir, y todas dan lo mismo.'
      : r > n
        ? 'con r > n hay que repetir, y por eso «sin repetición» no hay ninguno.'
        : `fíjate en que ${uno} y ${otro} son dos variaciones pero una sola combinación, y en que ${igual} solo aparece «con repetición».`;
  return `La tabla cuenta la MISMA situación de las cuatro maneras: ${fijate}`;
}

function cuatro(n: number, r: number): TablaLab {
  const suyos = NOMBRES.slice(0, n);
  // The number comes from cuantos and not from the groups, which are only a sample. With r > n the
  // cells without repetition read 0 and list nothing.
  const celda = (que: Cuenta, grupos: string[][]): string =>
    `${que}(${n}, ${r}) = ${big(cuantos(que, n, r))}:  ${grupos
      .slice(0, VISTOS)
      .map((g) => g.join(''))
      .join(', ')}${grupos.length > VISTOS ? ', …' : ''}`;
  // One group more than is shown: its presence tells celda to add the dots. VR(6, 3) is 216, and
  // seven groups are enough to know that six are not all.
  const mas = VISTOS + 1;
  return {
    cab: [`con {${suyos.join(', ')}}, r = ${r}`, 'sin repetición', 'con repetición'],
    filas: [
      ['importa el orden', celda('V', variaciones(suyos, r, mas)), celda('VR', varRep(suyos, r, mas))],
      ['no importa el orden', celda('C', combinaciones(suyos, r, mas)), celda('CR', combRep(suyos, r, mas))],
    ],
  };
}

export function calcular(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const [n, r] = [lab.entero('n'), lab.entero('r')];
  if (n < 0 || r < 0) throw new Error('n y r deben ser enteros no negativos.');
  if (n > MAXIMO) throw new Error(`n hasta ${MAXIMO} (los factoriales se salen de la pantalla).`);
  if (r > MAXIMO) throw new Error(`r hasta ${MAXIMO} (con más, el número no cabe en pantalla).`);
  const que = lab.val('que') || 'todo';
  const suyas = que === 'todo' ? CUENTAS : [que];
  const notas: string[] = [];
  let tabla: TablaLab | undefined;
  if (n >= 1 && n <= MAX_NOMBRES && r >= 1 && r <= MAX_TOMADOS && que !== 'C' && que !== 'P' && que !== 'PC') {
    tabla = cuatro(n, r);
    notas.push(deCuatro(n, r));
  } else if (n <= MAX_PASCAL && (que === 'todo' || que === 'C')) {
    tabla = tablaPascal(n, r);
    notas.push(
      `Triángulo de Pascal: ${r > n ? 'con r > n no hay celda, C(n, r) = 0' : 'la celda resaltada es C(n, r)'}.`,
    );
  }
  const comun = {
    resultados: suyas.map((q) => ficha(q, n, r)),
    pasos: suyas.flatMap((q) => pasosDe(q, n, r)),
    ...(tabla && { tabla }),
  };
  const dib = lab.val('cdib') || 'arbol';
  // A graph brings its own note, which takes the place of those gathered above; the table stays.
  if (dib !== 'arbol') {
    const { objetos, vista, opc, nota } = graficaCuentas(dib, n, r, T);
    return { ...comun, objetos, vista, claveVista: [dib, n, r].join('|'), opcionesPlano: opc, iguales: false, nota };
  }
  const arbol = decisiones(que === 'todo' ? 'V' : que, n, r, T);
  return {
    ...comun,
    objetos: arbol.objetos,
    vista: arbol.vista ?? { x0: -1, x1: 7, y0: -1, y1: 4 },
    opcionesPlano: PAPEL,
    iguales: false,
    nota: [arbol.nota, ...notas].filter(Boolean).join(' '),
  };
}
