import { GEOGEBRA } from '../../datos/sitios';
import { motivoDe } from '../../kits/comun';
import { type AlVisor, type DelVisor, esPunto, MARCA } from '../../math/documentos/geogebra/mensajes';
import { esDeLaHoja } from '../../math/documentos/geogebra/visor';
import { aseguraAlmacen } from './almacen';
import { type Applet, deploy, resuelveMaterial } from './servicio';
import { intenta, valoresDe } from './valores';

type Abre = Extract<AlVisor, { tipo: 'abre' }> & { resuelto?: boolean };

const PAUSA_CAMBIO = 500;
const PAUSA_VALORES = 60;
const PAUSA_AJUSTE = 80;
/** What the sheet moves goes on moving other objects for a while. */
const SILENCIO = 700;

const sitio = GEOGEBRA.nombre;
const padre = window.parent === window ? null : window.parent;
const estado = document.getElementById('ggb-estado')!;
const lienzo = document.getElementById('ggb-lienzo')!;

let api: Applet | null = null;
let abierto: Abre | null = null;
let silencio = 0;
/** A hand is on the construction, or was while the sheet moved it: what changes then may be the user's work. */
let pulsado = false;
let conMano = false;
let cambiado = false;
let ultimo = '';

function manda(mensaje: DelVisor): void {
  try {
    padre?.postMessage({ torv: MARCA, ...mensaje }, '*');
  } catch {
    // the sheet is gone
  }
}

function dice(texto: string, error = false): void {
  estado.textContent = texto;
  estado.hidden = texto === '';
  estado.classList.toggle('es-error', error);
}

function falla(texto: string, msg = texto): void {
  dice(texto, true);
  manda({ tipo: 'error', msg });
}

/** One run of `fn` after a pause without calls. */
function tras(ms: number, fn: () => void): () => void {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  return () => {
    clearTimeout(reloj);
    reloj = setTimeout(fn, ms);
  };
}

const avisaValores = tras(PAUSA_VALORES, () => manda({ tipo: 'valores', v: valoresDe(api) }));
const cambio = tras(PAUSA_CAMBIO, () => manda({ tipo: 'cambio' }));

function avisaCambio(): void {
  avisaValores();
  if (silencio === 0) cambio();
  else if (conMano || pulsado) cambiado = true;
}

// --- size --------------------------------------------------------------------------------------------------------

/** The construction fills the window at its own scale: more or less room, never smaller letters. */
function encaja(): void {
  const [w, h] = [Math.max(200, Math.floor(innerWidth)), Math.max(150, Math.floor(innerHeight))];
  if (!api || `${w}x${h}` === ultimo) return;
  ultimo = `${w}x${h}`;
  const applet = api;
  intenta(() => applet.setSize(w, h));
}

const ajusta = tras(PAUSA_AJUSTE, encaja);

function ajustaYa(): void {
  ultimo = '';
  encaja();
}

// --- opening -----------------------------------------------------------------------------------------------------

function alCargar(pedido: Abre, applet: Applet): void {
  if (abierto !== pedido) return;
  api = applet;
  dice('');
  ajustaYa();
  const oyentes = ['Add', 'Remove', 'Update', 'Rename', 'Clear'] as const;
  for (const o of oyentes) intenta(() => applet[`register${o}Listener`]?.(avisaCambio));
  manda({ tipo: 'listo', app: pedido.app || 'classic', n: intenta(() => applet.getAllObjectNames().length) ?? 0 });
  avisaValores();
}

const lado = (pedido: number, propio: number, otro: number, minimo: number): number =>
  Math.max(minimo, Math.floor(pedido) || propio || otro);

function parametros(pedido: Abre): Record<string, unknown> {
  const { app, ggb, material, ancho, alto } = pedido;
  const soloVer = !ggb && material !== null;
  return {
    appName: soloVer || app === 'material' || !app ? 'classic' : app,
    width: lado(ancho, lienzo.clientWidth, 600, 200),
    height: lado(alto, lienzo.clientHeight, 400, 150),
    language: 'es',
    showToolBar: app !== 'material' && !soloVer,
    showAlgebraInput: !soloVer,
    showMenuBar: true,
    // the construction is saved in the sheet
    enableFileFeatures: false,
    allowStyleBar: true,
    enableRightClick: true,
    enableShiftDragZoom: true,
    showZoomButtons: true,
    showResetIcon: true,
    showFullscreenButton: true,
    errorDialogsActive: false,
    showKeyboardOnFocus: 'auto',
    preventFocus: true,
    useBrowserForJS: false,
    scaleContainerClass: '',
    disableAutoScale: true,
    scale: 1,
    allowUpscale: false,
    ...(ggb && { ggbBase64: ggb }),
    ...(soloVer && {
      material_id: material,
      onError: () => abierto === pedido && falla(`${sitio} no entregó ese material (¿es privado o se borró?).`),
    }),
    appletOnLoad: (applet: Applet) => alCargar(pedido, applet),
  };
}

/** True when the material leads to a construction. */
async function resuelve(pedido: Abre): Promise<boolean> {
  try {
    const hallado = await resuelveMaterial(pedido.material!);
    if (abierto !== pedido) return false;
    if ('error' in hallado) {
      falla(hallado.error);
      return false;
    }
    if (hallado.aviso) manda({ tipo: 'aviso', msg: hallado.aviso });
    Object.assign(pedido, { material: hallado.id, resuelto: true });
    return true;
  } catch {
    if (abierto === pedido) {
      falla(`No se pudo consultar ese material en ${sitio} (¿el enlace está bien? ¿hay conexión?).`);
    }
    return false;
  }
}

async function abre(pedido: Abre): Promise<void> {
  abierto = pedido;
  dice(`Cargando GeoGebra desde ${sitio}…`);
  const Clase = await deploy().catch(() => null);
  // somebody asked for another one meanwhile
  if (abierto !== pedido) return;
  if (!Clase) {
    dice(
      `Sin conexión a internet: GeoGebra se carga desde ${sitio}. La construcción está guardada en la hoja y se verá al volver la conexión.`,
      true,
    );
    manda({ tipo: 'sin-red', msg: 'No se pudo descargar GeoGebra.' });
    return;
  }
  if (pedido.material && !pedido.ggb && !pedido.resuelto && !(await resuelve(pedido))) return;
  const hueco = document.createElement('div');
  hueco.id = 'ggb-applet';
  lienzo.replaceChildren(hueco);
  try {
    new Clase(parametros(pedido), true).inject(hueco.id);
  } catch (error) {
    const msg = motivoDe(error);
    falla(`GeoGebra no pudo arrancar: ${msg}`, msg);
  }
}

// --- what the sheet asks -----------------------------------------------------------------------------------------

function fija({ nombre, valor }: Extract<AlVisor, { tipo: 'fija' }>): void {
  if (!api || typeof nombre !== 'string') return;
  const applet = api;
  silencio++;
  if (esPunto(valor)) intenta(() => applet.setCoords(nombre, ...valor));
  else if (typeof valor === 'number' && Number.isFinite(valor)) intenta(() => applet.setValue(nombre, valor));
  setTimeout(() => {
    silencio--;
    if (silencio > 0) return;
    if (cambiado) cambio();
    cambiado = false;
    conMano = false;
  }, SILENCIO);
}

function atiende(m: AlVisor): void {
  switch (m.tipo) {
    case 'abre':
      api = null;
      void abre(m);
      break;
    case 'tam':
      ajustaYa();
      break;
    case 'fija':
      fija(m);
      break;
    case 'pide': {
      const applet = api;
      const pide = <T>(fn: (a: Applet) => T): T | null => (applet ? intenta(() => fn(applet)) : null);
      manda({
        tipo: 'estado',
        n: m.n,
        ggb: pide((a) => a.getBase64()),
        png: pide((a) => a.getPNGBase64(1, false, 72)),
      });
    }
  }
}

aseguraAlmacen();
dice(padre ? 'Esperando la construcción…' : 'Este visor se usa dentro de Torvaly.');
window.addEventListener('message', ({ source, origin, data }) => {
  if (padre && source === padre && data?.torv === MARCA && esDeLaHoja(location, origin)) atiende(data as AlVisor);
});
window.addEventListener('online', () => {
  if (!api && abierto) void abre(abierto);
});
window.addEventListener('resize', ajusta);
for (const mano of ['pointerdown', 'keydown', 'pointerup', 'pointercancel'] as const) {
  const nota = (): void => {
    pulsado = mano === 'pointerdown' || (mano === 'keydown' && pulsado);
    conMano ||= silencio > 0;
  };
  window.addEventListener(mano, nota, { capture: true });
}
manda({ tipo: 'hola' });
