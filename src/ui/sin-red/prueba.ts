import { coma } from '../../core/comun/texto';
import type { CatalogoSinRed } from '../../datos/sin-red-catalogo';
import { faltanDelPrograma } from '../../math/sin-red/programa';
import { derivadaBuena, factorBueno } from '../../math/sin-red/sin-red';
import { TORV } from '../../torv';
import { SIN_PUENTE, SIN_SERVICIO } from './textos';

export type Clase = 'ok' | 'info' | 'warn' | 'bad';
export interface Veredicto {
  clase: Clase;
  texto: string;
}

interface Prueba {
  catalogo: CatalogoSinRed;
  /** The runtime's folder inside the program, where a shell carries one. */
  dentro: string | null;
  /** Optional packages that are stored whole. */
  paquetes: string[];
  alProgreso(texto: string, pct: number): void;
}

const conComa = (ms: number): string => coma((ms / 1000).toFixed(1));

const noListo = (motivo = ''): string => `NO está listo: ${motivo}. Con wifi, vuelva a pulsar «Descargar y comprobar».`;

/** Starts a throw-away engine that can only use what is stored, and checks its answers. */
export async function compruebaSinRed({ catalogo, dentro, paquetes, alProgreso }: Prueba): Promise<Veredicto> {
  const motor = TORV.SymPy;
  if (!motor?.pruebaAislada || !TORV.SinRed) return { clase: 'bad', texto: SIN_PUENTE };
  const faltan = dentro ? [] : await faltanDelPrograma();
  if (!faltan || (!dentro && !navigator.serviceWorker.controller)) return { clase: 'warn', texto: SIN_SERVICIO };
  const n = faltan.length;
  if (n > 0)
    return { clase: 'bad', texto: noListo(`falta guardar ${n} ${n === 1 ? 'archivo' : 'archivos'} del programa`) };
  const desde = dentro ? 'desde los archivos de dentro de la aplicación' : 'SIN pedir nada a la red (solo lo guardado)';
  alProgreso(`Arrancando Python de prueba ${desde}…`, 5);
  const r = await motor.pruebaAislada({
    indexURL: dentro ?? TORV.SinRed.urlEstricta(catalogo.base),
    paquetes,
    alProgreso: (msg, pct) => alProgreso(`Python de prueba: ${msg}`, pct),
  });
  const fallos = r.fallosPaquetes ?? [];
  if (r.ok && factorBueno(r.factor) && derivadaBuena(r.derivada) && fallos.length === 0) {
    const como = dentro
      ? 'con los archivos de dentro de la aplicación'
      : 'solo con lo guardado, sin pedirle nada a la red,';
    const nombres = r.paquetes?.join(', ');
    // With the program's own runtime the packages may have come from the network.
    const cargo = dentro
      ? ` También cargó ${nombres} (guardados con sus huellas; para estar seguro de que salen sin red, pruébelo una vez en modo avión).`
      : ` También cargó sin red: ${nombres}.`;
    return {
      clase: 'ok',
      texto: `Listo para clase sin conexión. Python arrancó ${como} y calculó factor(x² − 1) = (x − 1)(x + 1) y la derivada de x³ = 3x² en ${conComa(r.ms)} s.${nombres ? cargo : ''}`,
    };
  }
  const motivo = !r.ok
    ? r.msg
    : fallos.length > 0
      ? `no cargaron sin red: ${fallos.join('; ')}`
      : `Python arrancó pero el resultado no es el esperado (factor: «${r.factor}», derivada: «${r.derivada}»)`;
  return { clase: 'bad', texto: noListo(motivo) };
}
