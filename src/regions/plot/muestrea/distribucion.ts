import type { TrazoGrafica } from '../../../core/ajenos';
import { numEs } from '../../../core/comun/texto';
import type { P2 } from '../../../kits/plano/tipos';
import { DISTRIB, soporte, valida } from '../../../math/estadistica/distribuciones/catalogo';
import { acumulada, probEntre } from '../../../math/estadistica/distribuciones/probabilidad';
import type { Ley } from '../../../math/estadistica/distribuciones/tipos';
import type { Obra } from './obra';

const N = 500;
/** Whole numbers that are drawn one by one. */
const MAX_MASAS = 2000;

/** The id of a law as the catalogue has it. In lower case "F", the law of Snedecor, would be none. */
export function leyDe({ dist, expr }: Pick<TrazoGrafica, 'dist' | 'expr'>): string {
  const pedida = (dist || expr || '').trim();
  if (pedida in DISTRIB) return pedida;
  const baja = pedida.toLowerCase();
  return Object.keys(DISTRIB).find((id) => id.toLowerCase() === baja) ?? 'normal';
}

export const parametrosDe = ({ par1, par2, par3 }: TrazoGrafica): (string | number | null | undefined)[] => [
  par1,
  par2,
  par3,
];

function masas(o: Obra, ley: Ley, d: (x: number) => number, a: number | null, b: number | null): void {
  const [k0, k1] = [Math.ceil(o.D.x0), Math.floor(o.D.x1)];
  if (k1 - k0 > MAX_MASAS) {
    o.serie.aviso = 'La ventana es demasiado ancha para dibujar cada valor: acércala.';
    return;
  }
  for (let k = k0; k <= k1; k++) {
    const y = d(k);
    if (!(y > 0)) continue;
    const llena = a === null || b === null || (k >= a && k <= b);
    const pts: P2[] = [
      [k - 0.4, 0],
      [k - 0.4, y],
      [k + 0.4, y],
      [k + 0.4, 0],
    ];
    if (llena) o.pon({ f: 'area', pts });
    o.pon({ f: 'linea', pts: [...pts, pts[0]!], rotula: false, grosor: 1.2 });
  }
  if (!o.serie.formas.length) o.serie.aviso = `En esta ventana la ${ley.nombre} no tiene valores.`;
}

export function distribucion(o: Obra): null {
  const { t, D } = o;
  const id = leyDe(t);
  const ley = DISTRIB[id]!;
  const pars = ley.p.map((_, j) => o.par(parametrosDe(t)[j], ley.def[j]!));
  const mal = valida(ley, pars);
  if (mal) throw new Error(mal);
  const [a, b] = [t.desde, t.hasta].map((v) =>
    v === null || v === undefined || v === '' ? null : o.par(v, Number.NaN),
  );
  const [lo, hi] = soporte(ley, pars);
  const d = (x: number): number => (t.acumulada ? acumulada(ley, pars, x) : ley.d(x, ...pars));

  if (ley.disc && !t.acumulada) masas(o, ley, d, a ?? null, b ?? null);
  else ponCurva(o, d, Math.max(D.x0, lo), Math.min(D.x1, hi), a ?? null, b ?? null, ley.disc === true);
  if (a === null || b === null || a === undefined || b === undefined || Number.isNaN(a + b)) return null;
  o.pon({
    f: 'puntos',
    pts: [
      [a, 0],
      [b, 0],
    ],
    simbolo: 'circle',
    radio: 5.5,
    arrastre: `lim${o.i}`,
    leyenda: false,
  });
  const p = probEntre(ley, pars, a, b);
  const medio = (a + b) / 2;
  const txt = `P(${numEs(a, 4)} ≤ X ≤ ${numEs(b, 4)}) = ${numEs(p, 4)}`;
  o.pon({
    f: 'texto',
    x: medio,
    y: Math.max(d(ley.disc ? Math.round(medio) : medio) / 2, 0),
    txt,
    size: 12,
    align: 'center',
    apoyo: 'ink',
    leyenda: false,
  });
  return null;
}

function ponCurva(
  o: Obra,
  d: (x: number) => number,
  x0: number,
  x1: number,
  a: number | null,
  b: number | null,
  escalones: boolean,
): void {
  if (!(x1 > x0)) return;
  const en = (desde: number, hasta: number): P2[] =>
    Array.from({ length: N + 1 }, (_, k): P2 => {
      const x = desde + ((hasta - desde) * k) / N;
      return [x, d(x)];
    }).filter(([, y]) => Number.isFinite(y));
  if (a !== null && b !== null && b > a && !o.t.acumulada) {
    const [desde, hasta] = [Math.max(a, x0), Math.min(b, x1)];
    if (hasta > desde) o.pon({ f: 'area', pts: [[desde, 0], ...en(desde, hasta), [hasta, 0]] });
  }
  const pts = en(x0, x1);
  if (escalones) {
    const saltos = pts.flatMap((p, i): (P2 | null)[] => (i && p[1] - pts[i - 1]![1] > 1e-12 ? [null, p] : [p]));
    o.pon({ f: 'linea', pts: saltos, rotula: true });
  } else if (pts.length) o.pon({ f: 'linea', pts, rotula: true });
}
