const UNIDAD = /[([]([^()[\]]{1,30})[)\]]$/;

/** What a link may be called: formulas of the worksheet read every such name. */
export const RE_NOMBRE = /^[A-Za-z\u0370-\u03ff][A-Za-z0-9_\u0370-\u03ff]*$/;

/** The name and the unit that a column's heading proposes: «Masa [kg]» gives Masa and kg. */
export function sugiere(encabezado: string): { nombre: string; unidad: string } {
  const texto = encabezado.trim();
  const unidad = UNIDAD.exec(texto);
  const base = texto.slice(0, unidad?.index).trim();
  const nombre = (base.split(/\s+/)[0] ?? '')
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[^A-Za-z0-9_\u0370-\u03ff]/g, '');
  return { nombre: RE_NOMBRE.test(nombre) && nombre.length <= 20 ? nombre : '', unidad: unidad?.[1]?.trim() ?? '' };
}
