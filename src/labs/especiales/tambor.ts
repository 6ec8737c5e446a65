import { GaussJordan } from '../../math/algebra/gauss-jordan';
import { FuncionesEspeciales } from '../../math/calculo/funciones-especiales';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, escena } from '../comun';
import type { EspecialesLab } from '.';

const { cif, cifTex } = LabRegion;
const { sub } = GaussJordan;
const { cerosBessel, besselJY } = FuncionesEspeciales;

const [M_MAX, K_MAX] = [60, 200];
/** More points would take longer to draw than they show; the nodal lines are exact all the same. */
const PUNTOS_MAX = 60_000;

interface Modo {
  m: number;
  k: number;
  R: number;
  fase: number;
  /** cos of the phase. */
  cosF: number;
  /** The first k zeros of J_m; the last one is the mode's. */
  ceros: readonly number[];
  j01: number;
}

function lee(lab: EspecialesLab): Modo {
  const [m, k, R] = [lab.entero('tm'), lab.entero('tk'), lab.numero('tR')];
  const fase = lab.numeroEn('tfase', '°');
  const campo = (clave: 'tm' | 'tk' | 'tR'): string => `«${lab.rotDe(clave)}»`;
  if (m < 0)
    throw new Error(`${campo('tm')} = ${cif(m)} es negativo: m cuenta diámetros nodales, así que es 0, 1, 2, …`);
  if (m > M_MAX) throw new Error(`${campo('tm')} = ${cif(m)} pasa del tope ${M_MAX} del motor de Bessel.`);
  if (k < 1) throw new Error(`${campo('tk')} = ${cif(k)} no vale: k numera los ceros de J_m y empieza en 1.`);
  if (k > K_MAX) {
    throw new Error(
      `${campo('tk')} = ${cif(k)} es demasiado: con más de ${K_MAX} círculos nodales el dibujo no los resuelve.`,
    );
  }
  if (!(R > 0)) throw new Error(`${campo('tR')} tiene que ser positivo.`);
  const coseno = Math.cos((fase * Math.PI) / 180);
  return {
    m,
    k,
    R,
    fase,
    cosF: Math.abs(coseno) < 1e-12 ? 0 : coseno,
    ceros: cerosBessel(m, k),
    j01: cerosBessel(0, 1)[0]!,
  };
}

function chips({ m, k, R, fase, cosF, ceros, j01 }: Modo): ChipLab[] {
  const j = ceros.at(-1)!;
  const nombre = `j${sub(m)},${sub(k)}`;
  const fundamental = m === 0 && k === 1;
  const coletilla = fundamental
    ? ': este ES el modo fundamental, por eso vale 1'
    : ': no es un número entero, y por eso los sobretonos del tambor no son armónicos del fundamental';
  return [
    { rot: nombre, tex: cifTex(j, 10) },
    { rot: `λ = ${nombre}/R`, tex: cifTex(j / R, 8) },
    {
      rot: `f${sub(m)}${sub(k)} / f₀₁`,
      tex: cifTex(j / j01, 8),
      clase: 'ok',
      title: `cociente de ceros j_{m,k}/j_{0,1} = ${cif(j, 8)}/${cif(j01, 8)}${coletilla}`,
    },
    { rot: 'círculos nodales', txt: k - 1 },
    { rot: 'diámetros nodales', txt: m },
    {
      rot: 'frecuencia',
      tex: `f_{${m}${k}} = \\frac{v}{2\\pi R}\\,j_{${m},${k}} = ${cifTex(j / (2 * Math.PI * R), 6)}\\,v`,
      title: `v = √(tensión/densidad superficial) es la velocidad de las ondas en la membrana; con R = ${cif(R, 4)}`,
    },
    { rot: 'amplitud en el dibujo', pide: false, txt: `cos(ωt) = ${cif(cosF, 4)} (fase ${cif(fase, 4)}°)` },
  ];
}

/** Frequencies of the first modes beside the fundamental's. */
function tablaTex(j01: number): string {
  const filas = [0, 1, 2].map((mm) => [mm, ...cerosBessel(mm, 3).map((j) => cifTex(j / j01, 5))].join(' & '));
  return `\\begin{array}{c|ccc} m \\backslash k & 1 & 2 & 3 \\\\ \\hline ${filas.join(' \\\\ ')} \\end{array}`;
}

function notaDelModo({ m, k }: Modo): string {
  if (m === 0 && k === 1) return 'El modo dibujado, el fundamental: sin líneas nodales, solo el borde está quieto.';
  const circulos =
    k === 1 ? 'sin círculos nodales' : `${k - 1} círculo${k === 2 ? '' : 's'} nodal${k === 2 ? '' : 'es'}`;
  const donde = k > 1 ? ` en r = j_{${m},i}/j_{${m},${k}}·R (i < ${k})` : '';
  const diametros =
    m > 0
      ? ` y ${m} diámetro${m === 1 ? '' : 's'} nodal${m === 1 ? '' : 'es'} donde cos mθ = 0`
      : ', sin diámetros nodales (m = 0: simétrico)';
  return `El modo dibujado: ${circulos}${donde}${diametros}. En esas líneas la membrana no se mueve.`;
}

function pasosDe(M: Modo): PasoLab[] {
  const { m, k, R, ceros, j01 } = M;
  const j = ceros.at(-1)!;
  const cosM = m === 0 ? '' : m === 1 ? '\\,\\cos\\theta' : `\\,\\cos ${m}\\theta`;
  return [
    {
      tex: 'u_{tt} = v^2\\left(u_{rr} + \\frac{u_r}{r} + \\frac{u_{\\theta\\theta}}{r^2}\\right), \\qquad u(R, \\theta, t) = 0',
      nota: 'La ecuación de ondas para la altura u de la membrana, fija en el borde r = R.',
    },
    {
      tex: "u = R(r)\\,\\Theta(\\theta)\\,T(t): \\quad \\Theta'' + m^2\\Theta = 0, \\quad T'' + \\omega^2 T = 0, \\quad r^2R'' + rR' + (\\lambda^2r^2 - m^2)R = 0, \\quad \\lambda = \\frac{\\omega}{v}",
      nota: 'Separación de variables. Θ tiene que repetirse al dar la vuelta, así que m es un entero y Θ = cos mθ o sen mθ; la parte radial es la ecuación de Bessel de orden m en s = λr.',
    },
    {
      tex: 'R(r) = J_m(\\lambda r)',
      nota: 'Y_m se descarta porque en el centro se va al infinito: solo J_m es finita en r = 0.',
    },
    {
      tex: `J_m(\\lambda R) = 0 \\;\\Rightarrow\\; \\lambda = \\frac{j_{m,k}}{R} = \\frac{${cifTex(j, 8)}}{${cifTex(R, 4)}} = ${cifTex(j / R, 8)}`,
      nota: `El borde solo está quieto cuando λR es un cero de J_m; el k-ésimo cero da el modo (m, k): con m = ${m} y k = ${k}, j = ${cif(j, 10)}.`,
    },
    {
      tex: `f_{mk} = \\frac{\\omega}{2\\pi} = \\frac{v\\lambda}{2\\pi} = \\frac{v}{2\\pi R}\\,j_{m,k} \\qquad \\frac{f_{${m}${k}}}{f_{01}} = \\frac{j_{${m},${k}}}{j_{0,1}} = ${cifTex(j / j01, 8)}`,
      nota: 'La frecuencia es proporcional al cero. Los sobretonos de una cuerda son 2f, 3f, …; los de un tambor son j_{m,k}/j_{0,1} veces el fundamental, que no son múltiplos enteros: por eso su altura es menos definida.',
    },
    {
      tex: tablaTex(j01),
      nota: 'Las razones para m ≤ 2 y k ≤ 3: el modo (1,1) está a 1,593 del fundamental (ni la quinta, 1,5, ni la octava, 2) y el (2,1) a 2,136. En un timbal de verdad el aire y la rigidez del parche mueven estas razones hasta que (1,1), (2,1) y (3,1) quedan cerca de 1 : 1,5 : 2, y por eso un timbal da una nota y la membrana ideal no.',
    },
    { tex: `u = J_{${m}}(${cifTex(j / R, 6)}\\,r)${cosM}\\,\\cos\\omega t`, nota: notaDelModo(M) },
  ];
}

type Traza = Record<string, unknown>;

const vuelta = (r: number, n = 72): { x: number[]; y: number[]; z: number[] } => {
  const angulos = Array.from({ length: n + 1 }, (_, i) => (2 * Math.PI * i) / n);
  return { x: angulos.map((t) => r * Math.cos(t)), y: angulos.map((t) => r * Math.sin(t)), z: angulos.map(() => 0) };
};

/** Rings and angles that show every wave of the mode, as far as they can be drawn. */
function malla({ m, k }: Modo): { anillos: number; angulos: number; entera: boolean } {
  const [anillos, angulos] = [Math.max(60, 3 * k), Math.max(90, 6 * m)];
  const sobra = Math.sqrt((anillos * angulos) / PUNTOS_MAX);
  if (sobra <= 1) return { anillos, angulos, entera: true };
  return { anillos: Math.floor(anillos / sobra), angulos: Math.floor(angulos / sobra), entera: false };
}

function trazas(M: Modo, T: Colores): Traza[] {
  const { m, k, R, ceros, cosF } = M;
  const j = ceros.at(-1)!;
  const { anillos, angulos } = malla(M);
  const radios = Array.from({ length: anillos + 1 }, (_, i) => i / anillos);
  const alturas = radios.map((r) => besselJY(m, j * r).J * cosF);
  const giros = Array.from({ length: angulos + 1 }, (_, i) => (2 * Math.PI * i) / angulos);
  const red = (f: (i: number, t: number) => number): number[][] => radios.map((_, i) => giros.map((t) => f(i, t)));
  const z = red((i, t) => alturas[i]! * Math.cos(m * t));
  const alto = z.flat().reduce((a, b) => Math.max(a, Math.abs(b)), 0);
  const zMax = alto > 1e-9 ? alto : 1;
  const linea = { type: 'scatter3d', mode: 'lines', showlegend: false, hoverinfo: 'name' };
  const nodal = { ...linea, name: 'nodal', line: { color: T.tinta, width: 4 } };
  const diametros = Array.from({ length: m }, (_, i) => (Math.PI * (i + 0.5)) / m);
  return [
    {
      type: 'surface',
      name: 'u(r, θ)',
      x: red((i, t) => R * radios[i]! * Math.cos(t)),
      y: red((i, t) => R * radios[i]! * Math.sin(t)),
      z,
      cmin: -zMax,
      cmax: zMax,
      colorscale: [
        [0, T.a],
        [0.5, LabRegion.tok('--sunk', '#f4f1ec')],
        [1, T.b],
      ],
      showscale: false,
      opacity: 0.96,
      lighting: { ambient: 0.75, diffuse: 0.6, specular: 0.1, roughness: 0.9 },
      hoverinfo: 'z',
    },
    ...ceros.slice(0, k - 1).map((c) => ({ ...nodal, ...vuelta((R * c) / j) })),
    ...diametros.map((t) => ({
      ...nodal,
      x: [-R * Math.cos(t), R * Math.cos(t)],
      y: [-R * Math.sin(t), R * Math.sin(t)],
      z: [0, 0],
    })),
    { ...linea, name: 'borde r = R', line: { color: T.s, width: 3 }, ...vuelta(R) },
  ];
}

/** One mode of a round membrane, fixed at its rim. */
export function tambor(lab: EspecialesLab, T: Colores): ResultadoLab {
  const M = lee(lab);
  const lado = 1.1 * M.R;
  return {
    resultados: chips(M),
    pasos: pasosDe(M),
    escena3d: escena(trazas(M, T), { ejes: ['x', 'y', 'u'], alcance: [lado, lado, 1.1], ojo: [1.4, 1.2, 1] }),
    aviso: malla(M).entera
      ? undefined
      : 'Con tantas ondas la superficie no llega a dibujarlas todas: las líneas negras, que son las nodales, sí son exactas.',
    nota: 'La escena es z = J_m(j_{m,k} r/R)·cos mθ·cos ωt; las líneas negras son las nodales. Cambia la fase para ver la membrana oscilar entre las dos posiciones extremas.',
  };
}
