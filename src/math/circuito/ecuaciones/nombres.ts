import { bonito } from '../comun/palabras';

/**
 * The unknowns as the sheet names them. What has no label is counted as the drawing counts it: V_1, V_2… without those that
 * a label already says. A node labelled «A» has the voltage V_A.
 */
export function nombresDe(letra: 'V' | 'I', rotulos: readonly (string | null)[]): string[] {
  const dichos = new Set(rotulos.map((r) => r && bonito(r)));
  let k = 0;
  const contados = rotulos.map((rotulo) => {
    if (rotulo) return null;
    do k++;
    while (dichos.has(bonito(`${letra}_${k}`)));
    return `${letra}_${k}`;
  });
  const tomados = new Set(contados);
  return contados.map((contado, i) => {
    if (contado) return contado;
    const sub = rotulos[i]!.replace(new RegExp(`^${letra}(?=_)`), '').replace(/[^A-Za-z\d]/g, '');
    let nombre = `${letra}_${sub || `n${i + 1}`}`;
    while (tomados.has(nombre)) nombre += 'n';
    tomados.add(nombre);
    return nombre;
  });
}
