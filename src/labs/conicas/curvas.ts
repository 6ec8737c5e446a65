/*
 * Turns the chosen classical curve into an animated drawing with its chips and reading. The typed
 * parameters come out of `dados` as `suyos`, which the `Curvas` helpers take, while `p`, made from
 * them by `Curvas.parametros`, feeds the curve's own functions. The pieces sampled once at the
 * start serve the window, the faint background and the growing trace alike. At each moment
 * `instante` maps the animation's t to the curve's parameter, and the trace, the wheel, the
 * osculating circle and the reading all start from that value.
 */
import type { P2, Pts } from '../../kits/plano/tipos';
import { type Curva, Curvas, type Valores } from '../../math/curvas/clasicas';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab, type Ventana } from '../../regions/lab';
import { linea, ptsCirculo, puntos, vistaDe } from '../comun';
import type { ConicasLab } from '.';
import { empaqueta } from './anima';
import { curvaSel } from './meta';
import { ANDAMIO, type Tinta } from './tinta';

const { cif, cifTex } = LabRegion;
/**
 * Tested against the curve's id, so an open curve of another family gets no «no se cierra» chip.
 */
const CIERRA = /rosa|epicicloide|hipocicloide|trocoide/;
const ABIERTA =
  'Con estos parámetros la razón no es una fracción sencilla: la curva no vuelve a su inicio (se dibujan muchas vueltas).';

/**
 * Holds just the parameters that were filled in: a blank field leaves its key out, and
 * `Curvas.parametros` receives the gap. Both limits are allowed values.
 */
function dados(lab: ConicasLab, c: Curva): Valores {
  const suyos: Valores = {};
  for (const [i, { k, min, max }] of c.params.entries()) {
    // Fields go by position, q0 for the first parameter, so the order of `c.params` decides which
    // field feeds which key. The cast is there for the type checker alone.
    const campo = `q${i}` as 'q0';
    const v = lab.numero(campo, true);
    if (v === null) continue;
    if (v < min || v > max) {
      throw new Error(`«${lab.rotDe(campo)}» va entre ${cif(min)} y ${cif(max)} (ahora ${cif(v, 5)}).`);
    }
    suyos[k] = v;
  }
  return suyos;
}

/** A measured value, with the formula of the books when both say the same. */
function medida(rot: string, v: number, exacto: number | undefined, tex = '', title: string): ChipLab {
  // The tolerance is relative: for an exact 200, a measure within 0.0002 counts as equal. An exact
  // 0 leaves no tolerance, so v must be 0 too. Without agreement the formula is left out and the
  // caller's title stays.
  const igual = exacto !== undefined && Math.abs(v - exacto) <= 1e-6 * Math.abs(exacto);
  const coincide = `La integral numérica coincide con la fórmula exacta (${cif(exacto, 8)}).`;
  return { rot, tex: cifTex(v, 7) + (igual ? `\\ \\ \\checkmark\\ ${tex}` : ''), title: igual ? coincide : title };
}

/**
 * Numbers come from `suyos` through `Curvas`, while the book formulas take the full `p`. Without
 * an area, the note takes the place of the figure; with one, the note gets a warning chip of its
 * own.
 */
function fichas(c: Curva, p: Valores, suyos: Valores): ChipLab[] {
  const { exacto = {}, tex } = c;
  const { valor, nota } = Curvas.areaInfo(c, suyos);
  const L = Curvas.longitud(c, suyos);
  // An absent formula gives an empty list, so the spread below adds no chip for it.
  const ancha = (rot: string, t?: string): ChipLab[] => (t ? [{ rot, tex: t, clase: 'ancho' }] : []);
  const sinCerrar = !c.cerrada(p) && c.tipo !== 'poligonal' && CIERRA.test(c.id);
  return [
    { rot: c.familia, txt: c.nombre, clase: 'ok' },
    ...ancha('paramétricas', tex.param),
    ...ancha('polar', tex.polar),
    ...ancha('cartesiana', tex.cart),
    medida('longitud', L, exacto.L?.(p), exacto.texL, 'Integral numérica ∫|r′(t)| dt (Gauss–Legendre).'),
    valor === null
      ? { rot: 'área', txt: nota ?? '' }
      : medida('área encerrada', valor, exacto.A?.(p), exacto.texA, nota ?? ''),
    ...(exacto.texA && !exacto.A ? ancha('área (de libro)', exacto.texA) : []),
    ...(valor !== null && nota ? [{ rot: 'ojo', txt: nota, clase: 'warn' }] : []),
    ...(sinCerrar ? [{ rot: 'no se cierra', txt: ABIERTA, clase: 'warn' }] : []),
  ];
}

function vistaDeCurva(c: Curva, p: Valores, trozos: readonly (readonly P2[])[], [t0, t1]: [number, number]): Ventana {
  // The wheel reaches beyond the curve it draws, so it is tried at the start, the end and the
  // three quarters between, with twelve points round each circle, and these count for the window
  // too.
  const ruedas = [0, 0.25, 0.5, 0.75, 1].flatMap((f) => {
    const rueda = c.rueda?.(t0 + (t1 - t0) * f, p);
    if (!rueda) return [];
    const { fija } = rueda;
    return [...ptsCirculo(rueda.c, rueda.r, 12), ...(fija ? ptsCirculo(fija.c, fija.r, 12) : [])];
  });
  return vistaDe([...trozos.flat(), ...ruedas], 0.08, 0);
}

export function curvas(lab: ConicasLab, T: Tinta): ResultadoLab {
  const c = curvaSel(lab);
  const suyos = dados(lab, c);
  const p = Curvas.parametros(c, suyos);
  const rango = c.rango(p);
  const [t0, t1] = rango;
  const poligonal = c.tipo === 'poligonal';
  const conOsc = !poligonal && lab.val('osc') !== '0';
  const trozos = Curvas.trozos(c, suyos, 1600);
  const vista = vistaDeCurva(
    c,
    p,
    trozos.map((trozo) => trozo.map((m) => m.p)),
    rango,
  );
  const lado = Math.max(vista.x1 - vista.x0, vista.y1 - vista.y0);
  // A polygonal curve advances in whole steps: over a range from 0 to 6, t = 0.4 gives 2.4, which
  // becomes 2.
  const instante = (t: number): number => {
    const tau = t0 + (t1 - t0) * t;
    return poligonal ? Math.round(tau) : tau;
  };

  // The fixed circle and the floor are taken once, at the start of the range, and drawn among the
  // static objects, so they must not depend on the moment.
  const rueda0 = c.rueda?.(t0, p);
  const quieta = { grosor: 1.6, estilo: 'solid', encuadrar: false } as const;
  const estaticos: ObjetoPlano[] = [
    ...trozos.map((trozo, i) =>
      linea(
        `fondo${i}`,
        trozo.map((m) => m.p),
        T.asi,
        { grosor: 1.2, estilo: 'solid', alpha: 0.5, ...ANDAMIO },
      ),
    ),
    ...(rueda0?.fija
      ? [linea('fija', ptsCirculo(rueda0.fija.c, rueda0.fija.r), T.eje, { ...quieta, nombre: 'rueda fija' })]
      : []),
    ...(rueda0?.suelo
      ? [
          linea(
            'suelo',
            [
              [vista.x0 - lado, 0],
              [vista.x1 + lado, 0],
            ],
            T.eje,
            { ...quieta, nombre: 'el suelo' },
          ),
        ]
      : []),
  ];

  // Draws each piece as far as tau. With samples at 0, 1, 2 and 3 and tau = 1.5, `hasta` is 2:
  // samples 0 and 1 stay, and the moving point closes the line.
  const traza = (tau: number): ObjetoPlano[] => {
    const P = c.f(tau, p);
    return trozos.flatMap((trozo, i) => {
      if (trozo[0]!.t > tau) return [];
      // A result of -1 means that the piece is already complete. The moving point is then not
      // added, since it may lie on a later piece and would draw a line across the break.
      const hasta = trozo.findIndex((m) => m.t > tau);
      // `map` makes a new array, so the push below leaves the shared samples as they are.
      const pts: Pts = (hasta < 0 ? trozo : trozo.slice(0, hasta)).map((m) => m.p);
      // between two samples, the line ends in the moving point
      if (hasta > 0 && P.every(Number.isFinite)) pts.push(P);
      if (pts.length < 2) return [];
      return [
        linea(`traza${i}`, pts, T.traza, {
          grosor: 2.6,
          estilo: 'solid',
          nombre: c.nombre,
          grupo: 'traza',
          leyenda: i === 0,
        }),
      ];
    });
  };

  const gira = (tau: number): ObjetoPlano[] => {
    const r = c.rueda?.(tau, p);
    if (!r) return [];
    return [
      linea('rueda', ptsCirculo(r.c, r.r), T.rueda, {
        grosor: 2,
        estilo: 'solid',
        nombre: 'la rueda',
        encuadrar: false,
      }),
      linea('radio', [r.c, r.punto], T.rueda, { grosor: 1.6, estilo: 'solid', ...ANDAMIO }),
      puntos('cr', [r.c], T.rueda, { radio: 3.5, ...ANDAMIO }),
    ];
  };

  const osculador = (tau: number): ObjetoPlano[] => {
    const k = conOsc ? Curvas.curvatura(c, suyos, tau) : null;
    // Near an inflection the radius grows without limit; in a window 10 wide, a circle of radius
    // 400 or more is not drawn. The negated comparison also discards an undefined or NaN radius.
    if (!k?.centro || !(k.radio! < 40 * lado)) return [];
    return [
      linea('osc', ptsCirculo(k.centro, k.radio!, 120), T.vert, {
        grosor: 1.3,
        estilo: 'dash',
        nombre: 'círculo osculador',
        encuadrar: false,
      }),
      puntos('coc', [k.centro], T.vert, { radio: 3, ...ANDAMIO }),
    ];
  };

  return empaqueta({
    vista,
    claveExtra: c.id + JSON.stringify(p),
    t0: 1,
    estaticos,
    moviles: (t) => {
      const tau = instante(t);
      const P = c.f(tau, p);
      return [
        ...traza(tau),
        ...gira(tau),
        ...osculador(tau),
        P.every(Number.isFinite) ? puntos('P', [P], T.foco, ANDAMIO) : null,
      ];
    },
    lectura: (t) => {
      const tau = instante(t);
      const lugar = `t = ${cif(tau, 4)}`;
      if (!conOsc) return lugar;
      // A cusp is answered before the numbers are written, and a missing radius drops just its own
      // part of the text.
      const { singular, kappa, radio } = Curvas.curvatura(c, suyos, tau);
      if (singular) return `${lugar} · cúspide: sin curvatura`;
      const curva = radio === undefined ? '' : ` · radio de curvatura = ${cif(radio, 4)}`;
      return `${lugar} · κ = ${cif(kappa, 4)}${curva}`;
    },
    resultados: fichas(c, p, suyos),
    pasos: [{ txt: c.historia }],
  });
}
