import { A_PETICION, type Motor, TIEMPO_PAQUETES } from '../motor/motor';
import type { EjecutaPython, ErrorPython, FalloPython, ResultadoPython, SalidaCelda } from './tipos';

const IMPORTA = /^\s*(?:import|from)\s+[\w.]/m;

const PERDIDO = 'Lo que las celdas habían definido se ha perdido: ejecútalas de nuevo.';
const PARADA = `Se canceló: ${A_PETICION}.`;

const sinCorrer = (tipo: string, msg: string, traza = ''): ResultadoPython => ({
  ok: false,
  stdout: '',
  repr: null,
  valor: null,
  resultado: null,
  figuras: [],
  error: { tipo, msg, linea: null, traza },
});

/** Where the program was not opened from disk, what a cell has fetched stays for later. */
const comoTraerlos = (): string =>
  globalThis.location?.protocol === 'file:'
    ? 'Para esta celda hace falta conexión a internet.'
    : 'Ejecuta la celda una vez con conexión a internet: después funciona también sin ella.';

/** What explains errors is fetched while the cell runs. Where it cannot come, Python's own words stay. */
const explicaciones = () => import('./errores').catch(() => null);

async function enEspanol(
  fallo: FalloPython | null,
  llegan: ReturnType<typeof explicaciones>,
): Promise<ErrorPython | null> {
  if (!fallo) return null;
  const { tipo, mensaje, linea, traza } = fallo;
  const explica = (await llegan)?.traduceErrorPython;
  return explica?.(fallo) ?? { tipo, msg: mensaje, linea: linea ? String(linea) : null, traza };
}

/** Runs Python cells, one after another with all else that the engine does. */
export function creaEjecuta(motor: Motor): EjecutaPython {
  return ({ code = '', vars, unidades, preludio = '', reset = false, timeout, empieza }) => {
    const arrancado = motor.arranca();
    const llegan = explicaciones();
    return motor.enCola(async () => {
      // a program may have changed more than its names
      if (reset && motor.conMemoria) motor.reinicia();
      if (!(await motor.prepara(arrancado))) return sinCorrer('Motor', motor.sinMotor());
      if (empieza && !empieza()) return sinCorrer('Motor', PARADA);
      if (IMPORTA.test(code)) {
        const r = await motor.pide({ accion: 'paquetes', code }, TIEMPO_PAQUETES);
        if ((r.ok ? r.parada : r.msg)?.startsWith(PARADA)) return sinCorrer('Motor', PARADA);
        if (!r.ok) {
          return sinCorrer('Paquetes', `No se pudieron descargar los paquetes: ${r.msg}. ${comoTraerlos()}`);
        }
        if (motor.estado === 'listo') motor.anuncios.anuncia('SymPy listo', 100);
      }
      const corrida = { code, vars: vars ?? {}, unidades: unidades ?? {}, preludio, reset: !!reset };
      const habia = motor.conMemoria;
      const r = await motor.pide({ accion: 'python', ...corrida }, timeout);
      const perdido = habia && !motor.conMemoria ? ` ${PERDIDO}` : '';
      motor.conMemoria ||= r.ok;
      if (!r.ok) return sinCorrer('Motor', (r.msg || 'fallo del motor') + perdido, r.msg);
      const salida = r.res as SalidaCelda;
      // Stopped by the page, not by its own code.
      const error =
        r.parada && salida.error?.tipo === 'KeyboardInterrupt'
          ? { tipo: 'Motor', msg: r.parada, linea: null, traza: salida.error?.traza ?? '' }
          : await enEspanol(salida.error, llegan);
      return { ...salida, ok: !error, error };
    });
  };
}
