import { textoLlano } from '../../a-texto';
import { valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';

const CON_INDICE = /((?:\\Delta\s*)?(?:\\[a-zA-Z]+\s*|[a-zA-Z]))_\{([a-zA-Z\d]{2,})\}/g;

/**
 * A name without value whose index holds the factors of a product: k_{BT} below k_B and T, v_{0x} below v_0 and x. The same
 * formula with the product, and how people write it.
 */
export function indiceConFactores(nombre: string, e: EstadoFormula): { producto: string; latex: string } | null {
  const vale = (latex: string): boolean => valorAqui(textoLlano(latex), e) !== undefined;
  for (const [escrito, letra = '', indice = ''] of e.latex.matchAll(CON_INDICE)) {
    // a₁₀ is the tenth term, and not ten times nothing
    if (/^\d+$/.test(indice) || !nombre.endsWith(textoLlano(escrito))) continue;
    for (let n = indice.length - 1; n > 0; n--) {
      const corto = `${letra}_{${indice.slice(0, n)}}`;
      const factores = vale(corto) ? (indice.slice(n).match(/\d+|[a-zA-Z]/g) ?? []) : [];
      if (factores.length === 0 || !factores.every((f) => /\d/.test(f) || vale(f))) continue;
      const producto = [corto, ...factores].join('\\cdot ');
      return { producto: textoLlano(producto), latex: e.latex.replaceAll(escrito, producto) };
    }
  }
  return null;
}
