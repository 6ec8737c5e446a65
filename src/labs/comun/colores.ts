import { rgbaDe } from '../../kits/color';
import { LabRegion } from '../../regions/lab';

/** The colours of drawings by their usual roles. To read in every calculation: they follow the theme. */
export const colores = () => {
  const { tok } = LabRegion;
  return {
    /** What is studied; what goes with it; what is right; what stands out or is wrong. */
    a: tok('--accent', '#1f4fb5'),
    b: tok('--copper', '#b4611d'),
    c: tok('--ok', '#1e7f5c'),
    d: tok('--bad', '#b8322a'),
    /** Auxiliary lines, and ink. */
    s: tok('--ink-4', '#607185'),
    tinta: tok('--ink', '#16202b'),
    w: tok('--warn', '#b4611d'),
  };
};

export type Colores = ReturnType<typeof colores>;

/**
 * The colour with an opacity, as «rgba(31,79,181,0.2)»; with `cifras` decimals as «rgba(31, 79, 181, 0.20)». `siNo` stands
 * in for a colour that cannot be read; where neither can, it comes back as it is.
 */
export function rgba(color: string, alfa: number): string | undefined;
export function rgba(color: string, alfa: number, siNo: string, cifras?: number): string;
export function rgba(color: string, alfa: number, siNo: string | undefined, cifras?: number): string | undefined;
export function rgba(color: string, alfa: number, siNo?: string, cifras?: number): string | undefined {
  const canales = rgbaDe(color) ?? (siNo === undefined ? null : rgbaDe(siNo));
  if (!canales) return siNo;
  const rgb = canales.slice(0, 3).map(Math.round);
  return cifras === undefined ? `rgba(${[...rgb, alfa]})` : `rgba(${[...rgb, alfa.toFixed(cifras)].join(', ')})`;
}
