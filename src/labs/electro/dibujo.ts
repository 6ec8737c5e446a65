import { razon } from '../../kits/color';
import type { P2, Pts, Ventana } from '../../kits/plano/tipos';
import { cajaDe, ensancha } from '../../kits/plano/vista';
import { Electrostatica } from '../../math/fisica/electrostatica';
import { LabRegion, type ObjetoPlano } from '../../regions/lab';
import { colores, flecha, linea, puntos, rgba, texto } from '../comun';
import type { CargaLab } from './lista';

const { cif } = LabRegion;

/** The usual colours, and those of the two signs. */
export const tinta = () => {
  const T = colores();
  return { ...T, mas: T.d, menos: T.a };
};
export type Tinta = ReturnType<typeof tinta>;

/** White letters on a lighter colour than this would be lost. */
const LEGIBLE = 3;
const [ALTO, FORMA, MINIMO] = [0.9, 1.45, 1e-6];

/** The window round some points, which the rounding of dragged ones goes by. */
function vistaDe(pts: readonly P2[]): Ventana {
  const [xs, ys] = [pts.map(([x]) => x), pts.map(([, y]) => y)];
  const [x0, x1, y0, y1] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  const m = ALTO * Math.max(x1 - x0, y1 - y0, MINIMO);
  const [cx, cy] = [(x0 + x1) / 2, (y0 + y1) / 2];
  return { x0: cx - FORMA * m, x1: cx + FORMA * m, y0: cy - m, y1: cy + m };
}

/** The window of a tab: its charges and points. A charge with a point on it needs some room beside it. */
export function vistaCon(cs: readonly CargaLab[], ...mas: readonly P2[]): Ventana {
  const pts = [...cs.map((c): P2 => [c.xu, c.yu]), ...mas];
  const [[x, y]] = pts as [P2];
  const talla = 1e-9 * (Math.abs(x) + Math.abs(y));
  const juntos = pts.every((p) => Math.hypot(p[0] - x, p[1] - y) <= talla);
  return vistaDe(juntos ? [...pts, [x + 1, y]] : pts);
}

/** The plane's width in pixels; that of a card as long as there is none. */
export const anchoDe = (lab: LabRegion): number => lab.planoVisto?.el.clientWidth || 570;

/** How much larger or smaller the window on the screen may be for it to stay. */
const CERCANA = 4;

/** What of the plane is to be drawn: what the screen shows and will show, which is more than was asked for. */
export function miradaDe(lab: LabRegion, vista: Ventana): Ventana {
  const plano = lab.planoVisto;
  if (!plano) return masAncha(vista, 0.1, 0.1);
  const v = plano.getView();
  if (plano.quien() === 'mano') return v;
  const { clientWidth, clientHeight } = plano.el;
  const nueva = clientWidth > 0 ? ensancha(vista, cajaDe(clientWidth, clientHeight, plano.getOpts().reglas)) : vista;
  const veces = (v.x1 - v.x0) / (nueva.x1 - nueva.x0);
  // until a window was taken, the plane shows no matter what
  const suya = lab.tomada && veces < CERCANA && veces > 1 / CERCANA ? v : nueva;
  return {
    x0: Math.min(nueva.x0, suya.x0),
    x1: Math.max(nueva.x1, suya.x1),
    y0: Math.min(nueva.y0, suya.y0),
    y1: Math.max(nueva.y1, suya.y1),
  };
}

export const colorDe = (c: CargaLab, T: Tinta): string => (c.q > 0 ? T.mas : T.menos);

/** Room that the name of a charge takes, as a share of the window. */
const [ANCHO_NOMBRE, ALTO_NOMBRE] = [0.15, 0.04];

/** The name of a charge would lie on that of another, and is a short one. */
const seTapan = (cs: readonly CargaLab[], v: Ventana): boolean =>
  cs.some((a, i) =>
    cs.some(
      (b, j) =>
        j > i &&
        Math.abs(a.xu - b.xu) < ANCHO_NOMBRE * (v.x1 - v.x0) &&
        Math.abs(a.yu - b.yu) < ALTO_NOMBRE * (v.y1 - v.y0),
    ),
  );

export const objetosCargas = (cs: readonly CargaLab[], T: Tinta, vista?: Ventana): ObjetoPlano[] => {
  const corto = vista !== undefined && seTapan(cs, vista);
  return cs.flatMap((c, i) => {
    const color = colorDe(c, T);
    const [signo, grupo, nombre] = c.q > 0 ? ['+', 'cpos', 'cargas positivas'] : ['−', 'cneg', 'cargas negativas'];
    const mudo = { seleccionable: false, leyenda: false, encuadrar: false };
    const en: P2 = [c.xu, c.yu];
    return [
      puntos(`c${i}`, [en], color, { radio: 9, drag: true, nombre, grupo, leyenda: false }),
      texto(`cs${i}`, en, signo, razon('#FFFFFF', color) < LEGIBLE ? '#0B1016' : '#FFFFFF', {
        ...mudo,
        dx: 0,
        dy: 0,
        size: 14,
        align: 'center',
        halo: 'rgba(0,0,0,0)',
      }),
      texto(
        `ct${i}`,
        en,
        `q${i + 1}${corto ? '' : ` = ${c.q > 0 ? '+' : ''}${cif(Number(c.qu.toPrecision(4)), 4)} µC`}`,
        color,
        {
          ...mudo,
          dx: 12,
          dy: -13,
          size: 11,
        },
      ),
    ];
  });
};

/** A window of the chosen unit in metres. */
export const enMetros = ({ x0, x1, y0, y1 }: Ventana, f: number): Ventana => ({
  x0: x0 * f,
  x1: x1 * f,
  y0: y0 * f,
  y1: y1 * f,
});

/** A window with as much more on each side; the plane shows more than it was asked for. */
function masAncha({ x0, x1, y0, y1 }: Ventana, dx: number, dy: number): Ventana {
  const [w, h] = [x1 - x0, y1 - y0];
  return { x0: x0 - dx * w, x1: x1 + dx * w, y0: y0 - dy * h, y1: y1 + dy * h };
}

/** The length of an arrow on a field line, as a share of the window. */
const PUNTA = 0.042;
/** From how many charges on each has fewer lines, or they would fill the paper. */
const [MUCHAS, LINEAS, POCAS] = [6, 24, 16];

/** The field lines, and what is to be said of them. */
export function lineasDeCampo(
  cs: readonly CargaLab[],
  vista: Ventana,
  f: number,
  T: Tinta,
): { objetos: ObjetoPlano[]; nota: string | null } {
  const n = cs.length > MUCHAS ? POCAS : LINEAS;
  const { lineas, nota } = Electrostatica.lineas(cs, enMetros(vista, f), { n });
  const comunes = {
    grosor: 1.1,
    grupo: 'lineas',
    nombre: 'líneas de campo',
    leyenda: false,
    encuadrar: false,
    seleccionable: false,
  };
  const caminos = lineas.map(({ pts }) => pts.map(([x, y]): P2 => [x / f, y / f]));
  const puntas = caminos.flatMap((pts) => sentidoDe(pts, vista));
  return {
    objetos: [
      linea(
        'lineas',
        caminos.flatMap((pts): Pts => [...pts, null]),
        rgba(T.s, 0.7) ?? T.s,
        comunes,
      ),
      ...(puntas.length ? [linea('sentidos', puntas, T.s, { ...comunes, grosor: 1.8 })] : []),
    ],
    nota,
  };
}

/** The longest stretch of a line that is in sight. */
function aLaVista(pts: readonly P2[], v: Ventana): P2[] {
  const tiradas: P2[][] = [[]];
  for (const p of pts) {
    const dentro = p[0] > v.x0 && p[0] < v.x1 && p[1] > v.y0 && p[1] < v.y1;
    if (dentro) tiradas.at(-1)!.push(p);
    else if (tiradas.at(-1)!.length) tiradas.push([]);
  }
  return tiradas.reduce((a, b) => (b.length > a.length ? b : a));
}

/** The head of a small arrow, half way along what is seen of a line. */
function sentidoDe(pts: readonly P2[], v: Ventana): Pts {
  const vistos = aLaVista(pts, v);
  const tramos = vistos.slice(1).map((p, i) => Math.hypot(p[0] - vistos[i]![0], p[1] - vistos[i]![1]));
  const total = tramos.reduce((a, b) => a + b, 0);
  const tam = PUNTA * (v.x1 - v.x0);
  if (total < 4 * tam) return [];
  let resto = total / 2;
  const i = tramos.findIndex((t) => (resto -= t) <= 0);
  const [a, b] = [vistos[i]!, vistos[i + 1]!];
  const largo = tramos[i]!;
  const [, , , ...cabeza] = flechita(b, [(b[0] - a[0]) / largo, (b[1] - a[1]) / largo], tam);
  return cabeza;
}

const COLUMNAS = 19;
/** Faint where the field is weak: how much of the strongest third is left in each. */
const FUERZAS = [0.3, 0.55, 0.9];

function flechita([x, y]: P2, [ux, uy]: P2, largo: number): Pts {
  const en = (atras: number, lado: number): P2 => [
    x + largo * (ux * (0.5 - atras) - uy * lado),
    y + largo * (uy * (0.5 - atras) + ux * lado),
  ];
  return [en(1, 0), en(0, 0), null, en(0.32, 0.18), en(0, 0), en(0.32, -0.18), null];
}

/** Which way the field goes all over the plane. */
export function vectoresDelPlano(cs: readonly CargaLab[], vista: Ventana, f: number, T: Tinta): ObjetoPlano[] {
  const paso = (vista.x1 - vista.x0) / COLUMNAS;
  const v = masAncha(vista, 0.2, 0.2);
  const flechas: { E: number; pts: Pts }[] = [];
  for (let x = vista.x0 + paso / 2 - 4 * paso; x < v.x1; x += paso) {
    for (let y = (vista.y0 + vista.y1) / 2 - 9 * paso; y < v.y1; y += paso) {
      if (y < v.y0 || cs.some((c) => Math.hypot(c.xu - x, c.yu - y) < 0.6 * paso)) continue;
      const { E, Ex, Ey } = Electrostatica.campo(cs, x * f, y * f);
      if (E > 0) flechas.push({ E, pts: flechita([x, y], [Ex / E, Ey / E], 0.72 * paso) });
    }
  }
  flechas.sort((a, b) => a.E - b.E);
  const tercio = Math.ceil(flechas.length / FUERZAS.length);
  return FUERZAS.map((alpha, k) =>
    linea(
      `vec${k}`,
      flechas.slice(k * tercio, (k + 1) * tercio).flatMap((a) => a.pts),
      T.c,
      {
        alpha,
        grosor: 1.5,
        grupo: 'vectores',
        nombre: 'dirección del campo',
        leyenda: false,
        encuadrar: false,
        seleccionable: false,
      },
    ),
  ).filter((o) => o.tipo === 'linea' && o.pts.length > 0);
}

/** An arrow with its name at its tip. */
export const conNombre = (
  id: string,
  de: P2,
  a: P2,
  color: string,
  nombre: string,
  txt: string,
  o: { grosor?: number; alpha?: number; estilo?: string } = {},
): ObjetoPlano[] => [
  flecha(id, de, a, color, { punta: 'tri', nombre, leyenda: false, encuadrar: false, ...o }),
  texto(`${id}t`, a, txt, color, {
    colocar: 'punta',
    de,
    sub: true,
    size: 12,
    leyenda: false,
    encuadrar: false,
    seleccionable: false,
  }),
];
