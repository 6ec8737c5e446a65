import { ERRORES_PY } from './explica';
import type { ErrorPython, FalloPython } from './tipos';

const conMensaje = (tipo: string, mensaje: string): string => (mensaje ? `${tipo}: ${mensaje}` : tipo);

/** An error of Python told in Spanish, with the cell's line. */
export function traduceErrorPython(fallo: FalloPython | null): ErrorPython | null {
  if (!fallo) return null;
  const { tipo, mensaje, traza } = fallo;
  if (fallo.preludio) {
    const msg = `Una función de la hoja hecha con Programa no se pudo pasar a Python (${conMensaje(tipo, mensaje)}). Mira «Ver como Python» en ese programa.`;
    return { tipo, msg, linea: null, traza };
  }
  const corto = Object.hasOwn(ERRORES_PY, tipo) ? ERRORES_PY[tipo]!(mensaje) : conMensaje(tipo, mensaje);
  const linea = fallo.linea ? String(fallo.linea) : null;
  const msg = linea && !corto.includes('línea') ? `${corto} (línea ${linea})` : corto;
  return { tipo, msg, linea, traza };
}
