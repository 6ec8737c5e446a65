import { hexDe, luminancia, razon, rgbaDe } from '../../../kits/color';
import { ColorOnda } from '../../../math/fisica/color-onda';
import { Espectros } from '../../../math/fisica/espectros';
import { LabRegion } from '../../../regions/lab';
import type { OpticaLab } from '..';
import type { ColoresOptica } from '../comun/colores';

const { cif } = LabRegion;

/** One colour of a light, and how much of it there is. */
export interface Luz {
  nm: number;
  peso: number;
}

export interface Fuente {
  nombre: string;
  clase: 'una' | 'blanca' | 'lampara';
  luces: Luz[];
  /** The wavelength for which the figures are given, in nm. */
  ref: number;
}

/** White light is so many of its colours, and figures are given for one in its middle. */
const [PASO, MEDIO] = [10, 550];
/** Lines this much weaker than the strongest are not seen beside it; nor are more than so many. */
const [DEBIL, MAX_RAYAS] = [0.01, 30];

/** The elements that are sold as lamps. */
export const LAMPARAS = ['Na', 'Hg', 'H', 'He', 'Ne', 'Cd'] as const;

const BLANCA: readonly Luz[] = Array.from({ length: (ColorOnda.VIS1 - ColorOnda.VIS0) / PASO + 1 }, (_, k) => ({
  nm: ColorOnda.VIS0 + PASO * k,
  peso: 1,
}));

function lampara(simbolo: string): Fuente {
  const rayas = Espectros.rayas(simbolo);
  const mayor = Math.max(...rayas.map((r) => r.I));
  const fuertes = rayas
    .filter((r) => r.I >= DEBIL * mayor)
    .sort((a, b) => b.I - a.I)
    .slice(0, MAX_RAYAS);
  const luces = fuertes.map((r) => ({ nm: r.nm, peso: r.I / mayor })).sort((a, b) => a.nm - b.nm);
  const nombre = `lámpara de ${Espectros.ELEMENTOS[simbolo]!.nombre}`;
  return { nombre, clase: 'lampara', luces, ref: fuertes[0]!.nm };
}

/** The light of a tab, by its selector and its field for a wavelength. */
export function fuenteDe(lab: OpticaLab, cual: 'afu' | 'dfu', lam: 'alam' | 'dlam'): Fuente {
  const elegida = lab.val(cual);
  if (elegida === 'blanca') return { nombre: 'luz blanca', clase: 'blanca', luces: [...BLANCA], ref: MEDIO };
  if (LAMPARAS.some((s) => s === elegida)) return lampara(elegida);
  const nm = lab.numeroEn(lam, 'nm');
  if (!(nm > 0)) throw new Error('La longitud de onda tiene que ser positiva.');
  const color = ColorOnda.esVisible(nm) ? `luz de un color: ${ColorOnda.nombre(nm)}` : ColorOnda.nombre(nm);
  return { nombre: color, clase: 'una', luces: [{ nm, peso: 1 }], ref: nm };
}

/** The curves that stand for a light: one, or some of its colours. */
export function representantes({ clase, luces }: Fuente): Luz[] {
  if (clase === 'blanca') return luces.filter(({ nm }) => nm === 450 || nm === 550 || nm === 650);
  return luces
    .toSorted((a, b) => b.peso - a.peso)
    .slice(0, 5)
    .sort((a, b) => a.nm - b.nm);
}

/** How well a curve, and a text, stand out from the paper. */
const [CURVA, LETRA] = [2.6, 4.5];

/** The colour of a wavelength as ink: on dark paper lighter than on light one. */
export function colorDe(nm: number, T: ColoresOptica, minimo = CURVA): string {
  const puro = rgbaDe(ColorOnda.trazo(nm) ?? T.s);
  if (!puro) return T.s;
  const oscuro = (luminancia(T.tinta) ?? 0) > 0.4;
  const [papel, hacia] = oscuro ? ['#18212c', 255] : ['#ffffff', 0];
  for (let k = 0; ; k += 0.06) {
    const color = hexDe(puro.slice(0, 3).map((c) => Math.round(c + (hacia - c) * k)));
    if (razon(color, papel) >= minimo || k > 0.9) return color;
  }
}

export const letraDe = (nm: number, T: ColoresOptica): string => colorDe(nm, T, LETRA);

export const avisoInvisible = ({ ref }: Fuente): string | null =>
  ColorOnda.esVisible(ref)
    ? null
    : `λ = ${cif(ref, 5)} nm cae fuera del visible (380–780 nm): el patrón existe, pero el ojo no lo ve. La pantalla se dibuja en gris para no fingir un color que nadie vería.`;

/** Whether the screen is far enough for Fraunhofer's pattern, as a chip and, when it is not, as a warning. */
export function fresnel(W: number, cual: string, nm: number, L: number) {
  const F = (W * W) / (nm * 1e-9 * L);
  const [enMm, valor] = [1000 * W, Number(F.toPrecision(3))];
  const cerca = F > 0.3;
  return {
    chip: {
      rot: 'número de Fresnel F = W²/(λL)',
      tex: `W = ${LabRegion.cifTex(enMm, 4)}\\ \\text{mm}\\ \\Rightarrow\\ F = ${LabRegion.cifTex(valor, 3)}`,
      title:
        'La imagen de Fraunhofer necesita F ≪ 1. W es el ancho de la rendija, la separación d de la doble rendija o el ancho de la red, N·d',
      ...(cerca && { clase: 'bad' }),
    },
    aviso: cerca
      ? `Número de Fresnel F = ${cif(valor, 3)} > 0,3 (W = ${cual} = ${cif(enMm, 4)} mm): a L = ${cif(L, 4)} m esto NO es régimen de Fraunhofer. El patrón y las cifras son los del plano focal de una lente de f = L; sin lente, a esta distancia, se vería un patrón de Fresnel distinto.`
      : null,
  };
}
