/*
 * Draws the schematic of an op-amp circuit as plane objects, together with the window that holds
 * it. The amplifier, its output and the rails are common to the circuits; one of four functions
 * then adds the wiring around them, and the inverting family shares a further one for the
 * feedback. They write to the same Esquema, which builds each id from a prefix for the kind and
 * the key it is given, so a key may be used once per kind in a drawing. The window is measured
 * last, from what was drawn.
 */
import type { P2 } from '../../kits/plano/tipos';
import type { Amplificador, ClaveOpAmp, PiezasOpAmp } from '../../math/circuito/opamp';
import { SimbolosCircuito as S } from '../../math/circuito/simbolos';
import { LabRegion, type ObjetoPlano, type Ventana } from '../../regions/lab';
import { cable, coloresCircuito, letrero, linea, nudo, pieza, puntos, si } from '../comun';

/**
 * Read at each call instead of kept, so a change of theme can reach the drawing.
 */
export const colores = () => ({ ...coloresCircuito(), o: LabRegion.tok('--result', '#1b4290') });
export type Colores = ReturnType<typeof colores>;

/**
 * These letters are also the keys of `simbolo` and of the colours, which is how a part finds its
 * shape and its colour.
 */
type Forma = 'R' | 'C' | 'V';
interface Rotulo {
  lado?: 1 | -1;
  align?: 'right';
}

/** Where the amplifier stands, and its inputs: both on the left, one above the other. */
const CENTRO: P2 = [6.4, 3];
/**
 * Upper and lower input as places only; which of them is the + depends on `masArriba` in
 * `esquema`.
 */
const [ARRIBA, ABAJO]: [P2, P2] = [
  [5.2, 3.65],
  [5.2, 2.35],
];
/** Where the input meets what comes back from the output. */
const N: P2 = [4.4, 3.65];
/**
 * The x at which the feedback leaves the output wire; the return paths end here at a height of 3.
 */
const SALIDA = 8.6;
const AIRE = 0.9;
/** From a capacitor up to the resistor across it: the capacitor's name stands between them. */
const SOBRE_C = 1.6;

const simbolo = {
  R: (a: P2, b: P2, lado: 1 | -1) => S.resistencia(a, b, { largo: 1.6, lado }),
  C: (a: P2, b: P2, lado: 1 | -1) => S.condensador(a, b, { alto: 0.5, hueco: 0.26, lado }),
  V: (a: P2, b: P2, lado: 1 | -1) => S.pila(a, b, { alto: 0.5, lado }),
};

class Esquema {
  readonly objs: ObjetoPlano[] = [];
  /** Painted last: no wire is seen inside them. */
  readonly bornes: ObjetoPlano[] = [];

  constructor(
    private readonly T: Colores,
    private readonly p: PiezasOpAmp,
  ) {}

  cable(k: string, a: P2, b: P2): void {
    this.objs.push(cable(`w${k}`, [a, b], this.T));
  }

  nudo(k: string, en: P2): void {
    this.objs.push(nudo(`n${k}`, en, this.T.cable));
  }

  /**
   * The key 'o' marks the output: its own colour, and its name to the right. The inputs have
   * theirs to the left.
   */
  borne(k: string, en: P2, txt: string): void {
    const sale = k === 'o';
    const color = sale ? this.T.o : this.T.V;
    this.bornes.push(
      puntos(`b${k}`, [en], color, {
        ...{ radio: 4.2, simbolo: 'circle-open', seleccionable: false, leyenda: false, encuadrar: false },
      }),
      letrero(`tb${k}`, [en[0] + (sale ? 0.35 : -0.35), en[1]], txt, color, { align: sale ? 'left' : 'right' }),
    );
  }

  /**
   * A ground is made of several strokes, so each gets a number after the key.
   */
  tierra(k: string, en: P2): void {
    this.objs.push(...S.tierra(en).cuerpo.map((pts, i) => cable(`g${k}${i}`, pts, this.T)));
  }

  pieza(k: string, forma: Forma, a: P2, b: P2, rotulo: string, { lado = 1, align }: Rotulo = {}): void {
    const sim = simbolo[forma](a, b, lado);
    const color = this.T[forma];
    // `align` is passed on only when given, so that otherwise the label keeps its own default.
    this.objs.push(
      ...pieza(`p${k}`, sim, this.T, color, rotulo, forma === 'C' ? 2.8 : 2.4),
      letrero(`tp${k}`, sim.rotulo, rotulo, color, { size: 11, ...(align && { align }) }),
    );
  }

  /** A part with the name and the value of one of the circuit's. */
  valor(k: string, cual: keyof PiezasOpAmp, nombre: string, a: P2, b: P2, o?: Rotulo): void {
    // Only the key C means a capacitor, in farads; the other keys are drawn as resistors, in ohms.
    // The value must be there for the circuit that asks for it.
    const forma = cual === 'C' ? 'C' : 'R';
    this.pieza(k, forma, a, b, `${nombre} = ${si(this.p[cual]!, forma === 'C' ? 'F' : 'Ω', 3)}`, o);
  }

  texto(k: string, en: P2, txt: string, color: string, o: Parameters<typeof letrero>[4] = {}): void {
    // `encuadrar` comes after the options, so no caller can turn it back on.
    this.objs.push({ ...letrero(`t${k}`, en, txt, color, { size: 11, ...o }), encuadrar: false });
  }
}

/** The input that is compared with a reference; without one it is at 0. */
function referencia(e: Esquema, pie: P2, cabeza: P2, rotulo: string): void {
  // The foot goes to ground and the head to the circuit. This uses the ground key '1', so a
  // circuit that calls it must not draw another ground with that key.
  e.pieza('vr', 'V', pie, cabeza, rotulo, { align: 'right' });
  e.tierra('1', pie);
}

/**
 * The signal enters the upper input, the +, and the output comes back to the lower one from below.
 */
function directos(id: 'seguidor' | 'noinversor', e: Esquema): void {
  const bajo: P2 = [4.4, 1.2];
  e.borne('e', [0.6, 3.65], 'v_ent');
  e.cable('e', [0.6, 3.65], ARRIBA);
  e.cable('m1', ABAJO, [4.4, 2.35]);
  e.cable('m2', [4.4, 2.35], bajo);
  e.cable('f2', [SALIDA, 1.2], [SALIDA, 3]);
  // The follower has a bare wire where the other circuit has R₂, and no R₁ to ground.
  if (id === 'seguidor') {
    e.cable('f1', bajo, [SALIDA, 1.2]);
    return;
  }
  e.nudo('m', bajo);
  e.valor('R2', 'R2', 'R₂', bajo, [SALIDA, 1.2], { lado: -1 });
  e.valor('R1', 'R1', 'R₁', bajo, [4.4, -0.6], { lado: -1, align: 'right' });
  e.tierra('1', [4.4, -0.6]);
}

function comparador(e: Esquema, Vref: number, T: Colores): void {
  const m: P2 = [4.4, 2.35];
  e.borne('e', [0.6, 3.65], 'v_ent');
  e.cable('e', [0.6, 3.65], ARRIBA);
  e.cable('m1', ABAJO, m);
  // With a reference of 0 the input is simply grounded and a text says so, in place of a battery
  // of 0 V.
  if (Vref) {
    referencia(e, [4.4, 0.4], m, `V_ref = ${si(Vref, 'V', 3)}`);
  } else {
    e.tierra('1', m);
    e.texto('vr', [3.4, 1.7], 'V_ref = 0', T.V);
  }
}

/**
 * The output returns to the lower input, which here is the +: the same divider as in `directos`,
 * but with the signs of the amplifier swapped.
 */
function schmitt(e: Esquema, Vref: number, T: Colores): void {
  const bajo: P2 = [4.4, 1.2];
  e.borne('e', [0.6, 3.65], 'v_ent');
  e.cable('e', [0.6, 3.65], ARRIBA);
  e.cable('m1', ABAJO, [4.4, 2.35]);
  e.cable('m2', [4.4, 2.35], bajo);
  e.nudo('m', bajo);
  e.valor('R2', 'R2', 'R₂', bajo, [SALIDA, 1.2], { lado: -1 });
  e.cable('f2', [SALIDA, 1.2], [SALIDA, 3]);
  // With a reference, R₁ ends higher, at -0.3, to leave room for the battery down to -1.6.
  const fin: P2 = [4.4, Vref ? -0.3 : -0.6];
  e.valor('R1', 'R1', 'R₁', bajo, fin, { lado: -1, align: 'right' });
  if (Vref) referencia(e, [4.4, -1.6], fin, 'V_ref');
  else e.tierra('1', fin);
  e.texto('rp', [3.6, 1.55], 'v₊', T.suave, { size: 10 });
}

type Inversor = 'inversor' | 'sumador' | 'restador' | 'integrador' | 'derivador';

/** What comes back from the output to the inverting input. */
function realimenta(id: Inversor, e: Esquema, Rf: number): void {
  // The adder's second input runs at 4.6, so its feedback is raised to 5.6 to clear it.
  const yf = id === 'sumador' ? 5.6 : 5.2;
  const [a, b]: [P2, P2] = [
    [4.4, yf],
    [SALIDA, yf],
  ];
  e.cable('f0', N, a);
  e.cable('f3', b, [SALIDA, 3]);
  if (id !== 'integrador') {
    if (id === 'sumador') e.valor('R2', 'Rf', 'R_f', a, b);
    else if (id === 'derivador') e.valor('R2', 'R', 'R', a, b);
    else e.valor('R2', 'R2', 'R₂', a, b);
    return;
  }
  e.valor('C', 'C', 'C', a, b);
  // Without R_f its value is infinite and the capacitor stands alone; otherwise the resistor goes
  // 1.6 above it, at 6.8, joined by a wire at each end.
  if (!Number.isFinite(Rf)) return;
  const [c, d]: [P2, P2] = [
    [4.4, yf + SOBRE_C],
    [SALIDA, yf + SOBRE_C],
  ];
  e.cable('f4', a, c);
  e.valor('Rf', 'Rf', 'R_f', c, d);
  e.cable('f5', d, b);
}

function inversores(id: Inversor, e: Esquema, Rf: number): void {
  e.cable('n1', N, ARRIBA);
  e.nudo('N', N);
  if (id === 'derivador') {
    e.borne('e', [0.4, 3.65], 'v_ent');
    // R_s and C share the way from the input to N, each with half of it.
    e.valor('Rs', 'Rs', 'R_s', [0.4, 3.65], [2.2, 3.65]);
    e.valor('Cs', 'C', 'C', [2.2, 3.65], N);
  } else {
    const dos = id === 'sumador' || id === 'restador';
    e.borne('e', [0.6, 3.65], dos ? 'v₁' : 'v_ent');
    if (id === 'integrador') e.valor('R1', 'R', 'R', [0.6, 3.65], N);
    // above it, in the adder, stands another resistor
    else e.valor('R1', 'R1', 'R₁', [0.6, 3.65], N, { lado: id === 'sumador' ? -1 : 1 });
  }
  realimenta(id, e, Rf);
  if (id === 'sumador') {
    e.borne('e2', [0.6, 4.6], 'v₂');
    // It ends on the wire that climbs from N to the feedback, at x = 4.4, where a node marks the
    // joint. The key is R2b because the feedback resistor already has R2.
    e.valor('R2b', 'R2', 'R₂', [0.6, 4.6], [4.4, 4.6]);
    e.nudo('N2', [4.4, 4.6]);
  }
  const m: P2 = [4.4, 2.35];
  e.cable('m1', m, ABAJO);
  // Except in the subtractor, the lower input has nothing to do but sit at ground.
  if (id !== 'restador') {
    e.tierra('2', m);
    return;
  }
  e.borne('e2', [0.6, 2.35], 'v₂');
  // The second pair bears the names R₁ and R₂ without values, since they equal the pair above.
  e.pieza('R1b', 'R', [0.6, 2.35], m, 'R₁', { lado: -1 });
  e.nudo('M', m);
  e.pieza('R2c', 'R', m, [4.4, 0.4], 'R₂', { lado: -1, align: 'right' });
  e.tierra('2', [4.4, 0.4]);
}

/** The heights of everything that is drawn. */
function alturas(objs: readonly ObjetoPlano[]): number[] {
  // Lines may have nulls as gaps, which are skipped. Objects of other kinds have no say in the
  // height.
  return objs.flatMap((o) => {
    if (o.tipo === 'texto') return [o.y];
    return o.tipo === 'linea' || o.tipo === 'puntos' ? o.pts.flatMap((q) => (q ? [q[1]] : [])) : [];
  });
}

/** The schematic of one of the circuits, with its values. */
export function esquema(
  id: ClaveOpAmp,
  p: PiezasOpAmp,
  { Vsat, Vref = 0 }: Pick<Amplificador, 'Vsat' | 'Vref'>,
  T: Colores,
): { objs: ObjetoPlano[]; vista: Ventana } {
  const e = new Esquema(T, p);
  // The + goes on top where the signal enters it directly. The functions below are drawn for this
  // order of the inputs, so both must agree.
  const masArriba = id === 'seguidor' || id === 'noinversor' || id === 'comparador';
  const { cuerpo, signos, salida } = S.amplificador(CENTRO, { masArriba });
  const trazo = { leyenda: false } as const;
  e.objs.push(
    ...cuerpo.map((pts, i) =>
      linea(`oa${i}`, pts, T.tinta, { ...trazo, grosor: 2.4, nombre: 'amplificador operacional' }),
    ),
    ...signos.map((pts, i) => linea(`os${i}`, pts, T.tinta, { ...trazo, grosor: 1.8, seleccionable: false })),
  );
  e.cable('o1', salida, [9.8, 3]);
  e.nudo('o', [SALIDA, 3]);
  e.borne('o', [9.8, 3], 'v_o');
  e.texto('vs', [7.25, 4.05], `±${si(Vsat, 'V', 3)}`, T.suave, { size: 10, align: 'left' });
  if (id === 'seguidor' || id === 'noinversor') directos(id, e);
  else if (id === 'comparador') comparador(e, Vref, T);
  else if (id === 'schmitt') schmitt(e, Vref, T);
  else inversores(id, e, p.Rf ?? Number.POSITIVE_INFINITY);
  // The open circles go after the wires, so that they cover the wire ends.
  const objs = [...e.objs, ...e.bornes];
  const ys = alturas(objs);
  // The width is fixed, since the circuits share their x positions; the height follows the
  // drawing, so a second resistor above or a battery below widens it.
  return { objs, vista: { x0: -1.6, x1: 11.6, y0: Math.min(...ys) - AIRE, y1: Math.max(...ys) + AIRE } };
}
