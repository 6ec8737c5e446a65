import type { Fallo, FalloCsp } from './globales';

const MAX_FALLOS = 40;
const MAX_CSP = 100;
const MAX_MUESTRA = 80;

const sinOrigen = (ruta: string | null | undefined) => (ruta ?? '').replace(location.origin, '');

/** Adds a fault to the log, which keeps the last ones. */
export function anota(fallo: Fallo): void {
  if (TORV_BITACORA.length >= MAX_FALLOS) TORV_BITACORA.shift();
  TORV_BITACORA.push({ ...fallo, hora: new Date().toLocaleTimeString('es-CO') });
}

/** Notes that a module of the page did not load. */
export function falta(nombre: string): void {
  (globalThis.TORV_FALTAN ??= []).push(nombre);
}

function alError(ev: ErrorEvent | Event): void {
  const elemento = ev.target;
  // An element whose resource did not load; errors of scripts have the window as their target.
  if (elemento instanceof Element) {
    const archivo = elemento.getAttribute('src') ? (elemento as HTMLImageElement).src : '';
    if (archivo) {
      const nombre = elemento.getAttribute('data-falta');
      if (nombre) falta(nombre);
      anota({ tipo: 'recurso', archivo: sinOrigen(archivo) });
      return;
    }
  }
  const { message = '', filename = '', lineno = 0, colno = 0 } = ev as Partial<ErrorEvent>;
  anota({ tipo: 'error', mensaje: message, archivo: sinOrigen(filename), linea: lineno, col: colno });
}

function alRechazo(ev: PromiseRejectionEvent): void {
  anota({ tipo: 'promesa', mensaje: String(ev.reason?.message ?? ev.reason) });
}

function alViolar(ev: SecurityPolicyViolationEvent): void {
  const fallo: FalloCsp = {
    tipo: 'csp',
    directiva: ev.violatedDirective,
    uri: ev.blockedURI ?? '',
    muestra: (ev.sample ?? '').slice(0, MAX_MUESTRA),
    archivo: sinOrigen(ev.sourceFile),
    linea: ev.lineNumber,
    soloAviso: ev.disposition === 'report',
  };
  if (TORV_CSP.length < MAX_CSP) TORV_CSP.push(fallo);
  anota(fallo);
}

/** Opens the fault log and listens for the life of the page. */
export function abreBitacora(): void {
  globalThis.TORV_BITACORA = [];
  globalThis.TORV_CSP = [];
  addEventListener('error', alError, true);
  addEventListener('unhandledrejection', alRechazo);
  document.addEventListener('securitypolicyviolation', alViolar);
}
