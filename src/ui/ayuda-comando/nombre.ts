import { casillaActual, desenvuelve, nombreFinal } from '../auto-formula/casilla';

/** The command that somebody asks about with the caret at the end of this LaTeX. */
export function nombreEn(antes: string): string | null {
  const abierta = casillaActual(antes);
  if (abierta) return abierta.nombre;
  const texto = desenvuelve(antes);
  // just after a finished call: the last one written
  for (let i = texto.lastIndexOf('('); i > 0; i = texto.lastIndexOf('(', i - 1)) {
    const nombre = nombreFinal(texto.slice(0, i));
    if (nombre) return nombre;
  }
  return nombreFinal(texto);
}
