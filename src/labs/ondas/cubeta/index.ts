/*
 * Draws a ripple tank with two sources, together with its readings and worked steps, and turns
 * drags into field values. The fields are read once and held to their limits, and that one reading
 * feeds the drawing, the chips and the steps. The water lives in the lab and outlasts a
 * calculation: it has to take the new state before it is painted or its canvases and curves are
 * read. The instantaneous view is handed over as an endless animation, any other as plain objects.
 */
import { acota } from '../../../kits/comun';
import type { P2, Pts } from '../../../kits/plano/tipos';
import { Cubeta } from '../../../math/fisica/cubeta';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, colores, linea, puntos, texto } from '../../comun';
import type { OndasLab } from '..';
import { type Agua, type Estado, TANQUE, XP } from './agua';

const { cif, cifTex, cifCampo } = LabRegion;

/** What hands can reach. Typed numbers are held to the same. */
const TOPES = {
  lam: [0.5, 8],
  a: [0, 22],
  xf: [0.5, 31],
  sx: [TANQUE.x0, XP],
  sy: [TANQUE.y0, TANQUE.y1],
} as const;

/** On the water, which is dark in every theme. */
const SOBRE_AGUA = { ventral: '#ffc850', nodal: '#ffffff', f1: '#ff9f1c', f2: '#f72585' };

/** The film beside the tank, and its curve: where it begins and where it is full. */
const PANT = { x0: 36.6, x1: 38, curva0: 39, curva1: 45 } as const;

const QUIETO = { seleccionable: false, leyenda: false, encuadrar: false } as const;

interface Leido {
  e: Estado;
  sonda: P2;
  avisos: string[];
}

function lee(lab: OndasLab): Leido {
  const avisos: string[] = [];
  // A number typed outside its range is replaced, not refused: 30 for lam, whose range ends at 8,
  // counts as 8 and leaves a notice. Comparing x with what was typed tells whether one is due.
  const dentro = (k: keyof typeof TOPES): number => {
    const [desde, hasta] = TOPES[k];
    const escrito = lab.numeroEn(k, 'cm');
    const x = acota(escrito, desde, hasta);
    if (x !== escrito) {
      avisos.push(`«${lab.rotDe(k)}» va aquí de ${cif(desde)} a ${cif(hasta)}: se toma ${cif(x)}.`);
    }
    return x;
  };
  // The typed phase is in degrees, while df is in radians with the opposite sign: 90° becomes
  // −π/2. Unlike the lengths, it has no limits here.
  const e: Estado = {
    lam: dentro('lam'),
    a: dentro('a'),
    xf: dentro('xf'),
    df: (-lab.numeroEn('dfase', '°') * Math.PI) / 180,
    vista: lab.val('vista'),
    coh: lab.val('coh') === '1',
    pant: lab.val('pant') === '1',
  };
  return { e, sonda: [dentro('sx'), dentro('sy')], avisos };
}

/**
 * The sources lie a / 2 above and below the middle line: a = 6 puts them at y = 3 and y = −3, and
 * a = 0 puts both on the same point.
 */
const fuentesDe = ({ xf, a }: Estado) =>
  [
    { x: xf, y: a / 2 },
    { x: xf, y: -a / 2 },
  ] as const;

function lineas({ lam, df, coh, ...e }: Estado): ObjetoPlano[] {
  const [F1, F2] = fuentesDe({ lam, df, coh, ...e });
  const todas = Cubeta.ramas(F1, F2, lam, df, TANQUE);
  return (['ventral', 'nodal'] as const).map((tipo) => {
    // All branches of one kind become a single line object. The null after each piece breaks the
    // stroke; without it the end of one piece would be joined to the start of the next.
    const pts: Pts = todas.filter((r) => r.tipo === tipo).flatMap((r) => r.trozos.flatMap((trozo) => [...trozo, null]));
    return linea(tipo === 'ventral' ? 'ventrales' : 'nodales', pts, SOBRE_AGUA[tipo], {
      grosor: 1.5,
      estilo: tipo === 'nodal' ? 'dash' : 'solid',
      // of sources whose phases jump they only show where the fringes were
      alpha: coh ? 0.85 : 0.3,
      nombre: tipo === 'nodal' ? 'líneas nodales' : 'líneas ventrales',
      encuadrar: false,
    });
  });
}

function estaticos(agua: Agua, { e, sonda }: Leido, conLineas: boolean, T: Colores): ObjetoPlano[] {
  const [F1, F2] = fuentesDe(e);
  const { lienzo } = agua.cuadro;
  const { orden } = Cubeta.lectura(sonda, F1, F2, e.lam, e.df);
  const fuente = (id: 'f1' | 'f2', { x, y }: { x: number; y: number }, letra: string, dy: number): ObjetoPlano[] => [
    puntos(id, [[x, y]], SOBRE_AGUA[id], { radio: 7, drag: true, encuadrar: false, nombre: `fuente ${letra}` }),
    texto(`${id}T`, [x, y], letra, T.tinta, { ...QUIETO, dx: 13, dy }),
  ];
  const lectura = e.coh ? `m = ${cif(orden, 3)}` : 'sin franjas';
  const izquierda = sonda[0] > 25;
  return [
    ...(lienzo ? [{ id: 'agua', tipo: 'imagen', ...TANQUE, lienzo, suave: true, ...QUIETO } as ObjetoPlano] : []),
    ...(conLineas ? lineas(e) : []),
    ...fuente('f1', F1, 'F₁', 10),
    ...fuente('f2', F2, 'F₂', -10),
    puntos('sonda', [sonda], T.a, {
      simbolo: 'circle-open',
      radio: 7,
      drag: true,
      encuadrar: false,
      nombre: 'sonda',
    }),
    texto('sondaT', sonda, lectura, T.tinta, {
      ...QUIETO,
      dx: izquierda ? -15 : 15,
      dy: 0,
      align: izquierda ? 'right' : 'left',
    }),
  ];
}

/** Means down the film as its curve; beyond the scale it stays at the edge. */
const curva = (agua: Agua, M: Float64Array): P2[] =>
  Array.from(M, (v, j) => {
    // A mean equal to tope reaches 1 / 1.05 ≈ 0.95 of the width, x ≈ 44.7; the full width, x = 45,
    // belongs to 1.05 times tope. The cap lets higher ones go slightly further, to x = 45.3, still
    // inside the view that ends at 46.
    const parte = acota(v / (1.05 * agua.tope), 0, 1.05);
    return [PANT.curva0 + (PANT.curva1 - PANT.curva0) * parte, agua.ys[j]!];
  });

/** The film, and what theory expects of it. */
function pantalla(agua: Agua, T: Colores): ObjetoPlano[] {
  const { lienzo } = agua.franja;
  // These two replace the tank's own x0 and x1 in the spread below. Only its heights are kept,
  // which puts film and water at the same level.
  const [x0, x1] = [PANT.x0, PANT.x1];
  return [
    ...(lienzo
      ? [{ id: 'franja', tipo: 'imagen', ...TANQUE, x0, x1, lienzo, suave: true, ...QUIETO } as ObjetoPlano]
      : []),
    linea(
      'cero',
      [
        [PANT.curva0, TANQUE.y0],
        [PANT.curva0, TANQUE.y1],
      ],
      T.s,
      { ...QUIETO, grosor: 1 },
    ),
    linea('teoria', curva(agua, agua.teoria), T.s, {
      grosor: 1.4,
      estilo: 'dash',
      nombre: 'teoría',
      encuadrar: false,
    }),
  ];
}

/** What it has received so far. */
function expuesto(agua: Agua, vista: Estado['vista'], T: Colores): ObjetoPlano[] {
  // The film is painted from the same means that the curve draws, so the two agree.
  const M = agua.media();
  agua.pintaFranja(M);
  const n = agua.expo.ciclos();
  const rotulo =
    vista === 'int' ? '⟨E²⟩ (teoría)' : `⟨E²⟩ · ${n ? `${cif(n)} ${n === 1 ? 'ciclo' : 'ciclos'}` : 'exponiendo…'}`;
  return [
    linea('expuesta', curva(agua, M), T.a, { grosor: 2, nombre: 'lo que recibe la pantalla', encuadrar: false }),
    // to the left of the edge, where the longest of them has room
    texto('expoT', [PANT.curva1, TANQUE.y1], rotulo, T.tinta, { ...QUIETO, align: 'right', dx: 0, dy: 12 }),
  ];
}

/**
 * The chip for m appears only with a phase. With r₁ − r₂ = 3 cm, λ = 2 cm and a typed 90°, the
 * path difference is 1.5 λ and m = 1.5 + 0.25 = 1.75. The count of lines is left out when the
 * phases jump, as no line then stays in place.
 */
function fichas({ e, sonda }: Leido): ChipLab[] {
  const [F1, F2] = fuentesDe(e);
  const { r1, r2, dr, orden, estado } = Cubeta.lectura(sonda, F1, F2, e.lam, e.df);
  const { ventrales, nodales } = Cubeta.cuenta(e.a, e.lam, e.df);
  return [
    { rot: 'en la sonda', txt: e.coh ? estado : 'sin franjas: las fases saltan', clase: 'ok' },
    { rot: 'diferencia de camino r₁ − r₂', txt: `${cif(r1 - r2, 4)} cm = ${cif(dr, 4)} λ` },
    ...(e.df ? [{ rot: 'con el desfase, m', txt: cif(orden, 4), title: '(r₁ − r₂)/λ + Δφ/360°' }] : []),
    { rot: 'r₁ · r₂', txt: `${cif(r1, 4)} cm · ${cif(r2, 4)} cm` },
    ...(e.coh ? [{ rot: 'líneas ventrales · nodales', txt: `${cif(ventrales)} · ${cif(nodales)}` }] : []),
  ];
}

/** Digits of the ways: what counts is their difference, which has fewer. */
const CIFRAS_CAMINO = 6;

/**
 * Writes out the two paths, then m, then the bound that limits the number of lines. For a = 6 cm
 * and λ = 2 cm that bound is 3 λ, so without a phase m stays between −3 and 3.
 */
function pasos({ e, sonda }: Leido): PasoLab[] {
  const [F1, F2] = fuentesDe(e);
  const { r1, r2, orden, estado } = Cubeta.lectura(sonda, F1, F2, e.lam, e.df);
  const [x, y] = sonda;
  const { base, bin, par } = TexFmt;
  const camino = (j: 1 | 2, yf: number, r: number): string =>
    `r_${j} &= \\sqrt{${base(bin(cifTex(x, 4), e.xf, 4))}^2 + ${base(bin(cifTex(y, 4), yf, 4))}^2} = ${cifTex(r, CIFRAS_CAMINO)}\\,\\mathrm{cm}`;
  // Back from df to the degrees that were typed: −π/2 gives 90.
  const adelanto = (-e.df * 180) / Math.PI;
  // Empty without a phase, and the formula below tests it for that: the symbol Δφ and its number
  // appear or vanish together.
  const desfase = e.df ? ` + \\frac{${TexFmt.grados(adelanto, 4)}}{360^\\circ}` : '';
  return [
    {
      tex: `\\begin{aligned} ${camino(1, F1.y, r1)} \\\\ ${camino(2, F2.y, r2)} \\end{aligned}`,
      nota: 'El camino de cada onda hasta la sonda.',
    },
    {
      tex: `m = \\frac{r_1 - r_2}{\\lambda}${desfase && ' + \\frac{\\Delta\\varphi}{360^\\circ}'} = \\frac{${cifTex(r1, CIFRAS_CAMINO)} - ${par(r2, CIFRAS_CAMINO)}}{${cifTex(e.lam, 4)}}${desfase} = ${cifTex(orden, 3)}`,
      nota: `Si m es entero, las crestas llegan juntas y se refuerzan; si acaba en ½, una cresta llega con un valle y se anulan. ${e.coh ? `Aquí: ${estado}.` : 'Como las fases saltan, aquí cambia a cada momento.'}`,
    },
    {
      tex: `|r_1 - r_2| \\le a = ${cifTex(e.a, 4)}\\,\\mathrm{cm} = ${cifTex(e.a / e.lam, 3)}\\,\\lambda`,
      nota: 'La diferencia de camino no puede pasar de la separación: por eso hay un número limitado de líneas, y más cuanto menor es λ.',
    },
  ];
}

export function cubeta(lab: OndasLab): ResultadoLab {
  const leido = lee(lab);
  const { e } = leido;
  const agua = lab._agua;
  // This comes before everything that uses the water: the painting, the canvases and the theory
  // curve below must belong to the state just read.
  agua.toma(e);
  // while it moves, the next frame paints it anyway
  if (lab._raf === null || e.vista === 'int') agua.pinta();
  const T = colores();
  const fijos = [...estaticos(agua, leido, lab.val('lineas') === '1', T), ...(e.pant ? pantalla(agua, T) : [])];
  const moviles = (): ObjetoPlano[] => (e.pant ? expuesto(agua, e.vista, T) : []);
  return {
    ...(leido.avisos.length ? { aviso: leido.avisos.join(' ') } : {}),
    ...(e.vista === 'inst'
      ? { anim: { tf: Number.POSITIVE_INFINITY, estaticos: fijos, moviles } }
      : { objetos: [...fijos, ...moviles()] }),
    vista: { x0: -0.4, x1: e.pant ? 46 : 36.4, y0: -12.4, y1: 13.8 },
    opcionesPlano: { ejes: false, rejilla: false, menor: false },
    resultados: fichas(leido),
    pasos: pasos(leido),
    nota: e.coh
      ? 'La energía no desaparece en las líneas nodales: la que falta ahí está en las ventrales.'
      : 'Sin una fase fija entre ellas, las líneas saltan de sitio sin parar. En la pantalla se promedian, y la luz de dos bombillas se suma sin dibujar franjas.',
  };
}

/** F₁ and F₂ share their x and lie as far from the middle: a hand on one moves both. */
export function arrastraCubeta(lab: OndasLab, id: string, x: number, y: number): void {
  const pon = (k: keyof typeof TOPES, v: number): void => lab.pon(k, cifCampo(acota(v, TOPES[k][0], TOPES[k][1]), 4));
  if (id === 'f1' || id === 'f2') {
    pon('xf', x);
    // The absolute value lets either source set the separation: y = 4 and y = −4 both give a = 8,
    // and F₁ remains the upper one. From |y| = 11 on, a stays at its limit of 22.
    pon('a', 2 * Math.abs(y));
  }
  if (id === 'sonda') {
    pon('sx', x);
    pon('sy', y);
  }
}
