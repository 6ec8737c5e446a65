export type Columna =
  | 'elige'
  | 'color'
  | 'nombre'
  | 'x'
  | 'y'
  | 'z'
  | 'unidad'
  | 'mod'
  | 'theta'
  | 'phi'
  | 'alfa'
  | 'beta'
  | 'gamma'
  | 'plegar'
  | 'ver'
  | 'borrar';

/** Natural widths in pixels. */
export const ANCHO: Readonly<Record<Columna, number>> = {
  elige: 30,
  color: 30,
  nombre: 56,
  x: 62,
  y: 62,
  z: 62,
  unidad: 54,
  mod: 66,
  theta: 62,
  phi: 62,
  alfa: 58,
  beta: 58,
  gamma: 58,
  plegar: 28,
  ver: 30,
  borrar: 30,
};

export interface PlanDeColumnas {
  /** With every column; with the read-only angles in a row below; the same, and narrower. */
  modo: 'ancha' | 'estrecha' | 'compacta';
  fila: Columna[];
  plegadas: Columna[];
  ancho: number;
  anchos: Partial<Record<Columna, number>>;
}

/** What is pressed keeps this width in the narrowest table: it would lie over its neighbour. */
const MANDO = 22;
const MANDOS: readonly Columna[] = ['elige', 'color', 'plegar', 'ver', 'borrar'];

const suma = (anchos: readonly number[]): number => anchos.reduce((s, a) => s + a, 0);

/** Which columns a table shows in a width. It never counts on scrolling sideways. */
export function planColumnas(ancho: number, dim: number): PlanDeColumnas {
  const enEspacio = dim === 3;
  const editables: Columna[] = ['elige', 'color', 'nombre', 'x', 'y', 'unidad', 'mod', 'theta'];
  const leidas: Columna[] = ['alfa', 'beta'];
  if (enEspacio) {
    editables.splice(5, 0, 'z');
    editables.push('phi');
    leidas.push('gamma');
  }
  const plan = (modo: PlanDeColumnas['modo'], enMedio: Columna[], plegadas: Columna[], k = 1): PlanDeColumnas => {
    const fila: Columna[] = [...editables, ...enMedio, 'ver', 'borrar'];
    const anchos = fila.map((c) => (k < 1 && MANDOS.includes(c) ? MANDO : Math.floor(ANCHO[c] * k * 10) / 10));
    return {
      modo,
      fila,
      plegadas,
      ancho: suma(anchos),
      anchos: Object.fromEntries(fila.map((c, i) => [c, anchos[i]])),
    };
  };
  const ancha = plan('ancha', leidas, []);
  if (ancha.ancho <= ancho) return ancha;
  const estrecha = plan('estrecha', ['plegar'], leidas);
  if (estrecha.ancho <= ancho) return estrecha;
  const mandos = MANDOS.length * MANDO;
  const textos = suma(estrecha.fila.filter((c) => !MANDOS.includes(c)).map((c) => ANCHO[c]));
  return plan('compacta', ['plegar'], leidas, Math.min(0.99, Math.max(0.3, (ancho - mandos) / textos)));
}
