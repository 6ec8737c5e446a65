import { recuerda } from '../../../../core/unidades/memo';
import { esSustancia, sinNombresDe } from '../../../../kits/sustancias';

/**
 * «10 g CaCO₃·1 mol CaCO₃/100 g CaCO₃»: the formula without the names that only say of what, and which of them a sheet must
 * not have. Who writes one twice, above and below a stroke, means no variable of the sheet either.
 */
export const deSustancias = recuerda((latex: string): { latex: string; nombres: string[] } | null => {
  const veces = new Map<string, number>();
  const cuenta = (nombre: string): boolean => {
    const llano = nombre.replace(/[{}]/g, '');
    if (esSustancia(llano, true)) veces.set(llano, (veces.get(llano) ?? 0) + 1);
    return false;
  };
  sinNombresDe(latex, cuenta);
  const sobra = (nombre: string): boolean => esSustancia(nombre) || (veces.get(nombre.replace(/[{}]/g, '')) ?? 0) > 1;
  const otro = sinNombresDe(latex, sobra);
  const nombres = [...veces].flatMap(([n, cuantas]) =>
    sobra(n) && (cuantas === 1 || (n.length === 1 && cuantas < 3)) ? [n] : [],
  );
  return otro === latex ? null : { latex: otro, nombres };
});
