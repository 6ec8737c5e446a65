import { acota } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { Gases } from '../../../math/fisica/gases';
import { Termometria } from '../../../math/fisica/termometria';
import { LabRegion, type ObjetoPlano } from '../../../regions/lab';
import { area, linea, ptsCaja, puntos, rgba, texto } from '../../comun';
import type { Paleta } from '../colores';
import { conRotulo, PX, termometro } from '../termometro';
import { type EstadoTab, enUnidades, libres } from './estado';
import type { CajaGas } from './mueve';
import { simbolo, simboloT } from './unidades';

const { aK, colorTermico, deK, deM3 } = Gases;
const { marcas, pasosMarcas } = Termometria;
const { cif } = LabRegion;

/** The inside of the cylinder, in units of the plane. */
const ANCHO = 3.4;
const FONDO = 0;
const ALTO = 5.4;
const EMBOLO = 0.32;
/** The scales of pressure and temperature beside it. */
const [X_P, X_T, TECHO] = [4.7, 6.75, 5.1];

const MOLES = { deSerie: 140, porMol: 120, menos: 12, mas: 300 };
/** How fast the molecules go at 300 K, in widths of the cylinder each second. */
const PRISA = 0.8;

const QUIETO = { seleccionable: false, leyenda: false } as const;

export interface GeoGas {
  yFondo: number;
  Hi: number;
  Vfull: number;
  t: { lo: number; hi: number; y0: number; y1: number };
}

const bloque = (id: string, pts: P2[], color: string, alfa: number): ObjetoPlano =>
  area(id, pts, color, { ...QUIETO, fill: rgba(color, alfa, 'rgb(2, 132, 199)', 2), borde: true });

/** What a scale reads, no wider than the room between two of them. */
const leido = (id: string, x: number, titulo: string, lectura: string, T: Paleta): ObjetoPlano[] =>
  conRotulo(id, [x, TECHO + 0.85], { titulo, lectura, color: T.accent, ancho: 1.8 }, T);

/** A ruler with its numbers: to the left of x, or to the right. */
function regla(id: string, x: number, lado: -1 | 1, tope: number, alto: number, T: Paleta): ObjetoPlano[] {
  const { mayor, menor } = pasosMarcas((alto * PX) / tope, 26);
  const rayas = marcas(0, tope, mayor, menor).map((m) => ({ ...m, y: FONDO + (m.v / tope) * alto }));
  const trazos = rayas.flatMap(({ y, mayor: m }): (P2 | null)[] => [[x, y], [x + lado * (m ? 0.22 : 0.12), y], null]);
  return [
    linea(`${id}r`, trazos, T.eje, { ...QUIETO, grosor: 1.2 }),
    ...rayas
      .filter((m) => m.mayor)
      .map(({ v, k, y }) =>
        texto(`${id}n${k}`, [x + lado * 0.32, y], cif(v, 8), T.num, {
          ...QUIETO,
          size: 10,
          align: lado < 0 ? 'right' : 'left',
          dx: 0,
          dy: 0,
        }),
      ),
  ];
}

const LLAMAS = [0.55, 1.1, 1.7, 2.3, 2.85];

/** What keeps or changes the conditions that the law speaks of. */
function condiciones(e: EstadoTab, yP: number, T: Paleta): ObjetoPlano[] {
  const { ley, s1, s2 } = e;
  const medio = ANCHO / 2;
  const pie = (txt: string): ObjetoPlano =>
    texto('pie', [medio, -1.15], txt, T.tinta3, { ...QUIETO, size: 11, ancho: 6, align: 'center', dx: 0, dy: 0 });
  const t = `${cif(enUnidades(e).T(s2), 5)} ${simboloT(e.uT)}`;
  if (ley === 'boyle') {
    return [bloque('bano', ptsCaja(-0.4, -0.85, ANCHO + 0.4, ALTO - 0.5), T.vidrio, 0.1), pie(`baño de agua a ${t}`)];
  }
  if (ley === 'ideal') return [];
  const calienta = s2.T > s1.T;
  const [fuego, hielo] = [colorTermico(900), colorTermico(150)];
  const foco =
    s2.T === s1.T
      ? []
      : calienta
        ? LLAMAS.map((x, i) => {
            const llama: P2[] = [
              [x, -0.1],
              [x + 0.13, -0.42],
              [x + 0.15, -0.62],
              [x + 0.08, -0.79],
              [x - 0.08, -0.79],
              [x - 0.15, -0.62],
              [x - 0.13, -0.42],
            ];
            return bloque(`llama${i}`, llama, fuego, 0.75);
          })
        : [bloque('hielo', ptsCaja(0.2, -0.8, ANCHO - 0.2, -0.15), hielo, 0.35)];
  const pesas = [0, 1, 2].map((i) => {
    const y = yP + EMBOLO + 0.28 * i;
    return bloque(`pesa${i}`, ptsCaja(medio - 0.75 + 0.12 * i, y, medio + 0.75 - 0.12 * i, y + 0.26), T.objeto, 0.6);
  });
  const topes = [-0.2, ANCHO - 0.25].map((x, i) =>
    bloque(`tope${i}`, ptsCaja(x, yP + EMBOLO + 0.03, x + 0.45, yP + EMBOLO + 0.2), T.bad, 0.7),
  );
  const hace = s2.T === s1.T ? `a ${t}` : `se ${calienta ? 'calienta' : 'enfría'} hasta ${t}`;
  if (ley === 'charles') return [...foco, ...pesas, pie(`mismas pesas, ${hace}`)];
  if (ley === 'gay') return [...foco, ...topes, pie(`émbolo trabado, ${hace}`)];
  return [...foco, pie(hace)];
}

function cilindro(e: EstadoTab, yP: number, T: Paleta): ObjetoPlano[] {
  const { s1, s2, dom, ley, uV } = e;
  const pared: P2[] = [
    [0, ALTO + 0.35],
    [0, FONDO],
    [ANCHO, FONDO],
    [ANCHO, ALTO + 0.35],
  ];
  const y1 = FONDO + (s1.V / dom.Vfull) * ALTO;
  const antes: P2[] = [
    [0, y1],
    [ANCHO, y1],
  ];
  const tope = deM3(dom.Vfull, uV);
  return [
    area('gas', ptsCaja(0, FONDO, ANCHO, yP), colorTermico(s2.T), {
      ...QUIETO,
      fill: rgba(colorTermico(s2.T), 0.12, 'rgb(2, 132, 199)', 2),
      borde: false,
    }),
    ...(ley !== 'ideal' && Math.abs(y1 - yP) > 0.05
      ? [
          linea('antes', antes, T.tinta3, { ...QUIETO, trazo: [5, 4], grosor: 1.2 }),
          texto('antesT', [ANCHO - 0.1, y1], 'V₁', T.tinta3, { ...QUIETO, size: 11, align: 'right', dx: 0, dy: 9 }),
        ]
      : []),
    linea('pared', pared, T.eje, { ...QUIETO, grosor: 3.5 }),
    bloque('vastago', ptsCaja(ANCHO / 2 - 0.12, yP + EMBOLO, ANCHO / 2 + 0.12, Math.min(yP + 1.2, 7)), T.imagen, 0.45),
    bloque('embolo', ptsCaja(0.03, yP, ANCHO - 0.03, yP + EMBOLO), T.imagen, 0.55),
    ...regla('v', -0.55, -1, tope, ALTO, T),
    ...leido('v', -1.15, 'volumen', `${cif(enUnidades(e).V(s2), 4)} ${simbolo(uV)}`, T),
  ];
}

function manometro(e: EstadoTab, T: Paleta): ObjetoPlano[] {
  const P = enUnidades(e).P(e.s2);
  const { Pmax } = e.dom;
  const y = FONDO + acota(P / Pmax, 0, 1) * TECHO;
  return [
    bloque('tuboP', ptsCaja(X_P - 0.16, FONDO, X_P + 0.16, TECHO), T.suave, 0.08),
    bloque('barraP', ptsCaja(X_P - 0.16, FONDO, X_P + 0.16, Math.max(y, FONDO + 0.02)), T.accent, 0.6),
    ...regla('p', X_P + 0.24, 1, Pmax, TECHO, T),
    ...leido('p', X_P + 0.15, 'presión', `${cif(P, 4)} ${simbolo(e.uP)}`, T),
  ];
}

/** The cylinder with its scales, and the box of molecules as it is now. */
export function escena(e: EstadoTab, gas: CajaGas, T: Paleta): { objetos: ObjetoPlano[]; geo: GeoGas; color: string } {
  const { s2, dom, uT, n, ley } = e;
  const alto = (s2.V / dom.Vfull) * ALTO;
  const yP = FONDO + alto;
  const { V, T: campoT } = libres(e);
  const t = { lo: dom.Tlo, hi: dom.Thi, y0: 0.95, y1: TECHO };
  const objetos = [...condiciones(e, yP, T), ...cilindro(e, yP, T), ...manometro(e, T)];
  termometro(
    objetos,
    {
      ...{ id: 'tm', x: X_T, ...t, b: s2.T, gap: 0.3, refs: [], ancho: 1.8, color: T.accent, titulo: 'temperatura' },
      deB: (K) => deK(K, uT),
      aB: (v) => aK(v, uT),
      lectura: `${cif(enUnidades(e).T(s2), 4)} ${simboloT(uT)}`,
      ...(campoT && { asa: 'termo' }),
    },
    T,
  );
  if (V) {
    const asa: P2 = [ANCHO / 2, yP + EMBOLO / 2];
    objetos.push(
      puntos('piston', [asa], T.tinta, { ...QUIETO, simbolo: 'aro', radio: 12, drag: true, nombre: 'el émbolo' }),
    );
  }
  gas.ajusta({
    N: ley === 'ideal' ? Math.round(acota(MOLES.porMol * n, MOLES.menos, MOLES.mas)) : MOLES.deSerie,
    h: alto / ANCHO,
    escala: PRISA * Math.sqrt(Math.min(s2.T, 5000) / 300),
    ancho: ANCHO,
    origen: [0, FONDO],
  });
  return { objetos, geo: { yFondo: FONDO, Hi: ALTO, Vfull: dom.Vfull, t }, color: colorTermico(s2.T) };
}
