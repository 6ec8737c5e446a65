import { type EscalaInventada, Termometria } from '../../math/fisica/termometria';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { linea, puntos, rangoDe, SIN_EJES } from '../comun';
import type { TermoLab } from '.';
import { colores, type Paleta } from './colores';
import { GAP, lectura, Y0, Y1 } from './escalas';
import { enEscala, leeTemp } from './lee';
import { PUNTOS } from './puntos';
import { conRotulos, esEstrecho, rayasFijas, separa, termometro } from './termometro';

const { CERO_ABS, amplia, escalaInventada, lee } = Termometria;
const { cif, cifTex } = LabRegion;

interface PuntoFijo {
  c: number;
  nombre: string;
  corto: string;
}

/** A fixed point: one of the known ones, or a temperature that the user typed. */
function puntoFijo(lab: TermoLab, kp: 'p1' | 'p2', kc: 'c1' | 'c2'): PuntoFijo {
  const [id, rot, c] = PUNTOS.find(([id]) => id === lab.val(kp)) ?? PUNTOS[0];
  if (id === 'otro') {
    const n = kp === 'p1' ? 1 : 2;
    return { c: enEscala(lab, kc, 'C'), nombre: `el punto ${n}`, corto: `punto ${n}` };
  }
  const nombre = rot.replace(/ \([^)]*\)$/, '');
  return { c, nombre, corto: nombre };
}

interface Convertida {
  c: number;
  /** It was given in the new scale. */
  nueva: boolean;
  nota?: string;
}

function convertir(lab: TermoLab, E: EscalaInventada): Convertida {
  if (lab.val('esc2') !== 'X') {
    const { c, nota } = leeTemp(lab, 'val2', 'esc2');
    return { c, nueva: false, ...(nota && { nota }) };
  }
  // a scale written behind the number rules here too
  const texto = lab.val('val2').trim();
  if (/[a-zé]$/i.test(texto)) {
    try {
      if (lee(texto).escala) return { c: leeTemp(lab, 'val2', 'esc2').c, nueva: false };
    } catch {
      // a name of the sheet
    }
  }
  return { c: E.aC(lab.numero('val2')), nueva: true };
}

/** What is added behind something; nothing where it is 0. */
const conSigno = (x: number): string => (x === 0 ? '' : ` ${x < 0 ? '-' : '+'} ${cifTex(Math.abs(x), 6)}`);
const entre = (x: number): string => (x < 0 ? `\\left(${cifTex(x, 6)}\\right)` : cifTex(x, 6));
const limpio = (x: number): number => Number(x.toPrecision(12));

function pasosDe(E: EscalaInventada, [A, B]: readonly [PuntoFijo, PuntoFijo], v: Convertida): PasoLab[] {
  const { C1, X1, C2, X2 } = E;
  const [a, b] = [limpio(E.a), limpio(E.b)];
  const formula = `X = ${a === 1 ? '' : a === -1 ? '-' : `${cifTex(a, 6)}\\,`}C${conSigno(b)}`;
  const x = limpio(E.deC(v.c));
  const c = limpio(v.c);
  return [
    {
      tex: `\\frac{X - ${entre(X1)}}{${cifTex(X2, 6)} - ${entre(X1)}} = \\frac{C - ${entre(C1)}}{${cifTex(C2, 6)} - ${entre(C1)}}`,
      nota: `La columna sube lo mismo se lea como se lea: la parte del camino entre «${A.nombre}» y «${B.nombre}» es igual en las dos escalas.`,
    },
    {
      tex: `a = \\frac{${cifTex(X2, 6)} - ${entre(X1)}}{${cifTex(C2, 6)} - ${entre(C1)}} = ${cifTex(a, 6)}`,
      nota: `Cada grado Celsius son ${cif(Math.abs(a), 6)} de los nuevos${a < 0 ? ', y la escala baja cuando la temperatura sube' : ''}.`,
    },
    { tex: formula, nota: 'Despejando X queda una recta: con ella se convierte cualquier temperatura.' },
    v.nueva
      ? {
          tex: `C = \\frac{X${conSigno(-b)}}{${cifTex(a, 6)}} = \\frac{${cifTex(x, 8)}${conSigno(-b)}}{${cifTex(a, 6)}} = ${cifTex(c, 6)}\\ \\text{°C}`,
        }
      : { tex: `X = ${cifTex(a, 6)} \\cdot ${entre(c)}${conSigno(b)} = ${cifTex(x, 6)}` },
  ];
}

function igualQueCelsius({ conCelsius: { paralelas, identicas, existe, c } }: EscalaInventada): string {
  if (identicas) return 'siempre: es la misma escala';
  if (paralelas) return 'nunca: sus grados son iguales y sus ceros no';
  return existe ? `${cif(c, 6)} °C` : 'nunca: sería por debajo del cero absoluto';
}

/** A range in which both fixed points and the temperature are seen. */
function rangoDeLosPuntos(E: EscalaInventada, c: number): [lo: number, hi: number] {
  const [abajo, arriba] = [Math.min(E.C1, E.C2), Math.max(E.C1, E.C2)];
  const aire = 0.15 * (arriba - abajo);
  return amplia(Math.max(CERO_ABS, abajo - aire), arriba + aire, c);
}

function graficaDe(E: EscalaInventada, c: number, lo: number, hi: number, nombre: string, T: Paleta) {
  const aire = 0.04 * (hi - lo);
  const [y0, y1] = rangoDe([E.a * lo + E.b, E.a * hi + E.b]);
  const lejos = 3 * Math.max(hi, 2000);
  return {
    alineada: false,
    xlab: 'T (°C)',
    ylab: nombre,
    vista: { x0: lo - aire, x1: hi + aire, y0, y1 },
    opciones: { ylab: nombre },
    objetos: [
      linea(
        'recta',
        [
          [CERO_ABS, E.cero],
          [lejos, E.a * lejos + E.b],
        ],
        T.accent,
        { nombre: `de °C a ${nombre}`, encuadrar: false },
      ),
      puntos(
        'fijos',
        [
          [E.C1, E.X1],
          [E.C2, E.X2],
        ],
        T.copper,
        { simbolo: 'square', radio: 5, nombre: 'los puntos fijos' },
      ),
      puntos('gl2', [[c, E.a * c + E.b]], T.tinta, {
        simbolo: 'aro',
        radio: 11,
        drag: true,
        nombre: 'la temperatura',
      }),
    ],
  };
}

const VISTA = { x0: -3, x1: 8, y0: -1.1, y1: 7.7 };

export function inventada(lab: TermoLab): ResultadoLab {
  const T = colores();
  const nombre = lab.val('nom').trim() || 'la escala nueva';
  const fijos = [puntoFijo(lab, 'p1', 'c1'), puntoFijo(lab, 'p2', 'c2')] as const;
  const [A, B] = fijos;
  const E = escalaInventada(A.c, lab.numero('x1'), B.c, lab.numero('x2'));
  const v = convertir(lab, E);
  const [lo, hi] = lab.quieto('inventada') && lab._mapa2 ? [lab._mapa2.lo, lab._mapa2.hi] : rangoDeLosPuntos(E, v.c);
  lab._mapa2 = { E, lo, hi, y0: Y0, y1: Y1 };
  const Y = (g: number): number => Y0 + ((g - lo) / (hi - lo)) * (Y1 - Y0);
  const estrecho = esEstrecho(lab);
  const refs = fijos.map((f, j) => ({ ...f, color: j ? T.copper : T.accent })).filter((f) => f.c >= lo && f.c <= hi);
  const lys = separa(
    refs.map((f) => Y(f.c)),
    GAP,
    Y1 + 0.2,
  );
  const objetos: ObjetoPlano[] = [];
  const [xa, xb] = [0, 7];
  rayasFijas(
    objetos,
    refs.map((f, j) => ({ y: Y(f.c), ly: lys[j]!, color: f.color, txt: f.corto })),
    xa,
    xb,
    VISTA.x0,
  );
  const comun = {
    ...{ y0: Y0, y1: Y1, lo, hi, b: v.c, gap: estrecho ? 2 * GAP : GAP, ancho: 4 },
    refs: refs.map((f, j) => ({ b: f.c, color: f.color, ly: lys[j]! })),
  };
  const deC = (g: number): number => limpio(E.a * g + E.b);
  const x = limpio(E.deC(v.c));
  termometro(
    objetos,
    {
      ...comun,
      ...{ id: 'C', x: 0.8, color: T.esc.C, titulo: 'Celsius', lectura: lectura(v.c, 'C'), asa: 'liqC' },
      hallada: v.nueva,
      deB: (g) => g,
      aB: (g) => g,
    },
    T,
  );
  termometro(
    objetos,
    {
      ...comun,
      ...{ id: 'X', x: 5, color: T.accent, titulo: nombre, lectura: cif(x, 6), asa: 'liqX' },
      hallada: !v.nueva,
      deB: deC,
      aB: (n) => (n - E.b) / E.a,
    },
    T,
  );
  return {
    resultados: [
      v.nueva
        ? { rot: `${cif(x, 7)} en ${nombre} son`, txt: `${cif(limpio(v.c), 7)} °C`, clase: 'ok' }
        : { rot: `${lectura(v.c, lab.val('esc2'))} son`, txt: `${cif(x, 7)} en ${nombre}`, clase: 'ok' },
      { rot: 'cero absoluto', txt: `${cif(limpio(E.cero), 6)} en ${nombre}` },
      { rot: 'marca lo mismo que Celsius', txt: igualQueCelsius(E) },
    ],
    pasos: pasosDe(E, fijos, v),
    objetos,
    vista: conRotulos(VISTA, estrecho),
    opcionesPlano: SIN_EJES,
    grafica: graficaDe(E, v.c, lo, hi, nombre, T),
    ...(v.nota && { nota: v.nota }),
  };
}
