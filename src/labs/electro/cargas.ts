/*
 * Works out the electric field, potential and force at a point P due to a set of point charges,
 * and draws them over the plane. Positions are typed and drawn in the user's unit, while the
 * physics runs in metres, so the factor f converts on the way in and back out. The field is
 * computed once at P and shared by the chips, steps, table and arrows. If P lies on a charge the
 * field has no value there, and all but a warning chip and the drawing of the plane falls away.
 */
import type { P2, Ventana } from '../../kits/plano/tipos';
import { type Campo, Electrostatica } from '../../math/fisica/electrostatica';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { puntos, texto } from '../comun';
import type { ElectroLab } from '.';
import {
  colorDe,
  conNombre,
  enMetros,
  lineasDeCampo,
  miradaDe,
  objetosCargas,
  type Tinta,
  vectoresDelPlano,
  vistaCon,
} from './dibujo';
import type { CargaLab } from './lista';
import { sci, sciTex } from './numeros';

const { cif, cifTex } = LabRegion;
/**
 * Microcoulombs to coulombs: charges are typed and labelled in µC, but forces and fields need C.
 */
const MICRO = 1e-6;

/** The arrows of more charges have no names, or these would cover them. */
const CON_NOMBRE = 6;
/** Beside the others an arrow shorter than this is none. */
const NADA = 0.004;
/** The longest arrow at P as a share of the height, where the field is weak and where it is strong. */
const [CORTA, LARGA] = [0.12, 0.36];

/**
 * What the functions below share about the point. P is in the user's unit and q0 in µC, whereas c
 * was computed from metres, so its numbers are in SI units.
 */
interface EnP {
  P: P2;
  q0: number;
  c: Campo;
}

/** How long an arrow is for one N/C. All at P share it; the longest grows as the field does. */
function escalaEnP({ c }: EnP, cs: readonly CargaLab[], vista: Ventana): number {
  // The total can be smaller than its parts when they cancel, so the parts are included; otherwise
  // one of them could run far off the plot.
  const mayor = Math.max(c.E, ...c.partes.map((p) => p.E));
  const lado = Electrostatica.escalaDe(cs);
  // A yardstick for what counts as strong: the field the charges would give together, ignoring
  // signs, from a distance equal to the size of their layout.
  const usual = cs.reduce((s, { q }) => s + Electrostatica.K * Math.abs(q), 0) / lado ** 2;
  // The share of the height rises smoothly from 0.12 towards 0.36. When mayor equals usual it is
  // 0.12 + 0.24 / 2 = 0.24, so on a window 10 high the longest arrow is 2.4. Dividing by mayor
  // turns that into length per N/C.
  return ((vista.y1 - vista.y0) * (CORTA + ((LARGA - CORTA) * mayor) / (mayor + usual))) / mayor;
}

function flechasEnP(en: EnP, cs: readonly CargaLab[], vista: Ventana, porCarga: boolean, T: Tinta): ObjetoPlano[] {
  const { P, q0, c } = en;
  const k = escalaEnP(en, cs, vista);
  // With no field from any charge the scale divides by 0 and isn't finite, so there is nothing to
  // draw.
  if (!Number.isFinite(k)) return [];
  const hasta = (Ex: number, Ey: number, veces = 1): P2 => [P[0] + k * Ex * veces, P[1] + k * Ey * veces];
  // A single charge's field is the total field, and its arrow would lie under the main one.
  const partes = porCarga && c.partes.length > 1 ? c.partes : [];
  // Just the sign of q₀ reaches the drawing. The force arrow is 0.7 times as long as that of E,
  // and reversed for a negative charge; its length says nothing about newtons.
  const F = Math.sign(q0);
  // Fields that cancel can leave a tiny remainder from rounding. If the largest part is 1000 N/C,
  // a total of 4 N/C or less gets no arrow.
  const hayE = c.E > NADA * Math.max(...c.partes.map((p) => p.E));
  return [
    ...(q0 && hayE
      ? conNombre('F', P, hasta(c.Ex, c.Ey, 0.7 * F), T.b, 'fuerza sobre q₀', 'F', { grosor: 5.5, alpha: 0.85 })
      : []),
    ...partes.flatMap((p) =>
      conNombre(
        `e${p.i}`,
        P,
        hasta(p.Ex, p.Ey),
        colorDe(cs[p.i]!, T),
        `campo de q${p.i + 1}`,
        cs.length > CON_NOMBRE ? '' : `E_${p.i + 1}`,
        {
          grosor: 1.8,
        },
      ),
    ),
    ...(hayE ? conNombre('E', P, hasta(c.Ex, c.Ey), T.c, 'campo total en P', 'E', { grosor: 3 }) : []),
  ];
}

const grados = (a: number): string => (Number.isNaN(a) ? '—' : `${cif(Number(a.toPrecision(4)), 4)}°`);
const par = (x: number, y: number): string => `(${sci(x)}; ${sci(y)})`;

function fichas({ q0, c }: EnP, nulos: readonly P2[] | null, unidad: string): ChipLab[] {
  // encima is the index of the charge P lies on, or negative if there is none. No other chip makes
  // sense there, so this one is returned alone.
  if (c.encima >= 0) return [{ rot: 'E en P', txt: `— (P está sobre la carga q${c.encima + 1})`, clase: 'bad' }];
  // Keeps its sign; the size shown uses the absolute value, and the direction is worked out from
  // the sign of q0. For a negative charge the angle turns by 180° towards zero: 30° becomes −150°,
  // and −30° becomes 150°. A null list of zero points means no search was made and omits the chip,
  // while an empty one says that none is in view.
  const F = q0 * MICRO;
  return [
    { rot: 'E en P', txt: `${sci(c.E)} N/C`, clase: 'ok' },
    {
      rot: 'dirección',
      txt: c.E > 0 ? grados(c.angulo) : '— (E = 0)',
      title: 'Medida desde el eje x, en contra del reloj',
    },
    { rot: '(E_x; E_y)', txt: `${par(c.Ex, c.Ey)} N/C` },
    { rot: 'V en P', txt: `${sci(c.V)} V` },
    ...(q0
      ? [
          { rot: 'F = q₀E', txt: `${sci(Math.abs(F) * c.E)} N`, clase: 'ok' },
          {
            rot: 'hacia',
            txt: c.E > 0 ? grados(q0 > 0 ? c.angulo : c.angulo > 0 ? c.angulo - 180 : c.angulo + 180) : '—',
          },
        ]
      : []),
    ...(nulos
      ? [
          {
            rot: 'E = 0 en',
            txt: nulos.length
              ? `${nulos
                  .slice(0, 3)
                  .map(([x, y]) => par(x, y))
                  .join(', ')} ${unidad}${nulos.length > 3 ? `, y ${nulos.length - 3} más` : ''}`
              : 'ningún punto a la vista',
          },
        ]
      : []),
  ];
}

/** How the field of each charge is worked out by hand, and how they are added. */
function pasos({ P, q0, c }: EnP, cs: readonly CargaLab[], unidad: string): PasoLab[] {
  const k = sciTex(Electrostatica.K);
  const deCada = c.partes.map((p): PasoLab => {
    // These are the values as typed, in µC and the user's unit, so the worked step shows the
    // reader's own numbers; r and E come from the SI computation.
    const { qu, xu, yu } = cs[p.i]!;
    const i = `_{${p.i + 1}}`;
    // Six significant digits remove subtraction noise: 0.3 − 0.1 gives 0.19999999999999998 and is
    // written as 0.2.
    const [dx, dy] = [P[0] - xu, P[1] - yu].map((d) => TexFmt.base(cifTex(Number(d.toPrecision(6)), 4)));
    return {
      tex: `r${i} = \\sqrt{${dx}^2 + ${dy}^2}\\ \\text{${unidad}} = ${sciTex(p.r)}\\ \\text{m},\\quad E${i} = \\frac{k\\,|q${i}|}{r${i}^2} = \\frac{${k} \\cdot ${sciTex(Math.abs(qu) * MICRO)}}{${TexFmt.base(sciTex(p.r))}^2} = ${sciTex(p.E)}\\ \\text{N/C},\\quad \\vec E${i} = \\left(${sciTex(p.Ex)};\\ ${sciTex(p.Ey)}\\right)\\ \\text{N/C}`,
      nota: `q${p.i + 1} es ${qu > 0 ? 'positiva: su campo se aleja de ella' : 'negativa: su campo va hacia ella'}. Sus componentes son E${'·'}Δx/r y E${'·'}Δy/r${qu > 0 ? '' : ', con el signo cambiado'}.`,
    };
  });
  const suma: PasoLab = {
    tex: `\\vec E = \\sum \\vec E_i = \\left(${sciTex(c.Ex)};\\ ${sciTex(c.Ey)}\\right)\\ \\text{N/C},\\quad E = \\sqrt{E_x^2 + E_y^2} = ${sciTex(c.E)}\\ \\text{N/C}`,
    nota:
      c.E > 0
        ? 'Se suman las componentes, no los tamaños.'
        : 'Los campos se anulan: una carga puesta en P no sentiría ninguna fuerza.',
  };
  // Built in any case but added to the steps just when q₀ isn't 0.
  const fuerza: PasoLab = {
    tex: `F = |q_0|\\,E = ${sciTex(Math.abs(q0) * MICRO)} \\cdot ${sciTex(c.E)} = ${sciTex(Math.abs(q0) * MICRO * c.E)}\\ \\text{N}`,
    nota: !c.E
      ? 'Sin campo no hay fuerza, sea cual sea la carga.'
      : q0 > 0
        ? 'q₀ es positiva: F va en el sentido de E.'
        : 'q₀ es negativa: F va en contra de E.',
  };
  return [...deCada, suma, ...(q0 ? [fuerza] : [])];
}

function tabla({ c }: EnP, cs: readonly CargaLab[]): ResultadoLab['tabla'] {
  const fila = (p: Campo['partes'][number]) => [
    `q${p.i + 1} = ${cif(cs[p.i]!.qu, 4)} µC`,
    ...[p.r, p.E, p.Ex, p.Ey, p.V].map((v) => sci(v)),
  ];
  // The distance cell stays blank, since distances to different charges have no meaningful sum. E
  // is the size of the vector sum, not the sum of the column above it.
  const total = ['suma', '', c.E, c.Ex, c.Ey, c.V].map((v) => (typeof v === 'number' ? sci(v) : v));
  return {
    cab: ['carga', 'r (m)', 'E (N/C)', 'E_x (N/C)', 'E_y (N/C)', 'V (V)'],
    filas: [...c.partes.map(fila), total.map((txt) => ({ txt, clase: 'ok' }))],
  };
}

/** The field at P, charge by charge and all together. */
export function cargas(lab: ElectroLab, T: Tinta): ResultadoLab {
  const { cs, f, unidad } = lab._cargas();
  const P: P2 = [lab.numeroEn('px', unidad), lab.numeroEn('py', unidad)];
  const q0 = lab.numeroEn('q0', 'uC');
  const vista = vistaCon(cs, P);
  // P is multiplied by f to reach metres, as the field function works in SI units.
  const en: EnP = { P, q0, c: Electrostatica.campo(cs, P[0] * f, P[1] * f) };
  const mirada = miradaDe(lab, vista);
  const lineas = lab.val('vlin') === '1' ? lineasDeCampo(cs, mirada, f, T) : null;
  // under a hand that drags a charge they can wait
  const busca = lab.val('vnul') === '1' && !lab.mano.mueve;
  // The search runs in metres and its points are divided by f to go back on the plot. While a
  // charge is being dragged the result is null, so the chip disappears instead of claiming there
  // are no zeros.
  const nulos = busca ? Electrostatica.puntosNulos(cs, enMetros(mirada, f)).map(([x, y]): P2 => [x / f, y / f]) : null;
  // False when P sits on a charge; steps, table and the arrows at P are then left out, as they
  // would need a finite distance.
  const hay = en.c.encima < 0;
  return {
    resultados: fichas(en, nulos, unidad),
    pasos: hay ? pasos(en, cs, unidad) : [],
    tabla: hay ? tabla(en, cs) : undefined,
    nota: lineas?.nota ?? undefined,
    objetos: [
      ...(lineas?.objetos ?? []),
      ...(lab.val('vvec') === '1' ? vectoresDelPlano(cs, mirada, f, T) : []),
      ...(nulos?.length
        ? [
            puntos('nulos', nulos, T.w, {
              simbolo: 'diamond',
              radio: 6,
              nombre: 'E = 0',
              leyenda: false,
              encuadrar: false,
            }),
          ]
        : []),
      puntos('p', [P], T.c, { simbolo: 'aro', radio: 11, drag: true, nombre: 'punto P', leyenda: false }),
      ...(hay ? flechasEnP(en, cs, vista, lab.val('vpar') === '1', T) : []),
      puntos('pc', [P], T.tinta, { radio: 3, seleccionable: false, leyenda: false }),
      texto('pt', P, 'P', T.tinta, {
        dx: -14,
        dy: 12,
        size: 12,
        seleccionable: false,
        leyenda: false,
        encuadrar: false,
      }),
      ...objetosCargas(cs, T, mirada),
    ],
    vista,
    opcionesPlano: {
      ejes: true,
      rejilla: true,
      menor: false,
      reglas: false,
      xlab: `x (${unidad})`,
      ylab: `y (${unidad})`,
    },
  };
}
