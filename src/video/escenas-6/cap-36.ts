import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, circulo, resalta, trazo } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { C } from '../kit/paletas';
import { menuApp } from '../kit/piezas';
import { piezasDe } from '../kit/piezas-de';
import { type CajasRegion, regionMat } from '../kit/region';
import { ancho, etiqueta, txt } from '../kit/texto';
import { clamp } from '../kit/tiempo';
import type { Pieza, Ventana } from '../kit/tipos';
import { cintaTexto } from '../pintores/cinta-texto';
import { estado } from '../pintores/estado';
import { bezier, camino, ver } from '../pintores/momentos';
import { atajo, rotulo } from '../pintores/rotulo';
import { valorVivo } from '../pintores/valor-vivo';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { eco, magnitud, panelOrto, tabla } from './pintores/texto';

const PULSA_TEXTO: Cuando = [0, 0.2];
const PULSA_VIVO: Cuando = [2, 0.24];
const PULSA_F: Cuando = [2, 0.46];
const CAMBIA_F: Cuando = [3, 0.45];
const CAMBIA_VIVO: Cuando = [3, 0.68];
const PULSA_CAMBIAR: Cuando = [4, 0.78];

const LETRA = { size: 13, w: 400, font: F.serif };
const DOLARES = 'La energía en reposo es $E = mc^2$.';
const ENERGIA: readonly Pieza[] = [{ v: 'E' }, { op: '=' }, { v: 'm' }, { v: 'c' }, { sup: [{ n: 2 }] }];

/** The groups of the tab, and the word at which each is shown. */
const GRUPOS = [
  ['Letra', 'fa-solid fa-bold', 'letra'],
  ['Párrafo', 'fa-solid fa-align-left', 'párrafo'],
  ['Insertar', 'fa-solid fa-square-root-variable', 'insertar'],
  ['Buscar', 'fa-solid fa-magnifying-glass', 'buscar'],
  ['Caja de texto', 'fa-regular fa-square', 'caja'],
] as const;

const GUIAS = [
  ['título', 0.32],
  ['fórmula', 0.52],
  ['lista', 0.62],
  ['tabla', 0.74],
] as const;

const pasado = (m: Momento, q: Cuando, mas = 0): boolean => m.u >= m.en(q) + mas;

/** The three formulas above the text. */
function formulas(c: Lienzo, m: Momento, x0: number, y: number): CajasRegion[] {
  const diez = pasado(m, [3, 0.2]);
  const escribe = 0.5 + 0.5 * m.entra([3, 0.2, 0.3]);
  const res = pasado(m, CAMBIA_F) ? '98 N' : '49 N';
  const M = regionMat(c, x0 + 20, y, { def: 'm', val: diez ? '10 kg' : '5 kg' }, { p: diez ? escribe : 1 });
  const a = regionMat(c, x0 + 140, y, { def: 'a', val: '9.8 m/s²' });
  const f = regionMat(c, x0 + 300, y, { def: 'F', val: 'm·a', res });
  const elegido = m.ve([3, 0.08], [3, 0.2]);
  const [sx, , sw] = M.signo;
  const fin = M.caja[0] + M.caja[2] - 2;
  box(c, sx + sw, y - 15, fin - sx - sw, 20, { r: 2, fill: 'rgba(38,110,230,.30)', a: elegido });
  const brillo = Math.min(pasado(m, CAMBIA_F) ? m.entra(CAMBIA_F) : 0, 1 - m.entra([3, 0.6, 0.66]));
  resalta(c, ...f.res!, brillo, C.cobre, m.lt);
  return [M, a, f];
}

/** A line while it is typed; answers where it ends. */
function renglon(c: Lienzo, s: string, x: number, y: number, p: number, color: string, o = LETRA): number {
  txt(c, s, x, y, { ...o, p, color });
  return x + ancho(c, s, o.size, o.w, o.font);
}

/** What changes runs from the first formula over the result to the value in the text. */
function onda(c: Lienzo, m: Momento, x0: number, [M, , f]: readonly CajasRegion[], mesa: Caja, vivo: Caja): void {
  const a = m.ve([3, 0.28], [4]);
  if (!(a > 0)) return;
  const de: Punto = [M!.caja[0] + M!.caja[2] - 4, M!.caja[1] + 3];
  const hasta: Punto = [f!.caja[0] + 8, f!.caja[1] + 3];
  const medio: Punto = [(de[0] + hasta[0]) / 2, (de[1] + hasta[1]) / 2 - 22];
  const [rx, ry, rw, rh] = f!.res!;
  const sale: Punto = [rx + rw / 2, ry + rh + 2];
  const lado = Math.max(sale[0], x0 + 428);
  const hueco = (mesa[1] + mesa[3] + vivo[1]) / 2;
  const meta = vivo[0] + vivo[2] / 2;
  const vuelta: readonly Punto[] = [
    sale,
    [sale[0], sale[1] + 8],
    [lado, sale[1] + 8],
    [lado, hueco],
    [meta, hueco],
    [meta, vivo[1] - 3],
  ];
  for (const [pts, p] of [
    [bezier(de, medio, hasta), m.entra([3, 0.3, 0.44])],
    [camino(vuelta, 9), m.entra([3, 0.5, 0.66])],
  ] as const) {
    trazo(c, pts, p, { color: C.cobre, w: 3, glow: 12, a });
    if (p > 0 && p < 1) circulo(c, ...pts[Math.round(p * (pts.length - 1))]!, 5, { fill: C.cobre, a });
  }
}

/** The text with all that it holds. */
function texto(c: Lienzo, m: Momento, { P, papelRect: [x0, y0] }: Ventana): Zonas {
  const tx = x0 + 20;
  const r = (i: number, de: number, a: number): number => m.entra([i, de, a]);
  const arriba = formulas(c, m, x0, y0 + 30);
  box(c, x0 + 12, y0 + 50, 404, 224, { r: 3, stroke: P.accent, lw: 1, dash: [4, 3], a: m.entra(PULSA_TEXTO) });

  const zonas: Zonas = {};
  const linea = (s: string, x: number, y: number, p: number, o = LETRA): number => renglon(c, s, x, y, p, P.ink, o);
  const finTitulo = linea('Dinámica: la segunda ley', tx, y0 + 66, r(0, 0.24, 0.34), { ...LETRA, size: 16, w: 600 });
  const finLey = linea('La fuerza neta es la masa por la aceleración:', tx, y0 + 90, r(0, 0.34, 0.46));
  const ley = piezasDe('F = m·a');
  formula(c, ley, finLey + 6, y0 + 94.5, { tam: 14, color: P.ink, p: r(0, 0.46, 0.54) });
  linea('•  la masa, en kilogramos', tx + 6, y0 + 112, r(0, 0.54, 0.6));
  const finLista = linea('•  la aceleración, en metros por segundo al cuadrado', tx + 6, y0 + 130, r(0, 0.6, 0.68));
  const filas = [
    [magnitud('m', 'kg'), '1', '2', '5'],
    [magnitud('F', 'N'), '9,8', '19,6', '49'],
  ];
  const mesa = tabla(c, tx, y0 + 144, filas, [64, 48, 48, 48], P, r(0, 0.68, 0.78));

  const finFrase = linea('La fuerza es de ', tx, y0 + 208, r(2, 0.02, 0.16));
  const aVivo = pasado(m, PULSA_F) ? m.entra(PULSA_F) : 0;
  const vivo = valorVivo(c, pasado(m, CAMBIA_VIVO) ? '98 N' : '49 N', finFrase, y0 + 208, P, aVivo);
  txt(c, '.', vivo[0] + vivo[2] + 2, y0 + 208, { ...LETRA, color: P.ink, a: aVivo });
  const cambia = pasado(m, CAMBIA_VIVO, -0.005) ? Math.min(1, 1 - r(3, 0.86, 0.94)) : 0;
  resalta(c, ...vivo, cambia, C.cobre, m.lt);
  onda(c, m, x0, arriba, mesa, vivo);

  if (pasado(m, [4, 0.33])) {
    const fin = linea('La energía en reposo es ', tx, y0 + 232, 1);
    const { caja, w } = formula(c, ENERGIA, fin, y0 + 236.5, { tam: 14, color: P.ink });
    txt(c, '.', fin + w + 1, y0 + 232, { ...LETRA, color: P.ink });
    resalta(c, ...caja, Math.min(m.entra([4, 0.33]), 1 - r(4, 0.46, 0.5)), C.cobre, m.lt);
  } else linea(DOLARES, tx, y0 + 232, r(4, 0.04, 0.28));

  const corregida = pasado(m, PULSA_CAMBIAR, 0.01);
  const palabra = corregida ? 'Qué' : 'Que';
  const trozos = ['¿', palabra, ' rapidez lleva el carrito?'];
  const escritas = r(4, 0.4, 0.52) * trozos.join('').length;
  let wx = tx;
  let antes = 0;
  for (const [i, s] of trozos.entries()) {
    const fin = wx + ancho(c, s, LETRA.size, LETRA.w, LETRA.font);
    if (i === 1) {
      const [fill, a] = corregida ? [P.okSoft, 1 - r(4, 0.88, 0.96)] : ['#ffb152', r(4, 0.6, 0.64)];
      box(c, wx - 1, y0 + 247, fin - wx + 2, 18, { r: 3, fill, a });
    }
    txt(c, s, wx, y0 + 256, { ...LETRA, color: P.ink, p: clamp((escritas - antes) / s.length, 0, 1) });
    antes += s.length;
    wx = fin;
  }
  const pulsa = pasado(m, PULSA_CAMBIAR) && !corregida;
  zonas.cambiar = panelOrto(c, x0 + 425, y0 + 150, P, r(4, 0.6, 0.64), corregida, pulsa);

  const [mx, my, mw, mh] = mesa;
  const metas: readonly Punto[] = [
    [finTitulo + 10, y0 + 66],
    [finLey + 18 + anchoFormula(c, ley, 14), y0 + 90],
    [finLista + 12, y0 + 126],
    [mx + mw + 3, my + mh / 2],
  ];
  for (const [i, [x, y]] of metas.entries()) zonas[GUIAS[i]![0]] = [x, y, 0, 0];
  zonas.vivo = vivo;
  return zonas;
}

/** The tab of the text, group by group. */
function gira(c: Lienzo, m: Momento, zonas: Zonas): void {
  const a = m.ve([1], [2]);
  if (!(a > 0)) return;
  const grupo = GRUPOS.findLast(([, , dice]) => m.u >= m.en([1, dice]));
  if (!grupo) {
    resalta(c, ...zonas['pestana:Texto']!, a, C.cobre, m.lt);
    rotulo(c, 'la pestaña contextual Texto', a, { icono: 'fa-solid fa-font' });
    return;
  }
  const [nombre, icono] = grupo;
  resalta(c, ...zonas[`grupo:${nombre}`]!, a, C.cobre, m.lt);
  rotulo(c, `grupo ${nombre}`, a, { icono });
}

export const cap36 = escena(36, {
  draw: toma(PARTE, {
    ventana: (m) => {
      const doble = pasado(m, CAMBIA_F);
      const vivo = pasado(m, PULSA_VIVO) && !pasado(m, [2, 0.5]);
      return {
        a: m.entra([0, 0.01, 0.12]),
        pestana: pasado(m, [1]) ? 'Texto' : 'Inicio',
        conTexto: pasado(m, PULSA_TEXTO),
        marcar: pasado(m, PULSA_TEXTO) ? 'Texto' : undefined,
        cinta: pasado(m, [1]) ? cintaTexto('Letra', undefined, false, vivo ? 'Valor vivo' : undefined) : undefined,
        lateral: 'Variables',
        variables: [
          ['m', pasado(m, [3, 0.3]) ? '10 kg' : '5 kg'],
          ['a', '9,8 m/s²'],
          ['F', doble ? '98 N' : '49 N'],
        ],
        estado: pasado(m, PULSA_TEXTO) ? estado(4).replace('—   ', '—   1 seleccionada   ') : estado(3),
      };
    },
    hoja: (c, m, z) => texto(c, m, z),
    dialogo: (c, m, z) => {
      const [bx, by, , bh] = z.cintaBoton['Valor vivo'] ?? [700, 196, 0, 20];
      const [mx, my] = [bx, by + bh + 4];
      const a = pasado(m, PULSA_VIVO) ? Math.min(m.entra(PULSA_VIVO), 1 - m.entra(PULSA_F)) : 0;
      const valores = [
        ['fa-solid fa-bolt', 'm', '5 kg'],
        ['fa-solid fa-bolt', 'a', '9,8 m/s²'],
        ['fa-solid fa-bolt', 'F', '49 N'],
        null,
        ['fa-solid fa-pen', 'Otra expresión…'],
      ] as const;
      menuApp(c, mx, my, valores, { w: 190, a, marca: pasado(m, [2, 0.38]) ? 2 : undefined });
      return { menuF: [mx + 3, my + 44, 184, 20] };
    },
    encima: (c, m, z, zonas) => {
      if (!z) return undefined;
      for (const [s, f] of GUIAS) {
        const [ax, ay] = zonas[s]!;
        etiqueta(c, s, 1040, ay, ax, ay, m.ve([0, f], [1]), C.acento, { center: true });
      }
      gira(c, m, zonas);

      const cambia = m.en(CAMBIA_VIVO);
      const brillo = m.u >= cambia ? 1 - clamp((m.u - cambia - 0.08) / 0.08, 0, 1) : 0;
      const aEco = Math.min(m.entra([2, 0.5, 0.58]), 1 - m.entra([4, 0]));
      eco(c, m.u >= cambia ? '98 N' : '49 N', aEco, brillo);
      const [vx, vy, vw, vh] = zonas.vivo!;
      const solo = m.ve([3, 0.72], [4]);
      const sola = { center: true, icono: 'fa-solid fa-bolt' };
      etiqueta(c, 'se recalcula sola', 1040, 540, vx + vw + 6, vy + vh / 2, solo, C.cobre, sola);

      const dolar = ver(m.u, [[m.en([4, 0.02]), m.en([4, 0.52])]]);
      const entre = (de: number, hasta: number): boolean => pasado(m, [4, de]) && !pasado(m, [4, hasta]);
      atajo(c, ['$'], dolar, { rotulo: 'fórmula en el texto: $ … $', press: entre(0.12, 0.3) });
      atajo(c, ['F7'], m.entra([4, 0.53, 0.57]), { rotulo: 'revisar la ortografía', press: entre(0.56, 0.62) });
      return {};
    },
    cerca: [
      [
        [231, 290, 480, 190],
        [0, 0.24],
      ],
      [[60, 160, 454, 60], [1]],
      [
        [330, 160, 454, 60],
        [1, 'insertar'],
      ],
      [[240, 176, 570, 292], [2]],
      [[231, 262, 460, 214], [3]],
      [[231, 396, 620, 166], [4]],
    ],
    raton: [
      [PULSA_TEXTO, 'cinta:Texto', true],
      [[0, 0.3], [469, 323], false],
      [PULSA_VIVO, 'cinta:Valor vivo', true],
      [PULSA_F, 'menuF', true],
      [[2, 0.62], [460, 478], false],
      [PULSA_CAMBIAR, 'cambiar', true, [4, 0.94]],
    ],
  }),
});
