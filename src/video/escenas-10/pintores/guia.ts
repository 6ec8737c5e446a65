import { coma } from '../../../core/comun/texto';
import { curva, ejes, punto } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box, linea, recorte } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con } from '../../kit/pincel';
import { ancho, parrafo, txt } from '../../kit/texto';
import type { Pieza, Ventana } from '../../kit/tipos';
import { deslizador } from '../../pintores/deslizador';
import { fila } from '../../pintores/fila';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { adorno } from './adorno';
import { cuadro, TINTA } from './cuadro';

const LETRA = { size: 12, w: 400, font: F.serif, color: TINTA } as const;

/** A number as the sheet answers it. */
const cifras = (x: number): string => String(Number(x.toPrecision(6)));

const rad = (grados: number): number => (grados * Math.PI) / 180;
/** What a force of 100 N at an angle does along five metres. */
const trabajo = (grados: number): number => 500 * Math.cos(rad(grados));

export const TRABAJO = 'W_1 := F_1·d_1·cos';

/** What is there of the guide, each from 0 to 1, and where its slider stands. */
export interface EstadoGuia {
  /** How far up the sheet has gone. */
  arriba: number;
  grados: number;
  /** Somebody moves the slider. */
  sel?: boolean;
  encabezado: number;
  portada: number;
  cuadros: number;
  formulas: number;
  /** The plot and the table. */
  datos: number;
  ejercicios: number;
  /** The two formulas of the other way, and the sign that it comes to the same. */
  otra: readonly [fuerza: number, trabajo: number, igual: number];
}

/** The guide as it is handed in. */
export const ENTERA: EstadoGuia = {
  ...{ arriba: 0, grados: 60, encabezado: 1, portada: 1, cuadros: 1, formulas: 1, datos: 1, ejercicios: 1 },
  otra: [1, 1, 1],
};

/** A coloured box with a sentence in it. */
function caja(
  c: Lienzo,
  r: Caja,
  id: string,
  n: number,
  titulo: string,
  dice: string,
  a: number,
  renglones = false,
): Caja {
  return cuadro(c, ...r, id, {
    n,
    titulo,
    a,
    cuerpo: (c, [x, y, w]) => {
      if (renglones) parrafo(c, dice, x, y + 7, w, { ...LETRA, lh: 16 });
      else txt(c, dice, x, y + 8, { ...LETRA, max: w });
    },
  }).caja;
}

/** The work for every angle, and the point that the slider moves. */
function grafica(c: Lienzo, grados: number, a: number): Caja {
  const r: Caja = [330, 466, 270, 136];
  con(c, a, () => {
    box(c, ...r, { r: 6, fill: A.surface, stroke: A.lineSoft, lw: 1 });
    const dom = { x: [0, 110], y: [0, 600] } as const;
    const rotulos = { pasoX: 30, pasoY: 250, tam: 9, rotX: 'θ (°)', rotY: 'W (J)' };
    const E = ejes(c, [366, 482, 214, 94], dom, { claro: true, ...rotulos });
    curva(c, E, trabajo, 0, 90, 1, { color: A.accent, w: 2 });
    punto(c, E.X(grados), E.Y(trabajo(grados)), null, { r: 6.5, color: '#ffffff' });
    punto(c, E.X(grados), E.Y(trabajo(grados)), null, { r: 5, color: A.copper });
  });
  return r;
}

const FILAS: readonly (readonly [readonly Pieza[], string])[] = [
  [[{ griega: 'θ' }], ''],
  ...[0, 30, 60].map((g) => [[{ n: `${g}°` }], cifras(trabajo(g))] as const),
];

/** Three values to compare: they stay as they are while the slider moves. */
function tabla(c: Lienzo, a: number): Caja {
  const r: Caja = [52, 466, 220, 96];
  con(c, a, () => {
    box(c, r[0], r[1], r[2], 24, { r: 0, fill: A.sunk });
    for (const [i, [izq, der]] of FILAS.entries()) {
      const medio = 478 + 24 * i;
      const o = { tam: 13, color: A.ink };
      formula(c, izq, 66, medio + 4.5, o);
      formula(c, der ? [{ n: coma(der) }] : [...piezasDe('W_1'), { t: ' (J)' }], 150, medio + 4.5, o);
      linea(c, r[0], medio + 12, r[0] + r[2], medio + 12, { color: A.lineStrong, w: 1, cap: 'butt' });
    }
  });
  return r;
}

/** The formulas that solve the example, and the second way to its result. */
function formulas(c: Lienzo, { grados, sel, formulas: a, otra }: EstadoGuia): Zonas {
  const [fuerza, otroTrabajo, da] = otra;
  const W = trabajo(grados);
  const una = (x: number, y: number, izq: string, res?: string, alfa = a): { caja: Caja; res?: Caja } =>
    fila(c, x, y, { izq: piezasDe(izq), signo: res ? '=' : undefined, res: res ? piezasDe(res) : undefined, a: alfa });
  una(52, 320, 'F_1 := 100 N');
  una(200, 320, 'd_1 := 5 m');
  const barra = deslizador(c, 52, 360, 'θ', grados / 90, cifras(grados), '°', { a, sel });
  const P = una(330, 360, 'P_1 := W_1/(2 s)', `${cifras(W / 2)} W`);
  const { caja: cajaW, res } = una(52, 400, `${TRABAJO}(θ)`, `${cifras(W)} J`);

  una(330, 400, 'F_x := F_1·cos(θ)', '50 N', fuerza);
  const { caja: cajaW2 } = una(52, 440, 'W_2 := F_x·d_1', '250 J', otroTrabajo);
  const fin = cajaW2[0] + cajaW2[2] - 4;
  icono(c, 'fa-solid fa-circle-check', fin + 16, 435, 14, A.ok, { a: da });
  const igual = 'igual que W₁';
  txt(c, igual, fin + 28, 435, { size: 11, w: 600, color: A.ok, a: da });
  return {
    sl: barra.caja,
    pomo: [barra.pomo[0] - 8, barra.pomo[1] - 8, 16, 16],
    W: cajaW,
    P: P.caja,
    Wres: res!,
    W2: [cajaW2[0], cajaW2[1], cajaW2[2] + 28 + ancho(c, igual, 11, 600), cajaW2[3]],
  };
}

/** The guide «Trabajo y energía», as far as it is there; answers where its things stand on the frame. */
export function guia(c: Lienzo, { papelRect }: Ventana, e: EstadoGuia): Zonas {
  const [x0, y0] = papelRect;
  const { arriba } = e;
  const zonas: Zonas = {};
  recorte(c, papelRect, () => {
    c.translate(x0, y0 - arriba);
    zonas.enc = [40, 14, 560, 28];
    const textos = { izq: 'FÍSICA · TRABAJO Y ENERGÍA', der: 'Guía de estudio', derCursiva: true, logo: true };
    adorno(c, 'insignia', ...zonas.enc, { a: e.encabezado, ...textos });

    zonas.port = [40, 58, 560, 76];
    con(c, e.portada, () => {
      box(c, ...zonas.port!, { r: 10, grad: ['#1F4FB5', '#0E7490'], gradH: true });
      const blanca = { color: '#ffffff', align: 'center' } as const;
      txt(c, 'Trabajo y energía', 320, 88, { ...blanca, size: 26, w: 600, font: F.serif });
      const temas = 'trabajo · energía · potencia · conservación';
      txt(c, temas, 320, 116, { ...blanca, size: 11, w: 500, font: F.mono });
    });

    const idea =
      'Una fuerza F que actúa a lo largo de un desplazamiento d, formando un ángulo θ con él, hace un trabajo W = F d cos θ. Se mide en julios.';
    zonas.def = caja(c, [40, 148, 560, 72], 'definicion', 1, 'Trabajo', idea, e.cuadros, true);
    const caso = 'Se tira de una caja con 100 N, a un ángulo θ sobre la horizontal, a lo largo de 5 m.';
    zonas.ej = caja(c, [40, 236, 560, 56], 'ejemplo', 1, 'Arrastrar una caja', caso, e.cuadros);
    Object.assign(zonas, formulas(c, e));
    zonas.resuelto = [40, 232, 560, 182];

    zonas.graf = grafica(c, e.grados, e.datos);
    zonas.tabla = tabla(c, e.datos);
    const sube3 = 'Un bloque de 2 kg sube 3 m. ¿Qué trabajo hace su peso?';
    caja(c, [40, 618, 560, 52], 'ejercicio', 1, 'Subir una escalera', sube3, e.ejercicios);
    caja(
      c,
      [40, 680, 560, 52],
      'ejercicio',
      2,
      'La potencia',
      'Si tarda 4 s en subirlo, ¿con qué potencia lo hace?',
      e.ejercicios,
    );
    zonas.ejer = [40, 618, 560, 114];
    zonas['vista:cuentas'] = [40, 338, 560, 268];
  });
  return Object.fromEntries(
    Object.entries(zonas).map(([id, [x, y, w, h]]) => [id, [x0 + x, y0 + y - arriba, w, h] as const]),
  );
}
