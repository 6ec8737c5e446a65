/*
 * Computes the nth power or the n nth roots of a complex number and shows them by way of the polar
 * form. `potencias` reads and checks the input, then hands over to `potencia` or `raices`, which
 * both open their steps with `aPolar`. Each has its own upper limit for n and its own treatment of
 * zero. Angles are kept unreduced while they are being explained, and only then is the equivalent
 * in (−180°, 180°] set beside them, so the reader sees where the turns went.
 */
import { volado } from '../../core/comun/texto';
import { Complejos } from '../../math/algebra/complejos';
import { GaussJordan } from '../../math/algebra/gauss-jordan';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, linea, ptsCirculo, puntos } from '../comun';
import type { ComplejosLab } from '.';
import { arco, nombra, punto, vector, vistaPara } from './dibuja';
import {
  base,
  entero,
  equivale,
  girado,
  grados,
  parGrados,
  polarTxt,
  real,
  reduce,
  signo,
  solo,
  vale,
  type Z,
  zcampo,
  ztex,
  zvale,
} from './escribe';

const { cif } = LabRegion;
const { C, limpio, modulo, polar } = Complejos;

const [MAX_POTENCIA, MAX_INDICE] = [60, 24];
/** A number so much larger than its roots would leave them as a speck. */
const LEJOS = 2.5;

/** The first step of both: the number in polar form. */
function aPolar(z: Z): PasoLab {
  const { r, grados: g } = polar(z);
  return {
    tex: `z = ${ztex(z)}${r === 0 ? '' : ` = ${real(r)} \\,\\angle\\, ${grados(g)}`}`,
    nota: 'Primero se pasa a polar: en polar las potencias y las raíces son inmediatas.',
  };
}

/**
 * The order of the tests matters: zero would otherwise count as a modulus below 1. The tolerance
 * lets a modulus that rounding has moved slightly off 1 still count as the unit circle.
 */
function notaPotencia(r: number, esReal: boolean): string {
  if (r === 0) return '0 elevado a cualquier n positivo es 0.';
  if (Math.abs(r - 1) < 1e-9) return '|z| = 1: todas las potencias quedan sobre la circunferencia unidad.';
  const por = esReal ? 'sobre el eje real' : 'en espiral';
  return r < 1
    ? `|z| < 1: las potencias se acercan al origen ${por}.`
    : `|z| > 1: las potencias se alejan del origen ${por}.`;
}

function potencia(z: Z, n: number, T: Colores): ResultadoLab {
  if (n > MAX_POTENCIA) {
    throw new Error('Con n tan grande el número se sale de la escala del dibujo: usa n ≤ 60.');
  }
  const { r, grados: g } = polar(z);
  const w = Complejos.potencia(z, n);
  // Catches both ends of the number range. A modulus of 1e6 to the 60th overflows to infinity, and
  // 1e-6 to the 60th vanishes to 0 although z is not zero. A true zero passes, because then both
  // sides of the comparison hold.
  if (!Number.isFinite(modulo(w)) || (modulo(w) === 0) !== (r === 0)) {
    throw new Error(`z${volado(n)} es demasiado ${r > 1 ? 'grande' : 'pequeño'} para calcularlo: usa un n menor.`);
  }
  // Left unreduced so that the step can show the whole rotation: 1+i to the 5th gives 5 · 45° =
  // 225°, followed by its equivalent −135°.
  const G = limpio(n * g);
  // with rounded numbers on either side both are only about the same
  const igual = entero(r, 6) && entero(modulo(w), 6) && signo(g) === '=' ? '=' : '\\approx';
  const pasos: PasoLab[] =
    r === 0
      ? []
      : [
          {
            tex: `z^{${n}} = r^{${n}}(${girado(`${n}\\theta`)})`,
            nota: 'Fórmula de De Moivre: el módulo se eleva a n y el argumento se multiplica por n.',
          },
          {
            tex: `= ${base(r)}^{${n}} \\,\\angle\\, (${n} \\cdot ${parGrados(g)}) ${igual} ${real(modulo(w))} \\,\\angle\\, ${grados(G)}${equivale(G)}`,
            ...(Math.abs(reduce(G) - G) > 1e-9 && {
              nota: 'El ángulo se reduce a (−180°, 180°] quitando vueltas completas de 360°.',
            }),
          },
          { tex: zvale(w) },
        ];
  // The powers strictly between z and zⁿ: n = 5 gives z², z³ and z⁴. For n = 1 or 2 the list is
  // empty and no points are drawn. They also count towards the window, as for |z| < 1 or > 1 they
  // trace the path to the result.
  const medias = Array.from({ length: Math.max(0, n - 2) }, (_, k) => Complejos.potencia(z, k + 2));
  return {
    resultados: [
      { rot: `z${volado(n)}`, tex: solo(zvale(w)), copia: zcampo(w), clase: 'ok' },
      ...(r === 0 ? [] : [{ rot: 'polar', txt: polarTxt(w) }]),
    ],
    pasos: [aPolar(z), ...pasos],
    objetos: [
      vector('z', z, T.a, { nombre: 'z', grosor: 2.6 }),
      ...(medias.length
        ? [puntos('inter', medias.map(punto), T.s, { radio: 3.5, nombre: 'z², z³, …', leyenda: false })]
        : []),
      vector('w', w, T.c, { nombre: `z${volado(n)}`, grosor: 3 }),
      nombra('rw', w, `z${volado(n)}`, T.c),
    ],
    vista: vistaPara([z, w, ...medias]),
    nota: notaPotencia(r, z.im === 0),
  };
}

/** How the roots lie round the origin. */
function dondeEstan(n: number): string {
  // One or two points make no polygon, so those cases get their own wording.
  if (n === 1) return 'Con n = 1 la única raíz es el propio z.';
  if (n === 2) return 'Hay exactamente dos raíces, y son opuestas: el mismo módulo, y 180° entre las dos.';
  return 'Hay exactamente n raíces, todas con el mismo módulo y separadas 360°/n: los vértices de un polígono regular.';
}

function raices(z: Z, n: number, T: Colores): ResultadoLab {
  if (n > MAX_INDICE) throw new Error('Más de veinticuatro raíces ya no se distinguen en el dibujo: usa n ≤ 24.');
  const { r, theta, grados: g } = polar(z);
  const suyo = vector('z', z, T.a, { nombre: 'z', grosor: 2.6 });
  // Zero has no angle to divide, so it leaves before any root is computed. The stand-alone 1+i
  // passed to the window yields a view of ±1.25 on both axes.
  if (r === 0) {
    return {
      resultados: [{ rot: 'w₀', tex: '0' }],
      pasos: [aPolar(z), { txt: '0 solo tiene una raíz n-ésima, que es 0 (las n raíces coinciden).' }],
      objetos: [suyo],
      vista: vistaPara([C(1, 1)]),
      aviso: 'z = 0: sus n raíces son todas 0, no hay circunferencia que dibujar.',
    };
  }
  const ws = Complejos.raices(z, n);
  // All roots share one modulus, so the first gives the radius for the circle and the arcs.
  // Reading `ws[0]` relies on n being at least 1, which `potencias` checks beforehand.
  const ro = modulo(ws[0]!);
  const raiz = (de: string): string => (n === 2 ? `\\sqrt{${de}}` : `\\sqrt[${n}]{${de}}`);
  // The angle of root k in degrees, not reduced: for 1+i and n = 3 they are 15°, 135° and 255°.
  const anguloDe = (k: number): number => limpio((g + 360 * k) / n);
  // The first root is repeated at the end so that the line closes into a polygon.
  const cerrado = [...ws, ws[0]!].map(punto);
  // In radians, unlike `anguloDe`. One arc runs from the real axis to this angle, the other from
  // here to the next root, at radii 0.45 and 0.7 of the circle so that they stay apart. A positive
  // real z makes it 0, and the first arc is left out.
  const t0 = theta / n;
  // The window drops z when its modulus exceeds 2.5 times that of the roots. For z = 1000 and n =
  // 3 the roots have modulus 10, so only they set the view, though the arrow of z is still among
  // the objects. With 1+i the ratio is about 1.26 and z stays in.
  return {
    resultados: ws.map((w, k) => ({ rot: `w${GaussJordan.sub(k)}`, tex: solo(zvale(w, 4)), copia: zcampo(w) })),
    pasos: [
      aPolar(z),
      {
        tex: `${raiz('z')} = ${raiz('r')}\\left(${girado(`\\frac{\\theta + 360^{\\circ} k}{${n}}`)}\\right),\\quad k = ${n < 4 ? Array.from({ length: n }, (_, k) => k).join(', ') : `0, 1, \\ldots, ${n - 1}`}`,
        nota: dondeEstan(n),
      },
      {
        tex: `${raiz(real(r))} ${vale(ro)},\\quad \\frac{\\theta}{${n}} = \\frac{${grados(g)}}{${n}} ${signo(g / n)} ${grados(g / n)},\\quad \\frac{360^{\\circ}}{${n}} ${signo(360 / n)} ${grados(360 / n)}`,
      },
    ],
    tabla: {
      cab: ['k', 'ángulo (θ + 360°k)/n', 'raíz', 'polar'],
      filas: ws.map((w, k) => {
        // The table keeps the formula's angle and adds the reduced one only where they differ:
        // 255° is followed by −105°.
        const a = anguloDe(k);
        const menor = reduce(a);
        const otro = Math.abs(menor - a) > 1e-9 ? ` (= ${cif(menor)}°)` : '';
        return [k, `${cif(a)}°${otro}`, { tex: solo(zvale(w, 4)) }, polarTxt(w)];
      }),
    },
    objetos: [
      linea('circ', ptsCirculo([0, 0], ro, 96), T.s, {
        grosor: 1.2,
        estilo: 'dash',
        leyenda: false,
        nombre: 'circunferencia ⁿ√r',
      }),
      linea('poli', cerrado, T.c, { grosor: 1.2, estilo: 'dash', leyenda: false, nombre: 'polígono de las raíces' }),
      suyo,
      ...ws.map((w, k) =>
        vector(`w${k}`, w, T.c, {
          grosor: 2,
          grupo: 'raices',
          ...(k === 0 ? { nombre: 'raíces' } : { leyenda: false }),
        }),
      ),
      ...ws.map((w, k) => nombra(`rw${k}`, w, `w${GaussJordan.sub(k)}`, T.c)),
      ...(Math.abs(t0) > 1e-9 ? arco('arcT', 0.45 * ro, 0, t0, `θ/n = ${cif(g / n, 4)}°`, T.b) : []),
      ...(n > 1 ? arco('arcN', 0.7 * ro, t0, (2 * Math.PI) / n, `360°/n = ${cif(360 / n, 4)}°`, T.d) : []),
    ],
    vista: vistaPara(r > LEJOS * ro ? ws : [z, ...ws]),
  };
}

/** Powers and roots by De Moivre's formula. */
export function potencias(lab: ComplejosLab, T: Colores): ResultadoLab {
  const z = lab.complejo('zp');
  const n = lab.entero('n');
  // Both branches rely on this: the roots divide by n and need at least one element.
  if (n < 1) throw new Error('n debe ser un entero de 1 en adelante.');
  // Any selection other than `potencia` leads to the roots, which is also the field's default.
  return lab.val('que') === 'potencia' ? potencia(z, n, T) : raices(z, n, T);
}
