/** The distance between two numbered marks, and into how many parts the fine ones divide it. */
export interface Paso {
  paso: number;
  sub: number;
}

export interface Marca {
  v: number;
  tipo: 'mayor' | 'menor';
  /** Empty for a fine mark. */
  rotulo: string;
}

export interface OpcionesMarcas {
  /** Fewest pixels between two numbered marks; 62. */
  minPx?: number;
  /** Fewest and most numbered marks; 3 and 14. */
  minMayores?: number;
  maxMayores?: number;
  menores?: boolean;
  /** False writes a decimal point. */
  coma?: boolean;
  /** Most marks of both kinds; 600. */
  tope?: number;
}

const MAX_DECIMALES = 12;

// Read as text: powers of ten that are worked out are not the nearest number (10 ** -5 is 0.000009999999999999999).
const decada = (digito: number, exponente: number): number => Number(`${digito}e${exponente}`);
const exponente = (x: number): number => Math.floor(Math.log10(x) + 1e-12);

const unPaso = (digito: number, e: number): Paso => ({
  paso: decada(digito, e),
  sub: digito === 2 ? 4 : 5,
});

/** A step of 1, 2 or 5 times a power of ten for a range that is `px` pixels long. */
export function pasoBonito(rango: number, px?: number, minPx?: number): Paso {
  const r = Math.abs(rango);
  if (!Number.isFinite(r) || r <= 0) return { paso: 1, sub: 5 };
  const crudo = r / Math.max(2, (px || 300) / (minPx || 64));
  const e = exponente(crudo);
  const n = crudo / decada(1, e);
  return unPaso(n < 1.5 ? 1 : n < 3 ? 2 : n < 7 ? 5 : 10, e);
}

/** The next of …, 0.5, 1, 2, 5, 10, … that is not below a number; rounding errors make no difference. */
export function redondoDesde(x: number): number {
  const e = exponente(x);
  return decada([1, 2, 5].find((m) => decada(m, e) >= x * (1 - 1e-9)) ?? 10, e);
}

const digitoDe = (paso: number, e: number): number => Math.round(paso / decada(1, e));

/** The next finer step. */
export function bajaEscalon(paso: number): Paso {
  const e = exponente(paso);
  const n = digitoDe(paso, e);
  if (n >= 10) return unPaso(5, e);
  if (n >= 5) return unPaso(2, e);
  return n >= 2 ? unPaso(1, e) : unPaso(5, e - 1);
}

/** The next wider step. */
export function subeEscalon(paso: number): Paso {
  const e = exponente(paso);
  const n = digitoDe(paso, e);
  if (n < 2) return unPaso(2, e);
  return n < 5 ? unPaso(5, e) : unPaso(10, e);
}

/** How many decimals the multiples of a step need, at most 12. */
export function decimalesDe(paso: number): number {
  if (!Number.isFinite(paso) || paso === 0) return 0;
  for (let d = 0; d < MAX_DECIMALES; d++) {
    const q = Math.abs(paso) * decada(1, d);
    // A tiny step is not 0 with no decimals.
    if (q > 0.5 && Math.abs(q - Math.round(q)) < 1e-9 * q) return d;
  }
  return MAX_DECIMALES;
}

const sinCeros = (texto: string): string => (texto.includes('.') ? texto.replace(/\.?0+$/, '') : texto);

function enPotencias(v: number, paso: number): string {
  const decimales = decimalesDe(paso / decada(1, exponente(Math.abs(v))));
  const [mantisa = '', potencia = ''] = v.toExponential(decimales).split('e');
  return `${sinCeros(mantisa)}e${potencia.replace('+', '')}`;
}

/** What is written at a mark: no noise of binary numbers, a decimal comma. */
export function rotulo(v: number, paso: number, op: { coma?: boolean } = {}): string {
  if (!Number.isFinite(v)) return '';
  const p = Math.abs(paso) || 1;
  const tamano = Math.abs(v);
  if (tamano < p * 1e-6) return '0';
  const texto = tamano >= 1e6 || tamano < 1e-4 ? enPotencias(v, p) : sinCeros(v.toFixed(decimalesDe(p)));
  return (texto === '-0' ? '0' : texto).replace('.', op.coma === false ? '.' : ',');
}

/** The whole multiples of a step that lie in a range, noise at its ends allowed for. */
const multiplos = (min: number, max: number, paso: number): [desde: number, hasta: number] => [
  Math.ceil(min / paso - 1e-9),
  Math.floor(max / paso + 1e-9),
];

/** The multiples of a step in a range and the parts between them, from low to high; of too many the first `tope`. */
export function enPasos<T>(
  min: number,
  max: number,
  { paso, sub }: Paso,
  tope: number,
  marca: (v: number, mayor: boolean) => T,
): T[] {
  const [desde, hasta] = multiplos(min, max, paso / sub);
  // From the index, never by adding: a step far below the values would not advance them.
  return Array.from({ length: Math.max(0, Math.min(tope, hasta - desde + 1)) }, (_, i) =>
    marca(((desde + i) * paso) / sub || 0, (desde + i) % sub === 0),
  );
}

/** The step for a range, finer or wider until the numbered marks are neither too few nor too many. */
function pasoAcotado(a: number, b: number, px: number, op: OpcionesMarcas): Paso {
  const menos = Math.max(2, op.minMayores ?? 3);
  const mas = Math.max(menos + 1, op.maxMayores ?? 14);
  let paso = pasoBonito(b - a, px, op.minPx || 62);
  for (let intento = 0; intento < 6; intento++) {
    const [desde, hasta] = multiplos(a, b, paso.paso);
    const cuenta = hasta - desde + 1;
    if (cuenta >= menos && cuenta <= mas) break;
    paso = cuenta < menos ? bajaEscalon(paso.paso) : subeEscalon(paso.paso);
  }
  return paso;
}

/** The marks of an axis that shows `min` to `max` on `anchoPx` pixels, from low to high. */
export function marcas(min: number, max: number, anchoPx: number, op: OpcionesMarcas = {}): Marca[] {
  const a = Math.min(min, max);
  const b = Math.max(min, max);
  if (!Number.isFinite(b - a) || b - a <= 0) return [];
  const { paso, sub } = pasoAcotado(a, b, anchoPx, op);
  return enPasos(a, b, { paso, sub: op.menores === false ? 1 : sub }, op.tope ?? 600, (v, mayor) =>
    mayor ? { v, tipo: 'mayor', rotulo: rotulo(v, paso, op) } : { v, tipo: 'menor', rotulo: '' },
  );
}
