import type { Duda } from './lecturas';

const MENOR: Readonly<Record<string, string>> = { h: 'min', min: 's' };
const TIEMPO = /(?<![\d}])(\d+)\{,\}([0-5]\d)(?:\\,)*(min|h)(?![a-zA-Z])/g;

/** «5'30 min», whose high comma the field has written as a decimal one, and the same as minutes and seconds. */
export function minutosConComaAlta(latex: string): Duda[] | null {
  const [hallado] = latex.matchAll(TIEMPO);
  if (!hallado) return null;
  const [, entero, resto, unidad] = hallado as unknown as [string, string, string, 'min' | 'h'];
  const tiempo = `${entero} ${unidad} ${Number(resto)} ${MENOR[unidad]}`;
  return [
    {
      aviso: `«${entero}'${resto} ${unidad}» se leyó como ${entero},${resto} ${unidad}, con coma decimal, no como ${tiempo}.`,
      aLaVista: true,
      otra: {
        boton: `Son ${tiempo}`,
        latex: latex.replace(
          TIEMPO,
          (_, a: string, b: string, u: string) =>
            String.raw`\left(${a}\,\mathrm{${u}}+${Number(b)}\,\mathrm{${MENOR[u]}}\right)`,
        ),
        ayuda: 'El apóstrofo se leyó como la coma decimal: pulsa si separaba horas, minutos o segundos',
      },
    },
  ];
}
