import { Termometria } from '../../math/fisica/termometria';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { linea, puntos, rangoDe, SIN_EJES, texto } from '../comun';
import type { TermoLab } from '.';
import { colores, type Paleta } from './colores';
import { escalaDe, type IdEscala, leeTemp, type Temperatura } from './lee';
import { conRotulos, esEstrecho, rayasFijas, separa, termometro } from './termometro';

const { CERO_ABS, ESCALAS, REFERENCIAS, coincidencia, deCelsius, deslizadorDeC, rango } = Termometria;
const { cif, cifTex } = LabRegion;

const IDS = Object.keys(ESCALAS) as IdEscala[];

export const [Y0, Y1] = [0, 6];
const PASO_X = 2.45;
const [XA, XB] = [-0.4, 11.2];
const DESL = -1.75;
const VISTA = { x0: -3.1, x1: 12, y0: -2.3, y1: 7.6 };
export const GAP = 0.3;

/** Known temperatures that are worth a line, the most worth first. */
const CONOCIDAS = ['cero', 'hielo', 'agua', 'cuerpo', 'nitrogeno', 'hierro', 'sol', 'horno'];

/** What a scale reads, without what the machine's rounding leaves: absolute zero is 0 °R. */
const marca = (c: number, id: IdEscala): number =>
  c === CERO_ABS ? ESCALAS[id].cero : Number(deCelsius(c, id).toPrecision(12));

/** Readings are told as exactly as a thermometer is read. */
export const lectura = (c: number, id: string): string =>
  `${cif(Number(marca(c, escalaDe(id).id).toFixed(2)), 7)} ${escalaDe(id).simbolo}`;

const colorDe = (id: string, T: Paleta): string =>
  ({ cero: T.bad, hielo: T.accent, agua: T.copper, cuerpo: T.ok })[id] ?? T.tinta3;

function fijos(Y: (c: number) => number, lo: number, hi: number) {
  const elegidas: { id: string; c: number; nombre: string; y: number }[] = [];
  for (const id of CONOCIDAS) {
    const r = REFERENCIAS.find((x) => x.id === id)!;
    const y = Y(r.c);
    if (r.c >= lo && r.c <= hi && elegidas.every((e) => Math.abs(e.y - y) > GAP)) elegidas.push({ ...r, y });
  }
  return elegidas;
}

/** A scale's reading from Celsius, and Celsius from it. */
const deC = (id: IdEscala, valor: string): string => {
  const { num, den, b } = ESCALAS[id];
  const por = num === den ? valor : `\\frac{${num}}{${den}} \\cdot ${valor}`;
  return b ? `${por} + ${cifTex(b, 7)}` : por;
};

function aC(id: IdEscala, valor: string): string {
  const { num, den, b } = ESCALAS[id];
  const resta = b ? `${valor} - ${cifTex(b, 7)}` : valor;
  if (num === den) return resta;
  return `\\frac{${den}}{${num}} \\cdot ${b ? `\\left(${resta}\\right)` : resta}`;
}

const parentesis = (x: number): string => (x < 0 ? `\\left(${cifTex(x, 9)}\\right)` : cifTex(x, 9));
const t = (id: IdEscala): string => `T_{\\text{${ESCALAS[id].simbolo.replace('°', '')}}}`;

function pasosDe({ valor, escala, c }: Temperatura): PasoLab[] {
  const redonda = Number(c.toPrecision(9));
  const pasos: PasoLab[] = [];
  if (escala !== 'C') {
    pasos.push({
      tex: `${t('C')} = ${aC(escala, t(escala))} = ${aC(escala, parentesis(valor))} = ${cifTex(redonda, 7)}\\ \\text{°C}`,
      nota: 'Primero a Celsius, que es de donde sale todo lo demás: se quita lo que marca la escala en el hielo y se deshace el tamaño del grado.',
    });
  }
  for (const id of IDS) {
    if (id === 'C' || id === escala) continue;
    const { simbolo } = ESCALAS[id];
    pasos.push({
      tex: `${t(id)} = ${deC(id, t('C'))} = ${deC(id, parentesis(redonda))} = ${cifTex(marca(c, id), 7)}\\ \\text{${simbolo}}`,
      ...(id === 'F' && {
        nota: 'Entre el hielo y el vapor hay 100 grados Celsius y 180 Fahrenheit: cada °C son 9/5 de °F.',
      }),
      ...(id === 'K' && { nota: 'El grado es el mismo; solo cambia dónde está el cero: en el cero absoluto.' }),
    });
  }
  return pasos;
}

/** Where the chosen scale shows the same number as each of the others. */
const cruces = (escala: IdEscala): string[][] =>
  IDS.filter((id) => id !== escala).map((id) => {
    const { paralelas, existe, valor, c } = coincidencia(escala, id);
    const par = `${ESCALAS[escala].simbolo} y ${ESCALAS[id].simbolo}`;
    if (paralelas) return [par, 'nunca', 'sus grados son iguales y sus ceros no'];
    if (!existe) return [par, 'nunca', 'sería por debajo del cero absoluto'];
    return [par, cif(valor, 6), `${cif(c, 6)} °C`];
  });

function deslizador(c: number, T: Paleta, estrecho: boolean): ObjetoPlano[] {
  const X = (grados: number): number => XA + (deslizadorDeC(grados) / 1000) * (XB - XA);
  const quieto = { seleccionable: false, leyenda: false } as const;
  const en = [CERO_ABS, -100, 0, 50, 100, 1000, 6000];
  const conNombre = estrecho ? [CERO_ABS, 0, 100, 6000] : en;
  const xs = conNombre.map(X);
  const huecos = xs.slice(1).map((x, i) => x - xs[i]!);
  const sitio = (i: number): number => 0.92 * Math.min(...huecos.slice(Math.max(0, i - 1), i + 1));
  return [
    linea(
      'deslR',
      [
        [XA, DESL],
        [XB, DESL],
      ],
      T.suave,
      { ...quieto, grosor: 3, alpha: 0.5 },
    ),
    linea(
      'deslM',
      en.flatMap((g) => [[X(g), DESL - 0.12] as [number, number], [X(g), DESL + 0.12] as [number, number], null]),
      T.suave,
      { ...quieto, grosor: 1.2 },
    ),
    ...conNombre.map((g, i) =>
      texto(`deslT${g}`, [estrecho && g === 6000 ? VISTA.x1 : X(g), DESL - 0.12], `${cif(g, 6)} °C`, T.tinta3, {
        ...quieto,
        size: 10,
        ancho: sitio(i),
        align: estrecho && g === 6000 ? 'right' : 'center',
        dx: 0,
        dy: -10,
      }),
    ),
    puntos('desl', [[X(Math.min(c, 6000)), DESL]], T.accent, {
      ...quieto,
      radio: 9,
      drag: true,
      nombre: 'la temperatura',
    }),
  ];
}

export function escalas(lab: TermoLab): ResultadoLab {
  const T = colores();
  const estrecho = esEstrecho(lab);
  const leida = leeTemp(lab, 'val', 'esc');
  const { c, escala } = leida;
  const ajustado = rango(lab.val('ran') || 'auto', c);
  // under the hand the range stands still, or it would run away from it
  const { lo, hi } = lab.quieto('escalas') && lab._mapa ? lab._mapa : ajustado;
  lab._mapa = { lo, hi, y0: Y0, y1: Y1 };
  lab._desl = { xa: XA, xb: XB };
  const Y = (g: number): number => Y0 + ((g - lo) / (hi - lo)) * (Y1 - Y0);
  const refs = fijos(Y, lo, hi);
  const lys = separa(
    refs.map((r) => r.y),
    GAP,
    Y1 + 0.2,
  );
  const objetos: ObjetoPlano[] = [];
  rayasFijas(
    objetos,
    refs.map((r, j) => ({ y: r.y, ly: lys[j]!, color: colorDe(r.id, T), txt: r.nombre })),
    XA,
    XB,
    VISTA.x0,
  );
  for (const [k, id] of IDS.entries()) {
    termometro(
      objetos,
      {
        ...{ id, x: k * PASO_X, y0: Y0, y1: Y1, lo, hi, b: c, color: T.esc[id], gap: GAP, ancho: PASO_X - 0.15 },
        deB: (g) => marca(g, id),
        aB: (v) => ((v - ESCALAS[id].b) * ESCALAS[id].den) / ESCALAS[id].num,
        titulo: ESCALAS[id].nombre,
        lectura: lectura(c, id),
        hallada: id !== escala,
        asa: `liq${id}`,
        ...(estrecho && { letra: 10 }),
        refs: (estrecho ? [] : refs).map((r, j) => ({ b: r.c, color: colorDe(r.id, T), ly: lys[j]! })),
      },
      T,
    );
  }
  objetos.push(...deslizador(c, T, estrecho));
  const lejos = 3 * Math.max(hi, 2000);
  const [abajo, arriba] = rangoDe(IDS.flatMap((id) => [deCelsius(lo, id), deCelsius(hi, id)]));
  const notas = [
    leida.nota,
    ajustado.ampliado && 'Esa temperatura se sale de lo que abarcan los termómetros elegidos: se han alargado.',
  ].filter(Boolean);
  return {
    resultados: IDS.map((id) => ({
      rot: ESCALAS[id].nombre,
      txt: `${cif(marca(c, id), 7)} ${ESCALAS[id].simbolo}`,
      ...(id === escala && { clase: 'ok', dado: true }),
    })),
    pasos: pasosDe(leida),
    tabla: { cab: ['escalas', 'marcan lo mismo en', 'que son'], filas: cruces(escala) },
    objetos,
    vista: conRotulos(VISTA, estrecho),
    opcionesPlano: SIN_EJES,
    grafica: {
      alineada: false,
      leyenda: true,
      xlab: 'T (°C)',
      ylab: 'marca',
      vista: { x0: lo - 0.04 * (hi - lo), x1: hi + 0.04 * (hi - lo), y0: abajo, y1: arriba },
      objetos: [
        ...IDS.map((id) =>
          linea(
            `g${id}`,
            [
              [CERO_ABS, ESCALAS[id].cero],
              [lejos, deCelsius(lejos, id)],
            ],
            T.esc[id],
            { nombre: ESCALAS[id].simbolo, grosor: id === escala ? 2.6 : 1.4, encuadrar: false },
          ),
        ),
        puntos('gl', [[c, deCelsius(c, escala)]], T.tinta, {
          simbolo: 'aro',
          radio: 11,
          drag: true,
          leyenda: false,
          nombre: 'la temperatura',
        }),
      ],
      opciones: { leyendaEn: 'arriba-izquierda' },
    },
    ...(notas.length > 0 && { nota: notas.join(' ') }),
  };
}
