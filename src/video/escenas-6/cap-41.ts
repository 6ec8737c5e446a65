/*
 * Shows page settings one after another over the same window: paper size, side panels,
 * backgrounds, zoom, dark palette and header. The ventana callback picks tab, palette and zoom for
 * the current beat and hands over papel, which paints the sheet with the palette it receives.
 * fondoEn and aumento serve paper, window and caption alike, so what is drawn and what is
 * announced agree.
 */
import { coma } from '../../core/comun/texto';
import { TAMANOS } from '../../ui/pagina/registro';
import { escena } from '../escena';
import { cuadricula } from '../kit/fondo';
import { box } from '../kit/formas';
import { A, A_OSCURO } from '../kit/paletas';
import { modalApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { clamp, lerp, seg } from '../kit/tiempo';
import type { PintaZona } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { FONDOS, fondoPapel } from '../pintores/fondos';
import { hojaEjemplo } from '../pintores/hoja-ejemplo';
import { miniReproductor } from '../pintores/mini-reproductor';
import { rotulo } from '../pintores/rotulo';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { franja } from './pintores/hojas';
import { flotante, lateralPartido, segmentos } from './pintores/laterales';

const PAPELES = [TAMANOS.carta!, TAMANOS.oficio!, TAMANOS.a4!];

/** When each paper background has its turn. */
const turno = (m: Momento, i: number): number => m.en([2, 0.05 + 0.1125 * i]);
/**
 * The last background whose turn has come. Before the first turn the search gives -1, which the
 * clamp makes 0; turns start at 0.05 and step by 0.1125, so index 7 comes at 0.8375 of beat 2.
 */
const fondoEn = (m: Momento, u: number): number => {
  const i = FONDOS.findLastIndex((_, j) => u >= turno(m, j));
  return clamp(i, 0, 7);
};

/** How large the sheet is seen: near, whole, and as before. */
function aumento(m: Momento): number {
  const cerca = lerp(1, 1.4, m.entra([3, 0.06, 0.24]));
  // Each lerp takes over from the one inside it: 1.4 until 0.56, down to 0.38 by 0.74, and 1 again
  // at the end, so that beat 4, drawn without scaling, starts without a jump.
  return lerp(lerp(cerca, 0.38, m.entra([3, 0.56, 0.74])), 1, m.entra([3, 0.95, 1]));
}

const papel =
  (m: Momento): PintaZona =>
  (c, r, P, { hoja }) => {
    const [x, y] = r;
    const en = (i: number): boolean => m.u >= m.en([i]);
    if (en(2) && !en(3)) {
      const ahora = fondoEn(m, m.u);
      // The background of 0.012 earlier goes underneath and the current one fades in over it for
      // the same 0.012; away from a change the two are the same. The sheet's content is then
      // painted by the general case below.
      fondoPapel(c, r, fondoEn(m, m.u - 0.012), P);
      fondoPapel(c, r, ahora, P, seg(m.u, turno(m, ahora), turno(m, ahora) + 0.012));
    } else if (en(3) && !en(4)) {
      c.fillStyle = P.ground;
      c.fillRect(...hoja);
      c.save();
      c.translate(x + 320, y);
      c.scale(aumento(m), aumento(m));
      // Together with the shift before the scale, this keeps the top middle of the 640-wide sheet
      // fixed: at 0.38 it spans from 198.4 to 441.6 to the right of x.
      c.translate(-320, 0);
      box(c, 0, 0, 640, 830, { r: 2, fill: P.paper, sombra: 10 });
      cuadricula(c, [0, 0, 640, 830], P, 13);
      hojaEjemplo(c, 0, 0, 1, { P });
      c.restore();
      return;
    }
    if (!en(5)) {
      hojaEjemplo(c, x, y, 1, { P });
      return;
    }
    const [puesto, abierto] = [m.en([5, 0.08]), m.en([5, 0.36])];
    const ed = seg(m.u, abierto + 0.012, abierto + 0.03);
    hojaEjemplo(c, x, y + 16, 1, { P, a: 1 - 0.5 * ed });
    franja(c, r, P, seg(m.u, puesto + 0.03, puesto + 0.06), ed, m.entra([5, 0.62, 0.9]));
  };

export const cap41 = escena(41, {
  draw: toma(PARTE, {
    ventana: (m) => {
      const oscuro = m.u >= m.en([4, 'oscuro']) && m.u < m.en([5]);
      // The side panel is asked for only in beat 1; there it opens from 0.1 and closes from 0.56,
      // the moment at which flotante appears in dialogo.
      const lado = m.u >= m.en([1]) && m.u < m.en([2]);
      const fondo = m.u >= m.en([2]) && m.u < m.en([3]);
      const alPie = m.u >= m.en([5]);
      return {
        P: oscuro ? A_OSCURO : A,
        pestana: fondo || alPie || m.u < m.en([1]) ? 'Diseño' : 'Ver',
        marcar: fondo ? FONDOS[fondoEn(m, m.u)]![0] : alPie && m.u < m.en([5, 0.3]) ? 'Encabezado' : undefined,
        lateral: lado ? lateralPartido(m.entra([1, 0.1]) * (1 - m.entra([1, 0.56]))) : false,
        zoom: Math.round(100 * (m.u >= m.en([3]) && m.u < m.en([4]) ? aumento(m) : 1)),
        estado: estado(5),
        papel: papel(m),
      };
    },
    dialogo: (c, m, z) => {
      const a = m.ve([0, 0.28], [1]);
      modalApp(c, 700, 270, 330, 150, 'Diseño de página', { a, icono: 'fa-solid fa-file' });
      // The later word is tested first, because by then the condition for the earlier one holds
      // too; the result is an index into PAPELES.
      const cual = m.u >= m.en([0, 'cuatro']) ? 2 : m.u >= m.en([0, 'oficio']) ? 1 : 0;
      con(c, a, () => {
        txt(c, 'Tamaño', 716, 330, { size: 12, w: 600, color: A.ink2 });
        segmentos(
          c,
          716,
          348,
          PAPELES.map(({ nombre }) => nombre),
          cual,
          1,
        );
        const { nombre, w, h } = PAPELES[cual]!;
        txt(c, coma(`${w} × ${h} cm · ${nombre} vertical`), 716, 394, { size: 12, w: 500, color: A.ink3 });
      });
      const sale = m.entra([1, 0.56, 0.8]);
      flotante(c, [lerp(1016, 640, sale), lerp(400, 330, sale), 240, 150], m.ve([1, 0.56], [2]));
      const [px, py] = z.papelRect;
      // Targets for the clicks at 0.36 and 0.62 of beat 5, measured from the paper; they have to
      // follow the places where franja paints.
      return { franja: [px + 100, py + 8, 60, 20], botonB: [px + 480, py + 46, 20, 16] };
    },
    encima: (c, m) => {
      const chico = m.ve([4, 'video'], [5]);
      miniReproductor(c, [860, 326, 340, 236], chico, m.lt);

      const dice = (s: string, ic: string, i: number, f = 0.08): void =>
        rotulo(c, s, m.ve([i, f], i < 5 ? [i + 1] : undefined), { icono: `fa-solid fa-${ic}` });
      dice('el papel que usted imprime', 'file', 0);
      dice('cada panel en su sitio', 'table-columns', 1);
      dice(FONDOS[fondoEn(m, m.u)]![0], 'border-all', 2, 0.05);
      dice(`${Math.round(100 * aumento(m))} %`, 'magnifying-glass', 3);
      dice('claro u oscuro', 'circle-half-stroke', 4);
      dice('su encabezado', 'heading', 5);
      return {};
    },
    cerca: [
      [
        [700, 270, 330, 150],
        [0, 0.34],
      ],
      [undefined, [1]],
      [
        [330, 244, 620, 90],
        [5, 0.28],
      ],
    ],
    raton: [
      [[4, 0.12], 'boton:tema', true],
      [[5, 0.06], 'cinta:Encabezado', true],
      [[5, 0.36], 'franja', true],
      [[5, 0.62], 'botonB', true],
    ],
  }),
});
