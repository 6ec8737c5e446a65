import type { OpcionMenu } from '../../core/documento/tipos';
import { copiaTexto } from '../../kits/dom';
import { TORV } from '../../torv';
import type { CodeRegion } from './region';

/** Forgets what the cells have defined; the sheet's values come again with the next run. */
async function reinicia(r: CodeRegion): Promise<void> {
  const respuesta = await TORV.SymPy?.ejecutaPython({ code: 'pass', reset: true });
  r.di(respuesta?.ok ? 'espacio limpio' : (respuesta?.error?.msg ?? 'falta el motor de Python'));
}

export const accionesDeMenu = (r: CodeRegion): OpcionMenu[] => [
  { icon: 'fa-solid fa-play', label: 'Ejecutar', run: () => void r.run() },
  { icon: 'fa-solid fa-broom', label: 'Reiniciar el espacio de nombres de Python', run: () => void reinicia(r) },
  { icon: 'fa-solid fa-copy', label: 'Copiar código', run: () => void copiaTexto(r.code) },
];
