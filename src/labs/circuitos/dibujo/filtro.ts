/*
 * Draws the network of a filter from its input on the left to its output on the right. Plano
 * gathers the objects and numbers them, and three layouts draw through it: a ladder built from the
 * branches in Filtros.REDES, a double T and a circuit around an amplifier. Each layout returns the
 * abscissa of its output terminal, from which esquemaFiltro sets the right edge of the view.
 */
import type { P2, TextoPlano } from '../../../kits/plano/tipos';
import { Filtros, type RamaFiltro, type ValoresFiltro } from '../../../math/circuito/filtros';
import { SimbolosCircuito as S } from '../../../math/circuito/simbolos';
import type { ObjetoPlano, Ventana } from '../../../regions/lab';
import { type ColoresCircuito, cable, conLetrasQueCaben, letrero, linea, nudo, pieza, puntos, si } from '../../comun';

type Forma = 'R' | 'L' | 'C';
interface Pieza {
  largo?: number;
  lado?: 1 | -1;
  alin?: TextoPlano['align'];
  /** In place of its value. */
  texto?: string;
}

const UNIDAD = { R: 'Ω', L: 'H', C: 'F' } as const;
const NOMBRES = { R: 'resistencia', L: 'bobina', C: 'condensador' } as const;
/** Of the lower graph, in pixels. */
const PLANO = [600, 170] as const;
/**
 * ALTO is the height of the ladder's upper rail over the return at y = 0; LARGO is the stretch
 * that a part in line takes up in all the layouts.
 */
const [ALTO, LARGO] = [4, 3.2];

/** Draws parts from the input to the output. */
class Plano {
  readonly objs: ObjetoPlano[] = [];
  /** Painted last: no wire is seen inside them. */
  readonly bornes: ObjetoPlano[] = [];
  /**
   * One counter serves parts, wires, nodes and terminals, so no two of them share a number; an id
   * therefore depends on the order of the calls.
   */
  private hechas = 0;

  constructor(
    private readonly T: ColoresCircuito,
    private readonly v: ValoresFiltro,
  ) {}

  /**
   * Without texto the label shows v[forma], or 0 when v lacks it. A part that is not the filter's
   * plain R, L or C, such as R_s or 2C, has to bring its own texto or it would be labelled with
   * the wrong value.
   */
  pon(forma: Forma, a: P2, b: P2, { largo = 1.8, lado = 1, alin = 'center', texto }: Pieza = {}): void {
    const sim =
      forma === 'C'
        ? S.condensador(a, b, { alto: 0.55, hueco: 0.28, lado })
        : S[forma === 'R' ? 'resistencia' : 'bobina'](a, b, { largo, lado });
    const id = `p${this.hechas++}`;
    const color = this.T[forma];
    this.objs.push(
      ...pieza(id, sim, this.T, color, NOMBRES[forma], forma === 'C' ? 2.8 : 2.5),
      letrero(`${id}t`, sim.rotulo, texto ?? `${forma} = ${si(this.v[forma] ?? 0, UNIDAD[forma], 3)}`, color, {
        size: 11,
        align: alin,
      }),
    );
  }

  cable(...pts: P2[]): void {
    this.objs.push(cable(`w${this.hechas++}`, pts, this.T));
  }

  nudo(p: P2): void {
    this.objs.push(nudo(`n${this.hechas++}`, p, this.T.cable));
  }

  tierra(p: P2): void {
    for (const pts of S.tierra(p).cuerpo) this.cable(...pts);
  }

  borne(p: P2, txt: string, align: 'left' | 'right'): void {
    const o = { radio: 4.2, simbolo: 'circle-open', seleccionable: false, leyenda: false };
    // The text stands outside the circuit: aligned left it begins 0.35 to the right of the
    // terminal, aligned right it ends 0.35 to the left.
    const en: P2 = [p[0] + (align === 'left' ? 0.35 : -0.35), p[1]];
    const id = `b${this.hechas++}`;
    this.bornes.push(puntos(id, [p], this.T.V, o), letrero(`${id}t`, en, txt, this.T.V, { align }));
  }
}

/** One branch at an abscissa; answers where the next one begins. */
function rama(d: Plano, [como, que]: RamaFiltro, x: number): number {
  const piezas: Forma[] = que === 'LC' ? ['L', 'C'] : [que];
  if (como === 'serie') {
    // An LC branch in series takes two stretches: from x = 1.2 the coil ends at 4.4 and the
    // capacitor at 7.6, where the next branch begins.
    return piezas.reduce((x, forma) => {
      d.pon(forma, [x, ALTO], [x + LARGO, ALTO]);
      return x + LARGO;
    }, x);
  }
  // Parts of a shunt branch share the height. For LC tramo is 4 / 2 = 2, so the coil's body
  // shrinks to min(1.8, 1.6) = 1.6; a single part keeps 1.8.
  const tramo = ALTO / piezas.length;
  d.nudo([x, ALTO]);
  d.nudo([x, 0]);
  piezas.forEach((forma, k) => {
    d.pon(forma, [x, ALTO - k * tramo], [x, ALTO - (k + 1) * tramo], {
      largo: Math.min(1.8, tramo - 0.4),
      alin: 'left',
    });
  });
  // The gap of 3.4 holds the labels to the right of the branch. Only the upper rail is extended
  // here; escalera draws the lower one in a single piece once the whole length is known.
  const sigue = x + 3.4;
  d.cable([x, ALTO], [sigue, ALTO]);
  return sigue;
}

function escalera(
  d: Plano,
  ramas: readonly RamaFiltro[],
  { Rs = 0, RL = Number.POSITIVE_INFINITY }: ValoresFiltro,
): number {
  let x = 1.2;
  d.cable([0, ALTO], [x, ALTO]);
  if (Rs > 0) {
    d.pon('R', [x, ALTO], [x + LARGO, ALTO], { texto: `R_s = ${si(Rs, 'Ω', 3)}` });
    x += LARGO;
  }
  for (const una of ramas) x = rama(d, una, x);
  // An infinite RL, which is also the default, means an open output: no load is drawn and x stays
  // where the last branch left it.
  if (Number.isFinite(RL)) {
    d.nudo([x, ALTO]);
    d.nudo([x, 0]);
    d.pon('R', [x, ALTO], [x, 0], { alin: 'left', texto: `R_L = ${si(RL, 'Ω', 3)}` });
    d.cable([x, ALTO], [x + 3.4, ALTO]);
    x += 3.4;
  }
  d.cable([x, ALTO], [x + 0.8, ALTO]);
  d.cable([0, 0], [x + 0.8, 0]);
  for (const y of [0, ALTO]) {
    d.borne([0, y], y ? 'v_ent' : '', 'right');
    d.borne([x + 0.8, y], y ? 'v_sal' : '', 'left');
  }
  return x + 0.8;
}

/** Two Ts side by side: R, R and 2C, and C, C and R/2. */
function dobleT(d: Plano, { R = 0, C = 0, Rs = 0, RL = Number.POSITIVE_INFINITY }: ValoresFiltro): number {
  const [arriba, abajo] = [5, 2];
  // Input and output lie on y = 3.5, halfway between the two Ts, which vertical wires join at both
  // ends.
  const medio = (arriba + abajo) / 2;
  let x = 0.8;
  d.borne([0, medio], 'v_ent', 'right');
  d.cable([0, medio], [x, medio]);
  if (Rs > 0) {
    d.pon('R', [x, medio], [x + LARGO, medio], { texto: `R_s = ${si(Rs, 'Ω', 3)}` });
    x += LARGO;
  }
  const [m, fin] = [x + LARGO, x + 2 * LARGO];
  d.nudo([x, medio]);
  d.cable([x, arriba], [x, abajo]);
  for (const [forma, y] of [
    ['R', arriba],
    ['C', abajo],
  ] as const) {
    d.pon(forma, [x, y], [m, y]);
    d.pon(forma, [m, y], [fin, y]);
    d.nudo([m, y]);
  }
  // Each T has the other kind of part as its leg: 2C under the two resistors, R/2 under the two
  // capacitors. The upper leg ends at 5 - 1.3 = 3.7, above the lower T at y = 2.
  d.pon('C', [m, arriba], [m, arriba - 1.3], { alin: 'left', texto: `2C = ${si(2 * C, 'F', 3)}` });
  d.tierra([m, arriba - 1.3]);
  d.pon('R', [m, abajo], [m, abajo - 1.7], { largo: 1.2, alin: 'left', texto: `R/2 = ${si(R / 2, 'Ω', 3)}` });
  d.tierra([m, abajo - 1.7]);
  d.cable([fin, arriba], [fin, abajo]);
  d.nudo([fin, medio]);
  // The output wire waits until the load is placed, because a finite RL moves sale from fin + 1 to
  // fin + 4.
  let sale = fin + 1;
  if (Number.isFinite(RL)) {
    d.nudo([sale, medio]);
    d.pon('R', [sale, medio], [sale, medio - 2.4], { alin: 'left', texto: `R_L = ${si(RL, 'Ω', 3)}` });
    d.tierra([sale, medio - 2.4]);
    sale += 3;
  }
  d.cable([fin, medio], [sale, medio]);
  d.borne([sale, medio], 'v_sal', 'left');
  return sale;
}

function sallenKey(d: Plano, T: ColoresCircuito, { K = 1 }: ValoresFiltro): number {
  const y = 2.6;
  const [n1, n2, ampli] = [0.8 + LARGO, 0.8 + 2 * LARGO, 0.8 + 2 * LARGO + 2.4];
  const { cuerpo, salida } = S.amplificador([ampli, y], { ancho: 2.2, alto: 2.4 });
  const sale = salida[0] + 1.6;
  d.borne([0, y], 'v_ent', 'right');
  d.cable([0, y], [0.8, y]);
  d.pon('R', [0.8, y], [n1, y]);
  d.pon('R', [n1, y], [n2, y]);
  // The wire stops half the amplifier's width of 2.2 before its centre, so 1.1 has to change
  // together with ancho.
  d.cable([n2, y], [ampli - 1.1, y]);
  d.nudo([n1, y]);
  d.nudo([n2, y]);
  d.pon('C', [n2, y], [n2, y - 2], { alin: 'right', lado: -1 });
  d.tierra([n2, y - 2]);
  // Feedback path: from n1 up to y = 4.7, through the second capacitor over the amplifier, and
  // down to the output wire 0.7 past the amplifier.
  d.cable([n1, y], [n1, y + 2.1]);
  d.pon('C', [n1, y + 2.1], [salida[0] + 0.7, y + 2.1]);
  d.cable([salida[0] + 0.7, y + 2.1], [salida[0] + 0.7, y]);
  d.nudo([salida[0] + 0.7, y]);
  d.cable(salida, [sale, y]);
  d.objs.push(
    ...cuerpo.map((pts, k) => linea(`oa${k}`, pts, T.tinta, { grosor: 2.4, nombre: 'amplificador', leyenda: false })),
    letrero('oaK', [ampli - 0.35, y], `×${si(K, '', 3).trim()}`, T.tinta),
  );
  d.borne([sale, y], 'v_sal', 'left');
  return sale;
}

/** The network of a filter, with its source and its load where they count. */
export function esquemaFiltro(
  id: string,
  v: ValoresFiltro,
  T: ColoresCircuito,
): { objs: ObjetoPlano[]; vista: Ventana } {
  const d = new Plano(T, v);
  const ramas = Filtros.REDES[id]?.ramas;
  // Branches in the table decide first, whatever the id; of the ids without them, twinT gets its
  // own layout and any other goes to sallenKey.
  const x1 = ramas ? escalera(d, ramas, v) : id === 'twinT' ? dobleT(d, v) : sallenKey(d, T, v);
  const alto = id === 'twinT' ? 6.2 : id === 'sallen' ? 6 : ALTO + 1.4;
  // The 2.2 on either side is for the terminal names, which are written outward from x = 0 and
  // from x1.
  const vista = { x0: -2.2, x1: x1 + 2.2, y0: id === 'twinT' ? -0.7 : -0.5, y1: alto };
  return { objs: conLetrasQueCaben([...d.objs, ...d.bornes], vista, PLANO), vista };
}
