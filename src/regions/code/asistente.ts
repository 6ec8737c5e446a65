/*
 * Shows the state of Python on a cell's assistant button, and starts Python on request. Both
 * functions reach the engine through TORV.SymPy and put up with its absence.
 */
import { TORV } from '../../torv';
import type { Cara } from './cara';

const TITULOS = {
  listo:
    'Asistente de Python ACTIVO: completa lo que tiene cada objeto, enseña la firma con el dato que escribes, el valor de las variables al pasar el ratón, los errores subrayados mientras escribes, F2 renombra y F12 va a la definición. Escribe \\alpha para α.',
  cargando: 'Arrancando Python…',
  apagado:
    'El asistente completo necesita Python: pulsa aquí para arrancarlo (o ejecuta la celda). Mientras, el editor ofrece su catálogo en español, las variables de la hoja y \\alpha → α.',
};

/** The assistant's button tells whether Python can help. */
export function pintaAsistente({ asistente }: Cara): void {
  const estado = TORV.SymPy?.python.estado() ?? 'apagado';
  asistente.classList.toggle('is-on', estado === 'listo');
  asistente.classList.toggle('is-cargando', estado === 'cargando');
  asistente.setAttribute('aria-pressed', String(estado === 'listo'));
  // A failed start has no title of its own: «fallo» shows the text of «apagado», which invites a
  // click.
  asistente.title = TITULOS[estado === 'fallo' ? 'apagado' : estado];
}

/** Starts Python, also after it gave up. */
export function arrancaAsistente(): void {
  const m = TORV.SymPy?.python;
  // After a failure the engine is reset first; in other states arranca is called directly.
  if (m?.estado() === 'fallo') m.reinicia();
  void m?.arranca();
}
