/*
 * Turns solved voltages and currents into plot blocks, as phasor arrows in the complex plane or as
 * curves over two periods. Both exported functions first gather their values through `fasores`,
 * which reads the names in `obra.escritas`, so the results have to be written before anything is
 * drawn. The traces refer to quantities by their sheet names, while the solved numbers serve to
 * choose the window, the unit and the zero case. A part with no written voltage or current is left
 * out, and an empty list gives no plot.
 */
import type { Bloque, FilasDeBloques, TrazoGrafica } from '../../../core/ajenos';
import { type Complejo, modulo, opuesto } from '../../../core/numerico/complejo';
import type { Pieza } from '../comun/tipos';
import { type Nombre, plano } from '../hoja/nombre';
import { conPrefijo, escalaDe } from '../tarjeta-pieza/numeros';
import { corrientesIguales } from './serie';
import { subResultado } from './tensiones';
import type { Obra } from './tipos';

/** A value to draw: in SI units, and the name that gives it on the sheet. */
interface Fasor {
  /**
   * Already turned to the sense of the written name, so that number and name agree in sign.
   */
  num: Complejo;
  hoja: string;
  /** Of what belongs to it: R1. */
  sub: string;
}

/**
 * Spread last into the options of both plots, so a key repeated here would win over theirs.
 */
const ASPECTO = { subindices: true, rotulosColocados: true, rotulos: true, menor: false } as const;

/** Arrows from the origin. They follow the sheet: the trace holds names. */
function argand(lista: readonly Fasor[], titulo: string, clase: string): Bloque {
  // Margins are fractions of the longest arrow. When every value is 0, the 1 keeps the window from
  // shrinking to a point.
  const m = Math.max(...lista.map(({ num }) => modulo(num))) || 1;
  // 0 takes part in both extremes, so the origin, where the arrows start, stays in view even if
  // all the values lie to one side.
  const extremos = (parte: 're' | 'im'): [number, number] => {
    const xs = lista.map(({ num }) => num[parte]);
    return [Math.min(0, ...xs), Math.max(0, ...xs)];
  };
  const [[x0, x1], [y0, y1]] = [extremos('re'), extremos('im')];
  // a curve of its own for each: their arrows take colours in turn
  const traces = lista.map(
    (f): Partial<TrazoGrafica> => ({ tipo: 'argand', datos: f.hoja, variable: 'x', label: `${titulo}: ${f.sub}` }),
  );
  return {
    tipo: 'plot',
    datos: {
      w: 330,
      h: 300,
      traces,
      // the tips' labels stand on the right
      view: { x0: x0 - 0.25 * m, x1: x1 + 1.1 * m, y0: y0 - 0.25 * m, y1: y1 + 0.35 * m, auto: false, iguales: true },
      opts: {
        titulo: '',
        rejilla: true,
        ejes: true,
        leyenda: false,
        xlab: `Re (${clase})`,
        ylab: `${titulo}: Im (${clase})`,
        yConUnidad: true,
        ...ASPECTO,
      },
    },
  };
}

/** Two periods, in the unit in which they are counted best. */
function tiempo(w: number | null): { hasta: number; unidad: string } {
  // Direct current has no period; 0 is caught here too, before it can divide.
  if (!w) return { hasta: 10, unidad: 'ms' };
  // Two periods are 2·2π/w: with w = 100π rad/s that is 0.04 s, or 40 on an axis in ms.
  const { numero, prefijo } = conPrefijo((4 * Math.PI) / w);
  return { hasta: Number(numero.toPrecision(3)), unidad: `${prefijo}s` };
}

function curvas(lista: readonly Fasor[], letra: 'v' | 'i', obra: Obra): Bloque {
  const { ca, opc, N } = obra;
  const eficaz = ca && opc.convenio === 'eficaz';
  // An effective value is √2 times smaller than the peak that the curve reaches: 10 V effective
  // needs room for 14.1 V.
  const amplitud = Math.max(...lista.map(({ num }) => modulo(num))) * (eficaz ? Math.SQRT2 : 1);
  const unidad = conPrefijo(amplitud).prefijo + (letra === 'v' ? 'V' : 'A');
  // The peak counted in the chosen unit, with a fifth to spare: 10 V drawn in V gives ±12. All
  // zeros would give an empty range, hence the 1.
  const limite = (amplitud / escalaDe(conPrefijo(amplitud).prefijo)) * 1.2 || 1;
  const { hasta, unidad: xunit } = tiempo(ca ? opc.w : null);
  const expr = ({ num, hoja }: Fasor): string => {
    // A zero phasor has no angle, so `arg` is kept out of the expression.
    if (modulo(num) === 0) return '0';
    // Dividing by one unit leaves a plain number on the same scale as `limite`.
    if (!ca) return `${hoja}/(1 ${unidad})`;
    const onda = `abs(${hoja})*cos(${plano(N.omega!)}*t+arg(${hoja}))/(1 ${unidad})`;
    return eficaz ? `sqrt(2)*${onda}` : onda;
  };
  const traces = lista.map(
    (f): Partial<TrazoGrafica> => ({ tipo: 'fx', expr: expr(f), variable: 't', xunit, label: `${letra}_${f.sub}` }),
  );
  return {
    tipo: 'plot',
    datos: {
      w: 560,
      h: 260,
      traces,
      view: { x0: 0, x1: hasta, y0: -limite, y1: limite, auto: true },
      opts: {
        titulo: letra === 'v' ? 'Tensiones' : 'Corrientes',
        rejilla: true,
        ejes: true,
        leyenda: true,
        xlab: 't',
        ylab: `${letra} (${unidad})`,
        yConUnidad: true,
        ...ASPECTO,
      },
    },
  };
}

/** What is drawn of some parts; those in series carry one current, which is drawn once. */
function fasores(piezas: readonly Pieza[], obra: Obra): { V: Fasor[]; I: Fasor[] } {
  const { res, escritas, P } = obra;
  const de = (p: Pieza, nombre: Nombre, num: Complejo): Fasor => ({
    num,
    hoja: plano(nombre),
    sub: subResultado(p, obra),
  });
  const grupo = corrientesIguales(P);
  // Only the currents consult this set. Parts in series still get an arrow each for their
  // voltages.
  const vistos = new Set<string>();
  return {
    V: piezas.flatMap((p) => {
      const V = escritas.get(p.id)?.V;
      // `res.Vp` counts from a to b; a name written from b to a needs the opposite number.
      return V ? [de(p, V.nombre, V.signo < 0 ? opuesto(res.Vp[p.id]!) : res.Vp[p.id]!)] : [];
    }),
    I: piezas.flatMap((p) => {
      const I = escritas.get(p.id)?.I;
      // A part without a written current returns before its group is marked, so a later one of the
      // same group can still stand for it.
      if (!I || vistos.has(grupo(p.id))) return [];
      vistos.add(grupo(p.id));
      return [de(p, I, res.I[p.id]!)];
    }),
  };
}

/**
 * Both diagrams share one row, side by side; with none, there is no row at all.
 */
export function diagramas(piezas: readonly Pieza[], obra: Obra): FilasDeBloques {
  const { V, I } = fasores(piezas, obra);
  const dibujos = [
    ...(V.length ? [argand(V, 'Tensiones', 'V')] : []),
    ...(I.length ? [argand(I, 'Corrientes', 'A')] : []),
  ];
  return dibujos.length ? [dibujos] : [];
}

/**
 * Here each plot takes a row of its own, voltages first.
 */
export function enElTiempo(piezas: readonly Pieza[], obra: Obra): FilasDeBloques {
  const { V, I } = fasores(piezas, obra);
  return [...(V.length ? [[curvas(V, 'v', obra)]] : []), ...(I.length ? [[curvas(I, 'i', obra)]] : [])];
}
