/*
 * Solves and presents R, a coil and C in parallel across a sinusoidal source, the coil optionally
 * with its own resistance. `paralelo` gets the solution from `Circuitos` and stops at a still
 * picture if a branch is a short circuit. Otherwise the peak and phase of each branch go into one
 * record, and `corrienteDe` turns that record into currents at an instant for the graph, the
 * readings and the moving charge. Every phase is measured from the source voltage, V₀·sin ωt, so
 * the total current stands at −φ.
 */
import { Circuitos, type ParaleloAC, type RamaAC } from '../../../../math/circuito/regimen';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../../../regions/lab';
import { type ColoresCircuito, coloresCircuito, SIN_EJES, si, siTex } from '../../../comun';
import type { CircuitosLab } from '../..';
import { escalaDe, type Fasor } from '../../dibujo/fasores';
import { esquemaParalelo, VISTA_PARALELO } from '../../dibujo/paralelo';
import type { CurvaTiempo } from '../../dibujo/tiempo';
import type { Camino } from '../../dibujo/tipos';
import { cero } from '../../limpia';
import { aumento, desfase, enMarcha, type Partes, potencias, RADIO, texGrados } from './comun';

const { cifTex } = LabRegion;

/**
 * The member of the union with `caso` null. The helpers that take it can read currents and phases
 * without checks, so `paralelo` must rule out the other cases before calling them.
 */
type Viva = Extract<ParaleloAC, { caso: null }>;
type Ramas = Record<RamaAC['id'], { I0: number; fase: number }>;

/**
 * Null peaks and phases become 0 here, once, so that nobody further on has to test them. The cast
 * asserts that R, L and C are all in the list; a branch left out would fail later, when its `I0`
 * is read.
 */
const ramasDe = ({ ramas }: Viva): Ramas =>
  Object.fromEntries(ramas.map(({ id, I0, fase }) => [id, { I0: I0 ?? 0, fase: fase ?? 0 }])) as Ramas;

const NOMBRES = { R: 'resistencia', L: 'bobina', C: 'condensador' } as const;
/**
 * This order is also that of the arrows, the curves, the chips and the readings.
 */
const TODAS = ['R', 'L', 'C'] as const;

/**
 * The voltage is common to the three branches, so its arrow is the reference: phase 0 and the full
 * radius, whatever its volts. Only the currents are drawn to scale.
 */
function fasores(s: Viva, r: Ramas, cadena: boolean, T: ColoresCircuito): Fasor[] {
  const partes = TODAS.map((k) => ({
    id: `f${k}`,
    letra: `I_${k}`,
    nombre: `corriente de la ${k === 'C' ? 'rama del condensador' : NOMBRES[k]}`,
    color: T[k],
    largo: r[k].I0,
    fase: r[k].fase,
  }));
  // One factor for the branches and the total. With separate ones their lengths could no longer be
  // compared, nor the branches be seen to add up to the total.
  const escala = escalaDe(RADIO, cadena, partes, s.I0);
  return [
    { id: 'fV', letra: 'V', nombre: 'tensión de la fuente', color: T.V, largo: RADIO, fase: 0, grosor: 1.4 },
    ...partes.map((f) => ({ ...f, largo: f.largo * escala, cadena })),
    { id: 'fI', letra: 'I', nombre: 'corriente total', color: T.I, largo: s.I0 * escala, fase: -s.phi },
  ];
}

/** The current of a branch at an instant, or what the source gives. */
const corrienteDe =
  (s: Viva, r: Ramas) =>
  (t: number, rama?: Camino['rama']): number => {
    // Without a branch this is the total, at phase −φ: with φ = π/2 it starts at −I0 when t = 0, a
    // quarter of a turn behind the voltage.
    const { I0, fase } = rama ? r[rama] : { I0: s.I0, fase: -s.phi };
    return I0 * Math.sin(s.w * t + fase);
  };

/**
 * `cual` comes straight from a field; whatever is neither `partes` nor `potencia` falls through to
 * voltage and current together.
 */
function curvas(s: Viva, r: Ramas, cual: string, T: ColoresCircuito): { curvas: CurvaTiempo[]; ylab: string } {
  const i = corrienteDe(s, r);
  const v = (t: number): number => s.V0 * Math.sin(s.w * t);
  if (cual === 'partes') {
    return {
      curvas: [
        { id: 'gi', nombre: 'i', color: T.I, f: (t) => i(t), grosor: 2.4 },
        ...TODAS.map((k) => ({ id: `g${k}`, nombre: `i_${k}`, color: T[k], f: (t: number) => i(t, k) })),
      ],
      ylab: 'corriente (A)',
    };
  }
  if (cual === 'potencia') {
    return {
      curvas: [
        { id: 'gp', nombre: 'p = v·i', color: T.V, f: (t) => v(t) * i(t), grosor: 2.4 },
        { id: 'gP', nombre: 'media (P)', color: T.R, f: () => s.P, trazo: [6, 4] },
      ],
      ylab: 'potencia (W)',
    };
  }
  // With V0 = 10 V and I0 = 0.02 A the ratio is 500, so `veces` is 100 and the curve peaks at 2 on
  // the axis of the volts. The label has to carry the same factor, or the axis would be misread.
  const { veces, rot } = aumento(s.V0, s.I0);
  return {
    curvas: [
      { id: 'gv', nombre: 'v', color: T.V, f: v, grosor: 2.4 },
      { id: 'gi', nombre: rot, color: T.I, f: (t) => veces * i(t) },
    ],
    ylab: `v (V), ${rot} (A)`,
  };
}

/**
 * Takes the whole union because the short-circuit answer shows this chip too. With L = 0.1 H and C
 * = 10 µF, L/C is 10 000, so the coil's resistance has to stay below 100 Ω for a resonance to
 * exist.
 */
function resonancia(s: ParaleloAC): ChipLab {
  const rot = 'frecuencia de resonancia';
  if (s.fr !== null) return { rot, tex: `f_r = ${siTex(s.fr, 'Hz')}` };
  return {
    rot,
    txt: 'no hay: la R de la bobina es demasiado grande',
    title: 'hace falta que R_L² sea menor que L/C; si no, la corriente nunca va a la par de la tensión',
  };
}

const fichas = (s: Viva, r: Ramas): ChipLab[] => [
  { rot: 'impedancia', tex: `Z = ${siTex(s.Z, 'Ω')}`, clase: 'ok' },
  {
    rot: 'corriente total',
    tex: `I_0 = ${siTex(s.I0, 'A')},\\quad I_{\\text{ef}} = ${siTex(s.Ief, 'A')}`,
    clase: 'ok',
  },
  { rot: 'desfase φ', txt: desfase(s.phi) },
  { rot: 'cada rama (de pico)', tex: TODAS.map((k) => `I_${k} = ${siTex(r[k].I0, 'A')}`).join(',\\quad ') },
  resonancia(s),
  ...potencias(s),
];

function pasos(s: Viva, r: Ramas, { R, L, C, f, V }: Partes): PasoLab[] {
  const [XL, XC] = [s.w * L, 1 / (s.w * C)];
  // RL = 3 Ω and XL = 4 Ω give 5 Ω. With RL = 0 this is just XL, and the formulas then name X_L
  // and leave Z_L out.
  const ZL = Math.hypot(s.RL, XL);
  const v = siTex(V, 'V');
  // The admittance split in two: G in step with the voltage, B a quarter of a turn away. B is
  // positive when the capacitor outweighs the coil, which makes φ negative and the current lead.
  // Near resonance B is a small difference of large terms, so the third step passes it through
  // `cero` on the scale |G| + ωC.
  const [B, G] = [s.Y.im, s.Y.re];
  return [
    {
      tex: `X_L = 2\\pi f L = 2\\pi \\cdot ${siTex(f, 'Hz')} \\cdot ${siTex(L, 'H')} = ${siTex(XL, 'Ω')},\\quad X_C = \\frac{1}{2\\pi f C} = ${siTex(XC, 'Ω')}${s.RL ? `,\\quad Z_L = \\sqrt{R_L^2 + X_L^2} = ${siTex(ZL, 'Ω')}` : ''}`,
      nota: 'En paralelo todas tienen la tensión de la fuente.',
    },
    {
      tex: `I_R = \\frac{V_0}{R} = \\frac{${v}}{${siTex(R, 'Ω')}} = ${siTex(r.R.I0, 'A')},\\quad I_L = \\frac{V_0}{${s.RL ? 'Z_L' : 'X_L'}} = ${siTex(r.L.I0, 'A')},\\quad I_C = \\frac{V_0}{X_C} = ${siTex(r.C.I0, 'A')}`,
      nota: `La de R va a la par de la tensión, la de L se retrasa ${s.RL ? 'menos de ' : ''}un cuarto de vuelta y la de C se adelanta un cuarto.`,
    },
    {
      tex: `I_0 = V_0\\sqrt{G^2 + B^2} = ${v}\\cdot\\sqrt{(${cifTex(G, 4)})^2 + (${cifTex(cero(B, Math.abs(G) + s.w * C), 4)})^2}\\ \\mathrm{S} = ${siTex(s.I0, 'A')},\\quad Z = \\frac{V_0}{I_0} = ${siTex(s.Z, 'Ω')}`,
      nota: 'G es lo que deja pasar a la par de la tensión (en R, y en la resistencia de la bobina), y B lo que queda de C menos L: las corrientes de L y C van al revés y se restan.',
    },
    {
      tex: `\\varphi = -\\arctan\\frac{B}{G} = ${texGrados(s.phi)}`,
      nota: `Aquí ${desfase(s.phi)}.`,
    },
  ];
}

export function paralelo(lab: CircuitosLab, p: Partes): ResultadoLab {
  const T = coloresCircuito();
  // A field that yields no number means an ideal coil, of 0 Ω.
  const RL = lab.numeroEn('RL3', 'ohm', true) ?? 0;
  if (RL < 0) throw new Error('La resistencia de la bobina no puede ser negativa.');
  const s = Circuitos.paraleloAC(p.R, p.L, p.C, p.V, p.f, RL);
  const esquema = esquemaParalelo(T, {
    fuente: `V₀ = ${si(p.V, 'V')}`,
    fuente2: `f = ${si(p.f, 'Hz')}`,
    R: si(p.R, 'Ω'),
    L: si(p.L, 'H'),
    C: si(p.C, 'F'),
  });
  // Testing `caso` also narrows `s` to `Viva` for everything after this block. The answer given
  // here has no `anim`, and the objects whose id starts with `ip` are taken out, so the schematic
  // stays still.
  if (p.R === 0 || s.caso !== null) {
    return {
      aviso:
        'Con R = 0 esa rama es un cable de un lado a otro de la fuente: un cortocircuito. La corriente no tendría límite. Pon una R mayor que 0.',
      resultados: [{ rot: 'impedancia', txt: '0 Ω', clase: 'warn' }, resonancia(s)],
      objetos: esquema.objs.filter((o) => !o.id?.startsWith('ip')),
      vista: VISTA_PARALELO,
      claveVista: 'corto',
      opcionesPlano: SIN_EJES,
    };
  }
  const r = ramasDe(s);
  // The animation wants charge, the integral of this current. Integrating I0·sin(ωt + fase) gives
  // (I0/ω)·sin(ωt + fase − π/2), so the same function serves, read a quarter of a period earlier
  // and divided by ω.
  const i = corrienteDe(s, r);
  return {
    resultados: fichas(s, r),
    pasos: pasos(s, r, p),
    nota: `En resonancia las corrientes de la bobina y del condensador se anulan fuera de ellos: van y vienen entre los dos, y la fuente solo da la de R${RL ? ' y lo que gasta la resistencia de la bobina' : ''}.`,
    ...enMarcha(lab, {
      ...{ partes: p, T, w: s.w, I0: s.I0, esquema, vista: VISTA_PARALELO, firma: ['paralelo', RL] },
      // a quarter of a turn behind its current
      carga: (t, rama) => i(t - Math.PI / (2 * s.w), rama) / s.w,
      // Each reading is compared with its own peak, so a sine passing through 0 is written as 0
      // and not as a rounding residue, even when one branch carries far less than another.
      lecturas: (t) => ({
        fuente: `v = ${si(cero(s.V0 * Math.sin(s.w * t), s.V0), 'V', 3)}`,
        ...Object.fromEntries(TODAS.map((k) => [k, `i_${k} = ${si(cero(i(t, k), r[k].I0), 'A', 3)}`])),
        i: `i = ${si(cero(i(t), s.I0), 'A', 3)}`,
      }),
      fasores: fasores(s, r, lab.val('cad3') !== '0', T),
      ...curvas(s, r, lab.val('g3'), T),
    }),
  };
}
