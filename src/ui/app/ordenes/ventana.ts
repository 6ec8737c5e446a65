import { enBlanco } from '../../../core/documento/en-blanco';
import { type EstadoVentana, escritorio } from '../../../core/puentes';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { dondeAutoguardadas } from '../estado';

type Accion = 'minimizar' | 'maximizar' | 'cerrar' | 'pantalla' | 'estado';

let cerrando = false;
let pintaVentana: ((estado: EstadoVentana) => void) | null = null;

function viste(boton: HTMLElement | null, icono: string, titulo: string): void {
  if (!boton) return;
  boton.title = titulo;
  const i = boton.querySelector('i');
  if (i) i.className = `fa-solid ${icono}`;
}

const botonPantalla = (): HTMLElement | null => document.querySelector('.torv-pantalla');

export async function pantallaCompleta(app: Aplicacion): Promise<void> {
  if (escritorio()?.ventana) return ventana(app, 'pantalla');
  if (TORV.Android?.activo) {
    await TORV.Android.pantalla().catch(() => {});
    return;
  }
  try {
    if (document.fullscreenElement) await document.exitFullscreen();
    else if (document.documentElement.requestFullscreen) await document.documentElement.requestFullscreen();
    else app.toast('Este navegador no permite la pantalla completa desde la página: usa F11.', { tipo: 'info' });
  } catch {
    app.toast('No se pudo cambiar a pantalla completa.', { tipo: 'warn' });
  }
}

/** Closes the program, or leaves it open when the user or the shell says no. */
async function cierra(app: Aplicacion): Promise<void> {
  if (cerrando) return;
  cerrando = true;
  try {
    if (!(await puedeCerrar(app))) return;
    await app._autosaveTick().catch(() => false);
    await escritorio()!.ventana!('cerrar');
  } catch {
    // the shell refused: it can be asked again
  } finally {
    cerrando = false;
  }
}

async function puedeCerrar(app: Aplicacion): Promise<boolean> {
  if (!app._sinArchivo || enBlanco(app.doc)) return true;
  const archivo = TORV.Archivo?.actual;
  const motivo = archivo
    ? `Hay cambios en «${app.doc.title}» que no están guardados en ${archivo.nombre}.`
    : `«${app.doc.title}» no está guardada en ningún archivo.`;
  const respuesta = await app.modal({
    title: '¿Cerrar el programa?',
    body: `${motivo} Si cierras sin guardar, la hoja queda en ${dondeAutoguardadas()}.`,
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Cerrar sin guardar', value: 'cerrar' },
      { label: archivo ? 'Guardar y cerrar' : 'Guardar como… y cerrar', value: 'guardar', primary: true },
    ],
  });
  return respuesta === 'cerrar' || (respuesta === 'guardar' && (await app.guardar()) === true);
}

export async function ventana(app: Aplicacion, accion: Accion): Promise<void> {
  const bridge = escritorio();
  if (!bridge?.ventana) {
    if (accion === 'maximizar') await pantallaCompleta(app);
    else app.toast('Eso solo se puede en el programa de escritorio.', { tipo: 'info' });
    return;
  }
  if (accion === 'cerrar') return cierra(app);
  try {
    pintaVentana?.(await bridge.ventana(accion));
  } catch {
    // the window stays as it is
  }
}

function enEscritorio(app: Aplicacion): void {
  for (const boton of document.querySelectorAll<HTMLElement>('.torv-win')) boton.hidden = false;
  pintaVentana = ({ maximizada, pantalla }) => {
    viste(
      botonPantalla(),
      pantalla ? 'fa-compress' : 'fa-expand',
      pantalla ? 'Salir de pantalla completa (F11)' : 'Pantalla completa para proyectar (F11)',
    );
    viste(
      document.getElementById('torv-win-max'),
      maximizada ? 'fa-window-restore' : 'fa-window-maximize',
      maximizada ? 'Restaurar el tamaño de la ventana' : 'Maximizar la ventana',
    );
  };
  void ventana(app, 'estado');
  escritorio()?.alCambiarVentana?.(pintaVentana);
}

function enNavegador(): void {
  const android = TORV.Android?.activo ? TORV.Android : null;
  const pinta = (): void => {
    const dentro = android ? android.inmersiva : document.fullscreenElement !== null;
    const [sale, entra] = android
      ? ['Salir de pantalla completa (o la tecla atrás)', 'Pantalla completa, sin las barras de Android']
      : ['Salir de pantalla completa (F11 o Esc)', 'Pantalla completa (F11)'];
    viste(botonPantalla(), dentro ? 'fa-compress' : 'fa-expand', dentro ? sale : entra);
  };
  document.addEventListener('fullscreenchange', pinta);
  document.addEventListener('torv-android-pantalla', pinta);
  pinta();
}

/** Window buttons, and F11. */
export function enlazaVentana(app: Aplicacion): void {
  const deEscritorio = Boolean(escritorio()?.ventana);
  if (deEscritorio) enEscritorio(app);
  else enNavegador();
  document.addEventListener('keydown', (ev) => {
    if (ev.key !== 'F11' || !(deEscritorio || document.fullscreenEnabled)) return;
    ev.preventDefault();
    void pantallaCompleta(app);
  });
}
