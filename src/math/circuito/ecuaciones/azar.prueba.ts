/*
 * Supplies the equation tests with circuits: a part with defaults, an empty model to spread from,
 * and random ones built from a seed. A single generator feeds the whole building of a random
 * circuit, so a seed gives the same circuit only while the order of the draws stays as it is. Each
 * value goes out twice, as text on the part and as a number by part id, and the two must agree.
 */
import type { ModeloCircuito, P2, Pieza, TipoPieza, Valores } from '../comun/tipos';

/** A repeatable source of numbers in [0, 1). */
export function azar(semilla: number): () => number {
  let s = semilla;
  return () => {
    // The product stays below 2^53, at about 1.04e14, so the remainder is exact. A state of 0
    // would stay 0 for ever, hence the 1 that circuitoAlAzar adds to its seed.
    s = (s * 48271) % 2147483647;
    return s / 2147483647;
  };
}

export const VACIO: ModeloCircuito = {
  piezas: [],
  cables: [],
  tierras: [],
  rotulos: [],
  corrientes: [],
  lazos: [],
  textos: [],
  tensiones: [],
  analisis: { modo: 'cc', w: '', convenio: 'pico' },
  vista: { paso: 14, resultados: false },
};

export const pieza = (id: string, tipo: TipoPieza, a: P2, b: P2, resto: Partial<Pieza> = {}): Pieza => ({
  id,
  tipo,
  a,
  b,
  valor: tipo === 'SW' ? 'cerrado' : '',
  rotulo: id,
  lado: 1,
  ...resto,
});

const UNIDAD: Partial<Record<TipoPieza, string>> = {
  R: 'Ω',
  Z: 'Ω',
  L: 'H',
  C: 'F',
  V: 'V',
  sV: 'V',
  I: 'A',
  VCCS: 'S',
  CCVS: 'Ω',
};
const PAPEL = { L: 'L', C: 'C', VCVS: 'k', VCCS: 'g', CCVS: 'r', CCCS: 'β' } as const;
const TALLA: Partial<Record<TipoPieza, number>> = { L: 0.01, C: 1e-5, I: 0.02, VCCS: 0.001, VCVS: 0.5, CCCS: 0.5 };

/** Parts of all types on the lines of a grid of squares, and their values in SI units. */
export function circuitoAlAzar(semilla: number): { modelo: ModeloCircuito; valores: Valores } {
  const r = azar(semilla + 1);
  const [filas, columnas] = [1 + Math.floor(r() * 3), 1 + Math.floor(r() * 3)];
  const modo = r() < 0.5 ? 'cc' : 'ca';
  const tipos: TipoPieza[] = ['R', 'R', 'R', 'R', 'Z', 'L', 'C', 'V', 'I', 'A', 'Vm', 'SW'];
  tipos.push('VCVS', 'VCCS', 'CCVS', 'CCCS', modo === 'ca' ? 'sV' : 'V');
  const piezas: Pieza[] = [];
  const cables: ModeloCircuito['cables'] = [];
  const valores: Valores = Object.create(null);
  const pon = (a: P2, b: P2): void => {
    // Parts and wires share one count, so no id comes twice.
    const id = `p${piezas.length + cables.length}`;
    if (r() < 0.15) {
      cables.push({ id, pts: [a, b] });
      return;
    }
    const tipo = tipos[Math.floor(r() * tipos.length)]!;
    piezas.push(r() < 0.5 ? pieza(id, tipo, a, b) : pieza(id, tipo, b, a));
    if (tipo === 'A' || tipo === 'Vm' || tipo === 'SW') return;
    const im = modo === 'ca' && (tipo === 'Z' || tipo === 'sV') ? 50 * (r() - 0.5) : 0;
    const re = (TALLA[tipo] ?? 100) * (0.2 + r());
    piezas.at(-1)!.valor = `(${re}${im < 0 ? '-' : '+'}${Math.abs(im)}i) ${UNIDAD[tipo] ?? ''}`;
    if (im === 0) piezas.at(-1)!.valor = `${re} ${UNIDAD[tipo] ?? ''}`;
    valores[id] = { re, im, papel: PAPEL[tipo as keyof typeof PAPEL] ?? null };
  };
  // Each point lays only the stretches to its right and below, so none is laid twice: one square
  // takes 4, three by three take 24.
  for (let y = 0; y <= filas; y++) {
    for (let x = 0; x <= columnas; x++) {
      if (x < columnas) pon([4 * x, 4 * y], [4 * x + 4, 4 * y]);
      if (y < filas) pon([4 * x, 4 * y], [4 * x, 4 * y + 4]);
    }
  }
  for (const p of piezas) {
    if (!p.tipo.startsWith('VC') && !p.tipo.startsWith('CC')) continue;
    // This waits until all parts are laid, so that a source may depend on one laid after it,
    // though never on itself.
    const otras = piezas.filter((q) => q !== p);
    p.control = otras[Math.floor(r() * otras.length)]?.id ?? '';
  }
  const tierras = [{ id: 't', p: [0, 4 * filas] as P2 }];
  return {
    modelo: { ...VACIO, piezas, cables, tierras, analisis: { modo, w: '1000 rad/s', convenio: 'pico' } },
    valores,
  };
}
