/*
 * Solves the stationary Schrödinger equation for the well chosen in the fields and turns the
 * levels into chips, a table, steps and a drawing. resuelve checks the fields, gets the well from
 * casoDe and collects the levels; the rest reads its result, in which waves and grid share one
 * index. Numbers are shown with no more digits than their estimated errors support. Levels are
 * counted from 0 in the code and from 1 on the screen.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { GaussJordan } from '../../../math/algebra/gauss-jordan';
import { FuncionesEspeciales, type Nivel } from '../../../math/calculo/funciones-especiales';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { area, type Colores, coteja, funcionTex, linea, PLANO, rgba, texto } from '../../comun';
import type { EspecialesLab } from '..';
import { type Caso, casoDe, MALLA, UNIDADES, type Unidades } from './pozos';

const { cif, cifTex } = LabRegion;
const { sub } = GaussJordan;

/**
 * Bounds the field sn, and also stands in for the number of bound states in the warning when the
 * well does not state one.
 */
const NIVELES_MAX = 12;

/** As many digits of v as an uncertainty d leaves sure. */
export function cifrasFiables(v: number, d: number): number {
  // Zero has no order of magnitude, and an error that is zero, negative or not finite says nothing
  // about the digits, so these cases get the full nine.
  if (!(d > 0 && Number.isFinite(d)) || !v) return 9;
  const orden = (x: number): number => Math.floor(Math.log10(Math.abs(x)));
  // For v = 12.3456 and d = 0.0002 the orders are 1 and −4, which leaves 5 digits: 12.346. An
  // error as large as the value still leaves one digit.
  return Math.min(9, Math.max(1, orden(v) - orden(d)));
}

/**
 * niveles is never empty and runs without gaps from the ground state, so an index is also the
 * number of nodes, and elegido is a valid index.
 */
interface Resuelto {
  caso: Caso;
  u: Unidades;
  xs: number[];
  niveles: Nivel[];
  /** The one that is shown, from 0. */
  elegido: number;
  /** The one that was asked for is not among them. */
  faltaPedido: boolean;
}

function resuelve(lab: EspecialesLab): Resuelto {
  const u = UNIDADES[lab.val('su')] ?? UNIDADES.naturales;
  const cuantos = lab.entero('sn');
  if (cuantos < 1 || cuantos > NIVELES_MAX) throw new Error(`Entre 1 y ${NIVELES_MAX} niveles.`);
  // casoDe needs the number of levels too, because higher ones reach further out and some wells
  // widen their window for them. Both calls must get the same c, or the formula and the numerical
  // levels would describe different particles.
  const caso = casoDe(lab, u.c, cuantos);
  const s = FuncionesEspeciales.schrodinger({ ...caso.pozo, N: MALLA, c: u.c });
  const niveles: Nivel[] = [];
  // Stopping at the first level that reaches the top of the well relies on the energies rising
  // with n. Wells without a tope give as many levels as were asked for.
  for (let n = 0; n < cuantos; n++) {
    const nivel = s.nivel(n);
    if (caso.tope !== undefined && nivel.E >= caso.tope) break;
    niveles.push(nivel);
  }
  const [primero, ultimo] = [niveles[0], niveles.at(-1)];
  // The gap between first and last is measured against the size of the energies. With V near 1e12
  // and levels spread over 10, the threshold is 1000 and this throws. The negated comparison also
  // catches NaN; a single level is let through.
  if (primero && ultimo && primero !== ultimo && !(ultimo.E - primero.E > 1e-9 * Math.abs(ultimo.E))) {
    throw new Error('V(x) es tan grande que los niveles no se distinguen: réstale una constante.');
  }
  // Reached when even the ground state is not below tope. Everything after this indexes niveles
  // without checking.
  if (!niveles.length)
    throw new Error(
      'El pozo retiene un solo estado, y tan débilmente que su onda no cabe en el dibujo: hazlo más hondo o más ancho.',
    );
  // A request beyond the last level is not an error: asking for 6 where there are 4 selects index
  // 3 and sets faltaPedido, which becomes the warning.
  const pedido = lab.entero('sq');
  if (pedido < 1) throw new Error(`«${lab.rotDe('sq')}» empieza en 1.`);
  return {
    caso,
    u,
    xs: s.xs,
    niveles,
    elegido: Math.min(pedido, niveles.length) - 1,
    faltaPedido: pedido > niveles.length,
  };
}

const energia = ({ E, error }: Nivel): string => cifTex(E, cifrasFiables(E, error));
/**
 * The units carry a leading space for plain text; here it is trimmed, since TeX gets its own thin
 * space. Natural units are empty strings and add nothing.
 */
const conUnidad = (tex: string, unidad: string): string => (unidad ? `${tex}\\,\\mathrm{${unidad.trim()}}` : tex);

function chips({ caso, u, xs, niveles, elegido }: Resuelto): ChipLab[] {
  const nivel = niveles[elegido]!;
  const { psi } = nivel;
  const h = xs[1]! - xs[0]!;
  // A sum over an even grid of step h. Nothing is divided by the norm, so it counts on Σψ²·h being
  // 1.
  const media = psi.reduce((s, y, i) => s + y * y * xs[i]!, 0) * h;
  // Also the yardstick for a mean that is zero but for rounding: with a spread of 0.7, a mean
  // under 7e-7 is shown as 0.
  const ancho = Math.sqrt(Math.max(0, psi.reduce((s, y, i) => s + y * y * (xs[i]! - media) ** 2, 0) * h));
  const n = elegido + 1;
  const lista: ChipLab[] = [
    {
      rot: `energía E${sub(n)}`,
      tex: conUnidad(energia(nivel), u.E),
      clase: 'ok',
      title: `con un error menor que ${cif(nivel.error, 2)}${u.E}`,
    },
    { rot: 'nodos de ψ', txt: elegido },
    { rot: 'posición media', tex: conUnidad(cifTex(Math.abs(media) < 1e-6 * ancho ? 0 : media, 4), u.x) },
    { rot: 'dispersión Δx', tex: conUnidad(cifTex(ancho, 4), u.x) },
  ];
  // The difference is relative to the formula's value, with a tolerance of twice the estimated
  // error but at least 1e-6: E = 10 with an error of 1e-4 allows 2e-5.
  if (caso.exacta) {
    const E = caso.exacta.E(elegido);
    const dif = nivel.E - E;
    lista.push(
      coteja(
        'con la fórmula',
        conUnidad(cifTex(E, 8), u.E),
        dif / E,
        0,
        Math.max(1e-6, (2 * nivel.error) / Math.abs(E)),
        {
          titulo: `${cif(nivel.E, 9)} por cálculo numérico, ${cif(E, 9)} por la fórmula`,
        },
      ),
    );
  }
  if (caso.ligados)
    lista.push({
      rot: 'estados ligados',
      txt: caso.ligados,
      title: 'todos los que hay por debajo del borde del pozo',
    });
  return lista;
}

function pasosDe({ caso, niveles, elegido }: Resuelto): PasoLab[] {
  return [
    {
      tex: "-\\frac{\\hbar^2}{2m}\\,\\psi''(x) + V(x)\\,\\psi(x) = E\\,\\psi(x)",
      nota: 'La ecuación de Schrödinger independiente del tiempo. ψ² dice dónde es probable encontrar la partícula.',
    },
    { tex: caso.tex, nota: 'El pozo.' },
    {
      txt: 'Se prueba una energía y se integra ψ desde un lado hasta el otro (método del disparo). Por cada nivel que queda por debajo de esa energía, ψ cruza el cero una vez: contando los cruces se encierra cada nivel hasta la última cifra.',
    },
    ...(caso.exacta
      ? [{ tex: caso.exacta.tex, nota: caso.exacta.nota ?? 'Este pozo tiene fórmula: sirve para comprobar la cuenta.' }]
      : []),
    {
      tex: `E_{${elegido + 1}} = ${energia(niveles[elegido]!)}`,
      nota: `Su función de onda tiene ${elegido} nodo${elegido === 1 ? '' : 's'}: uno menos que el número del nivel. Cuantos más nodos, más alto el nivel.`,
    },
  ];
}

/** The part of the well that any of the waves reaches. */
function dondeHayOnda(xs: readonly number[], niveles: readonly Nivel[]): [a: number, b: number] {
  // Each wave is measured against its own peak, so one with a low amplitude counts as much as the
  // others. All levels take part, which keeps the window still when another one is chosen.
  const topes = niveles.map(({ psi }) => 0.02 * psi.reduce((m, y) => Math.max(m, Math.abs(y)), 0));
  const llega = xs.map((_, i) => niveles.some(({ psi }, k) => Math.abs(psi[i]!) > topes[k]!));
  return [xs[llega.indexOf(true)]!, xs[llega.lastIndexOf(true)]!];
}

function dibuja({ caso, u, xs, niveles, elegido }: Resuelto, cuadrado: boolean, T: Colores): Partial<ResultadoLab> {
  const Es = niveles.map((n) => n.E);
  const Vs = xs.map((x) => caso.pozo.V(x));
  // A typed potential may give NaN or infinity at some points, and a single one would spoil the
  // minimum.
  const fondo = Math.min(...Vs.filter(Number.isFinite));
  const alto = (Es.at(-1)! - fondo) * 1.18 || 1;
  // The smallest distance between neighbours, so that waves drawn at their levels stay apart. A
  // box with L = 2 in natural units has levels 1.23, 4.93, 11.10 and 19.74: alto is 23.29, hueco
  // is 3.70 and techo becomes 19.74 + 1.3·3.70 = 24.55.
  const hueco = Math.min(alto / (niveles.length + 1), ...Es.slice(1).map((E, i) => E - Es[i]!));
  const techo = fondo + Math.max(alto, Es.at(-1)! - fondo + 1.3 * hueco);
  const [a, b] = caso.paredes ? [xs[0]!, xs.at(-1)!] : dondeHayOnda(xs, niveles);
  const w = b - a;
  const tintas = [T.a, T.c, T.b, T.d];
  // of levels side by side one is named: the chosen one where it is among them
  const conNombre: number[] = [];
  // The chosen level goes first and so always gets its name; the rest are named only if 5 % of the
  // height away from those already named. Meeting the chosen one again adds nothing, as its
  // distance to itself is 0.
  for (const k of [elegido, ...niveles.keys()]) {
    if (conNombre.every((o) => Math.abs(Es[o]! - Es[k]!) >= 0.05 * alto)) conNombre.push(k);
  }
  const onda = (k: number): P2[] => {
    const { psi, E } = niveles[k]!;
    const ys = cuadrado ? psi.map((y) => y * y) : psi;
    const talla = ys.reduce((m, y) => Math.max(m, Math.abs(y)), 0);
    // The peak of the chosen wave takes 0.85 of the gap, the others 0.55. The floor of alto / 14
    // keeps waves visible where two levels almost coincide, as in a deep double well.
    const escala = ((k === elegido ? 0.85 : 0.55) * Math.max(hueco, alto / 14)) / talla;
    // Every third point is enough for the curve; x === b adds the right end, and the exact
    // comparison holds because b is itself a value of xs.
    return xs.flatMap((x, i): P2[] => (x >= a && x <= b && (i % 3 === 0 || x === b) ? [[x, E + escala * ys[i]!]] : []));
  };
  const objetos = niveles.flatMap((nivel, k): ObjetoPlano[] => {
    const color = tintas[k % tintas.length]!;
    const suya = k === elegido;
    const pts = onda(k);
    const raya: P2[] = [
      [a, nivel.E],
      [b, nivel.E],
    ];
    return [
      linea(`e${k}`, raya, color, {
        grosor: 1,
        estilo: 'dash',
        leyenda: false,
        nombre: `E${sub(k + 1)}`,
        encuadrar: false,
      }),
      ...(suya
        ? [
            area('s', [[a, nivel.E], ...pts, [b, nivel.E]], color, {
              fill: rgba(color, 0.18),
              borde: false,
              leyenda: false,
            }),
          ]
        : []),
      linea(`w${k}`, pts, color, {
        grosor: suya ? 2.8 : 1.3,
        alpha: suya ? 1 : 0.75,
        leyenda: false,
        nombre: `${cuadrado ? 'ψ²' : 'ψ'} del nivel ${k + 1}`,
      }),
      ...(conNombre.includes(k)
        ? [
            texto(
              `t${k}`,
              [b, nivel.E],
              `E${sub(k + 1)} = ${cif(nivel.E, Math.min(5, cifrasFiables(nivel.E, nivel.error)))}${u.E}`,
              color,
              {
                align: 'left',
                dx: 8,
                dy: 0,
              },
            ),
          ]
        : []),
    ];
  });
  // Inside a box V is 0 at every grid point, so the walls have to be drawn by hand. They rise past
  // techo, the upper edge of the view, and seem to go on.
  const paredes: P2[] = [
    [a, techo + alto],
    [a, 0],
    [b, 0],
    [b, techo + alto],
  ];
  // Points without a finite value become null instead of a coordinate. Steep potentials are cut
  // well above the view, which keeps huge numbers out of the drawing.
  const V = caso.paredes
    ? paredes
    : xs.flatMap((x, i): (P2 | null)[] => [Number.isFinite(Vs[i]) ? [x, Math.min(Vs[i]!, techo + 5 * alto)] : null]);
  return {
    objetos: [linea('V', V, T.tinta, { grosor: 2, nombre: 'V(x)', encuadrar: false, leyenda: false }), ...objetos],
    vista: { x0: a - 0.04 * w, x1: b + 0.22 * w, y0: fondo - 0.06 * alto, y1: techo },
    opcionesPlano: { ...PLANO, xlab: u.x ? 'x (nm)' : 'x', ylab: u.E ? 'E (eV)' : 'E' },
  };
}

/** The distance of two levels, in the digits that their errors leave sure. Those of a deep double well come in pairs. */
function salto(a: Nivel, b: Nivel): string {
  const d = b.E - a.E;
  // Subtracting two nearly equal doubles leaves hardly any true digits, so a gap this small is not
  // given as a number.
  if (d <= 1e-12 * Math.abs(b.E)) return '≈ 0';
  // The errors of both levels add up: a gap of 0.002 with 1e-5 on each side keeps 2 digits.
  return cif(d, Math.min(5, cifrasFiables(d, a.error + b.error)));
}

/** The levels and wave functions of a particle in a well. */
export function schrodinger(lab: EspecialesLab, T: Colores): ResultadoLab {
  const r = resuelve(lab);
  // casoDe leaves a bare V(x) for a typed well; the formula has to be put in before pasosDe reads
  // caso.tex.
  if (lab.val('sp') === 'otro') r.caso.tex = `V(x) = ${funcionTex(lab.val('sf'))}`;
  const { niveles, u, caso } = r;
  return {
    resultados: chips(r),
    tabla: {
      cab: ['nivel', `energía${u.E && ' (eV)'}`, 'salto al siguiente', ...(caso.exacta ? ['por la fórmula'] : [])],
      filas: niveles.map((n, k) => [
        k + 1,
        cif(n.E, cifrasFiables(n.E, n.error)),
        k + 1 < niveles.length ? salto(n, niveles[k + 1]!) : '',
        ...(caso.exacta ? [cif(caso.exacta.E(k), 9)] : []),
      ]),
    },
    pasos: pasosDe(r),
    ...(r.faltaPedido && {
      aviso: `Aquí hay ${niveles.length} ${niveles.length === 1 ? 'nivel' : 'niveles'}: se muestra el último.${niveles.length < (caso.ligados ?? NIVELES_MAX) ? ' Sube «niveles» para ver más.' : ''}`,
    }),
    ...dibuja(r, lab.val('sw') === 'cuadrado', T),
    nota: u.E
      ? 'Cada onda está dibujada a la altura de su energía; su tamaño es solo para verla.'
      : 'En unidades naturales (ħ = m = 1). Cada onda está dibujada a la altura de su energía; su tamaño es solo para verla.',
  };
}
