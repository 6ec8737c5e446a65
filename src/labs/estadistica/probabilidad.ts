import { Estadistica } from '../../math/estadistica/distribuciones';
import {
  type ChipLab,
  LabRegion,
  type ObjetoPlano,
  type PasoLab,
  type ResultadoLab,
  type Ventana,
} from '../../regions/lab';
import { area, type Colores, curva, linea, puntos, rgba, texto } from '../comun';
import type { EstadisticaLab } from '.';
import { CON_NUMEROS, FORMULAS } from './formulas';
import { alLado, dondeEsta, type LeyElegida, leyElegida, porQueNoHay, texSoporte } from './lee';
import { FAM_PROB } from './parametros';

const { cif, cifTex } = LabRegion;
const { acumulada, cuantil, densidad, probEntreConAviso, soporte } = Estadistica;

const { POSITIVE_INFINITY: INF } = Number;
const MUESTRAS = 400;
/** More whole numbers than these are drawn as one curve. */
const MAX_BARRAS = 260;
/** So many masses of a sum are written. */
const MAX_SUMANDOS = 5;

interface Pregunta extends LeyElegida {
  x: number;
  a: number | null;
  b: number | null;
  q: number | null;
}

const prob = ({ d, pars }: LeyElegida, a: number, b: number) => probEntreConAviso(d, pars, a, b);

/** The part of the axis where the law has its mass, and what is asked of it. */
function tramo({ d, pars, x, a, b }: Pregunta): [number, number] {
  const [lo, hi] = dondeEsta(d, pars);
  const ancho = hi - lo || 1;
  // a value far out is shown, as long as the law does not shrink to nothing
  const cerca = [x, a, b].filter((v): v is number => v !== null && Math.abs(v - (lo + hi) / 2) < 2 * ancho);
  return [Math.min(lo, ...cerca), Math.max(hi, ...cerca)];
}

function barras(L: LeyElegida, [lo, hi]: [number, number], dentro: (k: number) => boolean, T: Colores): ObjetoPlano[] {
  const ks = Array.from({ length: Math.round(hi) - Math.round(lo) + 1 }, (_, i) => Math.round(lo) + i);
  const grupos = [
    ['no', ks.filter((k) => !dentro(k)), T.a, 'P(X = k)'],
    ['si', ks.filter(dentro), T.c, 'lo que se pregunta'],
  ] as const;
  return grupos.flatMap(([id, suyos, color, nombre]) =>
    suyos.length
      ? [
          // one line for all bars, lifted between them
          linea(
            `b${id}`,
            suyos.flatMap((k) => [[k, 0], [k, densidad(L.d, L.pars, k)], null] as ([number, number] | null)[]),
            color,
            { grosor: Math.min(9, Math.max(1.5, 240 / ks.length)), nombre },
          ),
        ]
      : [],
  );
}

/** A density that goes to infinity, as that of χ² with one degree, is cut where its shape can still be seen. */
function techo(ys: readonly number[]): number {
  const orden = ys.filter((y) => Number.isFinite(y) && y > 0).sort((a, b) => a - b);
  const [alto, casi] = [orden.at(-1) ?? 1, orden[Math.floor(0.97 * (orden.length - 1))] ?? 1];
  return alto > 4 * casi ? 2.5 * casi : alto;
}

function dibujo(P: Pregunta, T: Colores): { objetos: ObjetoPlano[]; vista: Ventana } {
  const { d, pars, x, a, b } = P;
  const [lo, hi] = tramo(P);
  const hayIntervalo = a !== null && b !== null;
  const [desde, hasta] = hayIntervalo ? [a, b] : [-INF, x];
  const f = (v: number): number => densidad(d, pars, v);
  const aire = 0.06 * (hi - lo || 1) + (d.disc ? 0.6 : 0);
  const [x0, x1] = [lo - aire, hi + aire];
  const porBarras = d.disc && hi - lo <= MAX_BARRAS;
  const muestra = Array.from({ length: MUESTRAS + 1 }, (_, i) => {
    const v = x0 + ((x1 - x0) * i) / MUESTRAS;
    return f(d.disc ? Math.round(v) : v);
  });
  const alto = techo(muestra);
  const objetos: ObjetoPlano[] = [];
  if (porBarras) objetos.push(...barras(P, [lo, hi], (k) => k >= desde - 1e-9 && k <= hasta + 1e-9, T));
  else {
    const g = (v: number): number => f(d.disc ? Math.round(v) : v);
    const [i, j] = [Math.max(x0, desde), Math.min(x1, hasta)];
    const relleno = j > i ? curva(g, i, j, MUESTRAS).filter((p) => p !== null) : [];
    if (relleno.length > 1) {
      objetos.push(
        area('area', [[relleno[0]![0], 0], ...relleno, [relleno.at(-1)![0], 0]], T.c, {
          fill: rgba(T.c, 0.35, T.c),
          nombre: 'lo que se pregunta',
          encuadrar: false,
        }),
      );
    }
    objetos.push(
      linea('f', curva(g, x0, x1, MUESTRAS), T.a, {
        grosor: 2.4,
        nombre: d.disc ? 'P(X = k)' : 'densidad f(x)',
        encuadrar: false,
      }),
    );
  }
  const asas = [
    ['kx', x, d.disc ? 'k' : 'x', T.d],
    ['ka', a, 'a', T.tinta],
    ['kb', b, 'b', T.tinta],
  ] as const;
  // on its axis the name of k would lie under its own bar
  const punta = d.disc && x !== null ? densidad(d, pars, x) : 0;
  const encima = d.disc ? ({ dx: 0, dy: 11, align: 'center' } as const) : {};
  for (const [id, v, nombre, color] of asas) {
    if (v === null || v < x0 || v > x1) continue;
    objetos.push(
      puntos(id, [[v, 0]], color, { radio: 6.5, drag: true, nombre, leyenda: false }),
      texto(
        `t${id}`,
        [v, id === 'kx' ? punta : 0],
        `${nombre} = ${cif(v, 4)}`,
        color,
        id === 'kx' ? encima : alLado(id === 'ka'),
      ),
    );
  }
  return { objetos, vista: { x0, x1, y0: -0.1 * alto, y1: 1.15 * alto } };
}

function momento(P: LeyElegida, que: 'media' | 'varianza', rot: string): { chip: ChipLab; falta?: string } {
  const v = P.d[que](...P.pars);
  if (Number.isFinite(v)) return { chip: { rot, tex: cifTex(que === 'media' ? v : Math.sqrt(v)) } };
  return { chip: { rot, txt: '—' }, falta: porQueNoHay(P.d, v, que) };
}

/** A normal is brought to the one of the tables. */
function tipifica({ pars: [mu = 0, s = 1] }: LeyElegida, x: number, p: number): PasoLab {
  const z = (x - mu) / s;
  return {
    tex: `z = \\frac{x - \\mu}{\\sigma} = \\frac{${cifTex(x)} ${mu < 0 ? '+' : '-'} ${cifTex(Math.abs(mu))}}{${cifTex(s)}} = ${cifTex(z, 4)}\\ \\Rightarrow\\ \\Phi(${cifTex(z, 4)}) = ${cifTex(p)}`,
    nota: 'Se cuenta cuántas σ está x de la media, y se busca esa z en la tabla de la normal estándar.',
  };
}

function suma(P: Pregunta, desde: number, hasta: number, p: number, nombre: string): PasoLab {
  const [s0, s1] = soporte(P.d, P.pars);
  const [k0, k1] = [Math.ceil(Math.max(desde, s0) - 1e-9), Math.floor(Math.min(hasta, s1) + 1e-9)];
  const masa = (k: number): string => cifTex(densidad(P.d, P.pars, k), 4);
  if (!(k1 >= k0)) return { tex: `${nombre} = 0`, nota: 'Ahí la variable no toma ningún valor.' };
  const todos = k1 - k0 + 1;
  const escritos =
    todos <= MAX_SUMANDOS
      ? Array.from({ length: todos }, (_, i) => masa(k0 + i)).join(' + ')
      : `${[0, 1, 2].map((i) => masa(k0 + i)).join(' + ')} + \\ldots + ${masa(k1)}`;
  return {
    tex: `${nombre} = \\sum_{k=${k0}}^{${k1}} P(X = k) = ${escritos} = ${cifTex(p)}`,
    nota:
      todos > MAX_SUMANDOS
        ? `Son ${todos} sumandos: a mano se usa la tabla, o el suceso contrario.`
        : 'Se suman las probabilidades de cada valor.',
  };
}

function pasos(P: Pregunta, pk: number, hasta: number, entre: number | null): PasoLab[] {
  const { clave, d, pars, x, a, b, q } = P;
  const formula = FORMULAS[clave];
  const letra = d.disc ? 'k' : 'x';
  const [lo, hi] = soporte(d, pars);
  const numeros = x >= lo && x <= hi ? CON_NUMEROS[clave]?.((v) => cifTex(v), x, pars) : undefined;
  const lista: PasoLab[] = [];
  if (formula) {
    lista.push({
      tex: `${d.disc ? 'P(X = k)' : 'f(x)'} = ${formula}`,
      nota: d.disc
        ? 'La probabilidad de cada valor.'
        : 'La densidad. No es una probabilidad: las probabilidades son áreas debajo de ella.',
    });
  }
  lista.push({
    tex: `${d.disc ? `P(X = ${cifTex(x)})` : `f(${cifTex(x)})`} = ${numeros ? `${numeros} = ` : ''}${cifTex(pk)}`,
  });
  const nombre = `P(X \\le ${cifTex(x)})`;
  if (d.disc) lista.push(suma(P, -INF, x, hasta, nombre));
  else if (clave === 'normal') lista.push(tipifica(P, x, hasta));
  else
    lista.push({
      tex: `${nombre} = \\int_{${Number.isFinite(lo) ? cifTex(lo) : '-\\infty'}}^{${cifTex(x)}} f(t)\\,dt = ${cifTex(hasta)}`,
    });
  lista.push({
    tex: `P(X > ${cifTex(x)}) = 1 - ${nombre} = ${cifTex(prob(P, d.disc ? Math.floor(x + 1e-9) + 1 : x, INF).p)}`,
    nota: 'El suceso contrario.',
  });
  if (a !== null && b !== null && entre !== null) {
    const I = `P(${cifTex(a)} \\le X \\le ${cifTex(b)})`;
    if (d.disc) lista.push(suma(P, a, b, entre, I));
    else {
      // far to the right both are 1, and only their tails tell them apart
      const cola = acumulada(d, pars, a) > 0.5;
      const F = (v: number): string => cifTex(cola ? prob(P, v, INF).p : acumulada(d, pars, v));
      lista.push({
        tex: cola
          ? `${I} = P(X > ${cifTex(a)}) - P(X > ${cifTex(b)}) = ${F(a)} - ${F(b)} = ${cifTex(entre)}`
          : `${I} = F(${cifTex(b)}) - F(${cifTex(a)}) = ${F(b)} - ${F(a)} = ${cifTex(entre)}`,
        nota: cola
          ? 'Lo que pasa de a, menos lo que pasa de b. En una variable continua da igual contar los extremos o no.'
          : 'Lo que hay hasta b, menos lo que hay hasta a. En una variable continua da igual contar los extremos o no.',
      });
    }
  }
  if (q !== null) {
    lista.push({
      tex: `P(X \\le ${letra}) = ${cifTex(q)}\\ \\Rightarrow\\ ${letra} = ${cifTex(cuantil(d, pars, q))}`,
      nota: d.disc
        ? 'El primer valor en el que la acumulada llega a esa probabilidad.'
        : 'La pregunta al revés: se busca la probabilidad dentro de la tabla y se lee el valor.',
    });
  }
  return lista;
}

function lee(lab: EstadisticaLab): Pregunta {
  const L = leyElegida(lab, FAM_PROB);
  const [x, a, b] = [lab.numero('kx'), lab.numero('ka', true), lab.numero('kb', true)];
  const q = lab.numero('kq', true);
  if (L.d.disc && Math.abs(x - Math.round(x)) > 1e-9) {
    throw new Error(`La ${L.d.nombre} solo toma valores enteros: k = ${cif(x)} no vale.`);
  }
  if (a !== null && b !== null && a > b) throw new Error('El intervalo está al revés: a tiene que ser menor que b.');
  if (q !== null && !(q >= 0 && q <= 1)) throw new Error('Una probabilidad va de 0 a 1 (o de 0 % a 100 %).');
  return { ...L, x, a, b, q };
}

export function probabilidad(lab: EstadisticaLab, T: Colores): ResultadoLab {
  const P = lee(lab);
  const { d, pars, x, a, b, q } = P;
  const pk = densidad(d, pars, x);
  const hasta = acumulada(d, pars, x);
  const mas = prob(P, d.disc ? Math.round(x) + 1 : x, INF);
  const entre = a !== null && b !== null ? prob(P, a, b) : null;
  const [media, desvio] = [momento(P, 'media', 'media μ'), momento(P, 'varianza', 'desviación σ')];
  const letra = d.disc ? 'k' : 'x';
  const aviso = [mas.aviso, entre?.aviso].filter(Boolean).join(' ');
  const valor = cif(x, 5);
  return {
    resultados: [
      { rot: `P(X ≤ ${valor})`, tex: cifTex(hasta), clase: 'ok' },
      { rot: d.disc ? `P(X = ${valor})` : `densidad f(${valor})`, tex: cifTex(pk) },
      { rot: `P(X > ${valor})`, tex: cifTex(mas.p) },
      ...(entre ? [{ rot: `P(${cif(a, 5)} ≤ X ≤ ${cif(b, 5)})`, tex: cifTex(entre.p), clase: 'ok' }] : []),
      ...(q === null
        ? []
        : [{ rot: `${letra} con P(X ≤ ${letra}) = ${cif(q, 5)}`, tex: cifTex(cuantil(d, pars, q)), clase: 'ok' }]),
      media.chip,
      desvio.chip,
    ],
    pasos: pasos(P, pk, hasta, entre?.p ?? null),
    ...dibujo(P, T),
    claveVista: [P.clave, ...pars.map((v) => cif(v, 3))].join('|'),
    opcionesPlano: {
      ejes: true,
      rejilla: true,
      leyenda: true,
      xlab: letra,
      ylab: d.disc ? 'P(X = k)' : 'f(x)',
      ejeY: 'borde',
    },
    nota: [
      `La ${d.nombre} toma ${d.disc ? '' : 'valores en '}${texSoporte(soporte(d, pars), d.disc)}.`,
      media.falta,
      desvio.falta,
    ]
      .filter(Boolean)
      .join(' '),
    ...(aviso && { aviso }),
  };
}
