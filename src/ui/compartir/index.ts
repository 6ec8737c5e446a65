import { motivoDe } from '../../kits/comun';
import { ponEstilo } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import type { Aplicacion } from '../app/app';
import { asienta } from '../app/ciclo';
import { revisaDireccion } from './direccion';
import { enlace, lee, TOPE_ENLACE } from './enlace';
import estilo from './estilo.css?inline';
import { muestra } from './ventana';

ponEstilo(estilo, 'pantallas');

/** Browsers refuse longer addresses. */
const TOPE_DIRECCION = 2_000_000;

/** A link that nobody can open is not handed out: the file carries everything. */
async function ofreceArchivo(app: Aplicacion): Promise<void> {
  const guardar = await app.confirm(
    'Esta hoja es demasiado grande para un enlace: los navegadores no abren direcciones tan largas. Lo que más pesa son las imágenes. Compártela como archivo: quien lo reciba lo abre con Torvaly.',
    { title: 'Compartir esta hoja', ok: 'Guardar el archivo' },
  );
  if (guardar) await app.guardarComo();
}

async function abre(app: unknown = TORV.App): Promise<void> {
  const suya = app as Aplicacion;
  try {
    asienta(suya);
    const r = await enlace();
    if (r.url.length > TOPE_DIRECCION || r.crudo > TOPE_ENLACE) await ofreceArchivo(suya);
    else await muestra(r);
  } catch (error) {
    suya.toast(`No se pudo compartir la hoja: ${motivoDe(error)}`, { tipo: 'warn' });
  }
}

export const Compartir = { enlace, lee, _modal: muestra, revisaDireccion, abre };
registra('Compartir', Compartir);

void revisaDireccion();
// a link pasted into the address of a page that is open
addEventListener('hashchange', () => void revisaDireccion());
