import { coma } from '../../../core/comun/texto';
import { R3, redondo } from '../../../math/vectores/base/aritmetica';
import { cruz, largo, porK } from '../../../math/vectores/base/cuentas';
import type { Vector } from '../../../math/vectores/base/modelo';
import { avisa } from '../avisa';
import { nuevoVector } from '../modelo/nuevo';
import type { VectoresRegion } from '../region';

/** The vectors in the order in which operations take them: the chosen ones first. */
export function enOrden(r: VectoresRegion): string[] {
  const ids = r.modelo.vectores.map((v) => v.id);
  const elegidos = r.vectoresElegidos().filter((id) => ids.includes(id));
  return [...elegidos, ...ids.filter((id) => !elegidos.includes(id))];
}

/** Components to the last digit: what is perpendicular has to stay so when it is read again. */
const exacto = (comps: readonly number[], unidad: string): string =>
  `[${comps.map((c) => coma(String(redondo(c)))).join('; ')}]${unidad && ` ${unidad}`}`;

/** Sets the texts of the first vectors, made when they are missing, as one step. Null leaves one as it is. */
function pon(r: VectoresRegion, valores: readonly (string | null)[], etiqueta: string): boolean {
  const orden = enOrden(r);
  const m = r._copia();
  for (const letra of 'AB'.slice(orden.length)) {
    const v = nuevoVector(m, { nombre: r.nombreNuevo(letra), desde: [0, 0] });
    m.vectores.push(v);
    orden.push(v.id);
  }
  const cambian = valores.flatMap((valor, i) => {
    const v = m.vectores.find((x) => x.id === orden[i])!;
    return valor === null ? [] : [{ v, valor }];
  });
  const deHoja = cambian.filter(({ v }) => v.deHoja);
  if (deHoja.length) {
    avisa(`«${deHoja.map(({ v }) => v.nombre).join('», «')}» lo define la hoja: cámbielo allí.`);
    return false;
  }
  for (const { v, valor } of cambian) v.valor = valor;
  r._guarda(m, etiqueta);
  r.encuadra();
  return true;
}

/** Turns the second vector parallel or perpendicular to the first; its modulus stays. */
function giraB(r: VectoresRegion, perpendicular: boolean, etiqueta: string): boolean {
  const [a, b] = enOrden(r).map((id) => r._vector(id)) as [Vector?, Vector?];
  if (!a || !b) {
    avisa('Hacen falta dos vectores: A y B.');
    return false;
  }
  const [la, lb] = [r._lect[a.id], r._lect[b.id]];
  if (!la?.ok || !lb?.ok) {
    const malo = [la, lb].find((l) => l && !l.ok);
    avisa(malo && !malo.ok ? malo.error : 'No se pueden leer los vectores.');
    return false;
  }
  const A = la.comps;
  const nA = largo(A);
  if (!(nA > 0)) {
    avisa(`A es el vector nulo: no tiene dirección para ponerle B ${perpendicular ? 'perpendicular' : 'paralelo'}.`);
    return false;
  }
  const [x, y, z] = R3(A);
  const eje = Math.abs(z) < 0.9 * nA ? [0, 0, 1] : [1, 0, 0];
  const girado = A.length === 2 ? [-y, x] : cruz(A, eje);
  const d = perpendicular ? girado : A;
  const k = (largo(lb.comps) || nA) / largo(d);
  return pon(r, [null, exacto(porK(k, d), lb.unidad)], etiqueta);
}

const entero = (): number => Math.floor(Math.random() * 8 + 1) * (Math.random() < 0.5 ? -1 : 1);

function alAzar(r: VectoresRegion): void {
  const ids = enOrden(r);
  const n = r.modelo.modo === '3d' ? 3 : 2;
  const valores = Array.from({ length: Math.max(2, ids.length) }, (_, i) => {
    const leido = r._lect[ids[i] ?? ''];
    return exacto(Array.from({ length: n }, entero), leido?.ok ? leido.unidad : r.modelo.vista.unidadEje);
  });
  pon(r, valores, 'Vectores al azar');
}

/** Values that lessons need again and again. */
export const DATOS: readonly { nombre: string; titulo: string; haz(r: VectoresRegion): void }[] = [
  {
    nombre: 'î y ĵ',
    titulo: 'Los dos primeros vectores, unitarios sobre los ejes',
    haz: (r) => void pon(r, r.modelo.modo === '3d' ? ['[1; 0; 0]', '[0; 1; 0]'] : ['[1; 0]', '[0; 1]'], 'î y ĵ'),
  },
  {
    nombre: 'A ⊥ B',
    titulo: 'B perpendicular a A, con su módulo',
    haz: (r) => void giraB(r, true, 'B perpendicular a A'),
  },
  { nombre: 'A ∥ B', titulo: 'B paralelo a A, con su módulo', haz: (r) => void giraB(r, false, 'B paralelo a A') },
  { nombre: 'Al azar', titulo: 'Componentes enteras al azar', haz: alAzar },
  {
    nombre: 'Ejemplo (dos desplazamientos)',
    titulo: '25 km a 45° al S del E y 40 km a 60° al N del E: 41,32 km a 24,24°',
    haz: (r) => void pon(r, ['S 45° E 25 km', 'N 30° E 40 km'], 'Ejemplo de dos desplazamientos'),
  },
];
