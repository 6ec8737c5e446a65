// What the runtime's build step left: the one place that knows where it stands.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

const raiz = resolve(import.meta.dirname, '../..');
const ficha = join(raiz, '.cache/python.json');

/**
 * @typedef {object} PythonArmado
 * @property {string} clave digest of what it was made from
 * @property {string} carpeta its folder, relative to the page
 * @property {string} paquetes public address of the runtime's optional packages
 * @property {{ nombre: string, bytes: number, sri: string }[]} archivos
 */

/** The assembled runtime, or null when there is none yet. @returns {PythonArmado | null} */
export function pythonArmado() {
  if (!existsSync(ficha)) return null;
  const armado = JSON.parse(readFileSync(ficha, 'utf8'));
  return existsSync(join(raiz, 'public', armado.carpeta)) ? armado : null;
}

/** @param {PythonArmado} armado */
export function guardaPythonArmado(armado) {
  mkdirSync(join(raiz, '.cache'), { recursive: true });
  writeFileSync(ficha, JSON.stringify(armado, null, 1));
}
