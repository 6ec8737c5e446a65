const PEGADAS = /^([A-Za-z]{1,2})([A-Za-z](?:_\w+)?)$/;

/**
 * The factors of a name that may be a product written without dots, the last of which may have a subscript: gh is g·h
 * and mv_0 is m·v_0. Null for any other name.
 */
export function letrasDe(nombre: string): string[] | null {
  const partes = PEGADAS.exec(nombre);
  return partes && [...partes[1]!, partes[2]!];
}
