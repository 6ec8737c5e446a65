import { CAMPOS } from '../../datos/constantes-clase';
import { escena } from '../escena';
import { box, vidrio } from '../kit/formas';
import { anchoFormula, conComa, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { ancho, parrafo, pill, txt } from '../kit/texto';
import { seg } from '../kit/tiempo';
import { estado } from '../pintores/estado';
import type { Lienzo } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { cintaConstantes } from './pintores/cintas';
import { region } from './pintores/region';
import { constante, menos, simbolo, valor } from './pintores/valores';

/** A field's first constants as cards, one after the other. */
function rejilla(c: Lienzo, m: Momento, campo: string, desde: Cuando, a: number): void {
  const suyas = CAMPOS.find(([nombre]) => nombre === campo)![1];
  const en = m.en(desde);
  for (const [i, id] of suyas.slice(0, 9).entries()) {
    con(c, a * seg(m.u, en + 0.002 * i, en + 0.002 * i + 0.006), () => {
      const { nombre, valor: dicho } = constante(id);
      const [x, y] = [170 + 320 * (i % 3), 334 + 76 * Math.floor(i / 3)];
      box(c, x - 12, y - 34, 312, 70, { r: 10, fill: 'rgba(255,255,255,.05)' });
      const signo = simbolo(id);
      const tam = Math.min(28, (28 * 56) / anchoFormula(c, signo, 28));
      formula(c, signo, x, y + 8, { tam, color: C.acentoHi });
      // a temperature is never torn from its unit
      const entero = nombre.replace(/(\d) °C/g, '$1\u00a0°C');
      const cabe = [15, 14].find((size) => ancho(c, entero, size, 500) <= 228);
      if (cabe) txt(c, entero, x + 64, y - 13, { size: cabe, w: 500 });
      else parrafo(c, entero, x + 64, y - 22, 228, { size: 14, lh: 15 });
      const piezas = conComa(valor(dicho));
      const escrito = formula(c, piezas, x + 64, y + 24, { tam: 18, color: C.resultado });
      menos(c, escrito, piezas, y + 24, 18, C.resultado);
    });
  }
}

export const cap07 = escena(7, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: 'Constantes',
      cinta: cintaConstantes,
      estado: estado(m.u > m.en([4]) ? 2 : m.u > m.en([3]) ? 1 : 0),
    }),
    hoja: (c, m, z) => {
      const [x, y] = z.papel(5, 6);
      const h = region(c, x, y, simbolo('h'), valor('6.62607×10^-34 J·s'), {
        a: m.u > m.en([3]) ? 1 : 0,
        p: m.entra([3, 0.04, 0.1]),
        pRes: m.entra([3, 0.15, 0.24]),
      });
      con(c, m.entra([3, 0.42, 0.5]), () => {
        box(c, x - 4, y + 14, 500, 24, { r: 4, fill: A.copperSoft });
        icono(c, 'fa-solid fa-circle-info', x + 9, y + 26, 10, A.warnInk);
        const s =
          '«h» se leyó como una constante: Constante de Planck. No hay ninguna variable «h» definida más arriba.';
        txt(c, s, x + 20, y + 26.5, { size: 9.5, w: 500, color: A.warnInk, max: 470 });
      });
      const g = region(c, x, y + 70, simbolo('g_0'), valor('9.80665 m/s²'), {
        a: m.u > m.en([4]) ? 1 : 0,
        p: m.entra([4, 0.02, 0.08]),
        pRes: m.entra([4, 0.1, 0.18]),
      });
      return { h: h.res!, g: g.res!, fh: h.caja, fg: g.caja, aviso: [x - 4, y + 14, 500, 24] };
    },
    encima: (c, m) => {
      con(c, m.ve([1], [3]), () => {
        vidrio(c, 140, 240, 1000, 336, { fill: 'rgba(11,17,24,.95)' });
        rejilla(c, m, 'Universales', [1, 0.02], m.ve([1], [2]));
        rejilla(c, m, 'Cinemática y gravitación', [2, 0.02], m.ve([2]));
        const campo = m.u < m.en([2]) ? 'Universales' : 'Cinemática y gravitación';
        txt(c, campo, 640, 268, { size: 22, w: 600, color: C.cobre, align: 'center' });
      });
      pill(c, 'la hoja conoce las constantes', 1200, 76, {
        right: true,
        a: m.ve([0, 'hoja'], [1]),
        icono: 'fa-solid fa-book-open',
      });
      pill(c, 'y avisa de lo que entendió', 1200, 76, {
        right: true,
        a: m.ve([3, 'avisa'], [4]),
        icono: 'fa-solid fa-circle-info',
      });
      pill(c, 'g con subíndice 0: la gravedad normal', 1200, 76, { right: true, a: m.entra([4, 0.3]), size: 18 });
      return undefined;
    },
    cerca: [
      [[370, 300, 530, 120], [3]],
      [undefined, [4, 'Y si']],
    ],
    focos: [
      ['h', [3, 0.24], [3, 0.42]],
      ['aviso', [3, 0.5], [4]],
      ['g', [4, 0.18], [4, 0.45]],
      ['cinta:Buscar constante', [4, 'buscador'], undefined, C.acento],
    ],
    rotulos: [
      ['o búsquela por su nombre', 'cinta:Buscar constante', [4, 'buscador'], undefined, { icono: 'lupa', y: 270 }],
    ],
  }),
});
