import { anguloDeAzimut, azimutDeAngulo, buscaDireccion, vuelta } from './busca-rumbo';
import { grados } from './escribe';
import { normaliza } from './texto';

/** Where a plane vector points, in the three ways in which it is taught. */
export interface Direccion {
  ok: true;
  /** From +x, counterclockwise, in [0, 360). */
  angulo: number;
  /** In (-180, 180]. */
  anguloConSigno: number;
  /** 0 on an axis. */
  cuadrante: 0 | 1 | 2 | 3 | 4;
  eje: '+x' | '−x' | '+y' | '−y' | null;
  /** The acute angle with the x axis. */
  alfa: number;
  /** How the angle follows from the acute one. */
  regla: string;
  azimut: number;
  rumbo: string;
  /** From the nearest axis. */
  respecto: string;
  enPalabras: string;
  legible: string;
}

export interface SinDireccion {
  ok: false;
  angulo: null;
  anguloConSigno: null;
  cuadrante: null;
  azimut: null;
  rumbo: '—';
  legible: '—';
  error: string;
}

export const ORDINALES = ['', 'primer', 'segundo', 'tercer', 'cuarto'] as const;
export const REGLAS = ['', 'θ = α', 'θ = 180° − α', 'θ = 180° + α', 'θ = 360° − α'] as const;
const EJES = ['+x', '+y', '−x', '−y'] as const;
const PUNTOS = { 0: ['N', 'norte'], 90: ['E', 'este'], 180: ['S', 'sur'], 270: ['O', 'oeste'] } as const;

/** A bearing from an azimuth: «N 51,12° E», and «38,88° al N del E» from the nearest axis. */
export function rumboDeAzimut(azimut: number): { rumbo: string; respecto: string } {
  const az = vuelta(azimut);
  const punto = PUNTOS[(Number(az.toFixed(2)) % 360) as keyof typeof PUNTOS];
  if (punto) return { rumbo: punto[0], respecto: `hacia el ${punto[1]}` };
  const [ns, eo] = [az < 90 || az > 270 ? 'N' : 'S', az < 180 ? 'E' : 'O'];
  const a = ns === 'N' ? Math.min(az, 360 - az) : Math.abs(180 - az);
  const respecto = 90 - a <= a ? `${grados(90 - a)} al ${ns} del ${eo}` : `${grados(a)} al ${eo} del ${ns}`;
  return { rumbo: `${ns} ${grados(a)} ${eo}`, respecto };
}

const sinDireccion = (error: string): SinDireccion => ({
  ok: false,
  angulo: null,
  anguloConSigno: null,
  cuadrante: null,
  azimut: null,
  rumbo: '—',
  legible: '—',
  error,
});

export const GRADO = 180 / Math.PI;

/** The direction of a plane vector; what is below 1e-12 of its length counts as zero. */
export function direccion([x = 0, y = 0]: readonly number[]): Direccion | SinDireccion {
  const m = Math.hypot(x, y);
  if (m === 0) return sinDireccion('El vector nulo no tiene dirección: su ángulo no existe (no es 0° ni 90°).');
  if (!Number.isFinite(m)) return sinDireccion('Las componentes no son números.');
  const poco = 1e-12 * m;
  const vertical = Math.abs(x) <= poco;
  const enEje = vertical || Math.abs(y) <= poco;
  const conSigno = Math.atan2(y, x) * GRADO;
  const angulo = vuelta(enEje ? Math.round(conSigno / 90) * 90 : conSigno);
  const cuadrante = enEje ? 0 : ((Math.floor(angulo / 90) + 1) as 1 | 2 | 3 | 4);
  const eje = enEje ? EJES[(angulo / 90) as 0 | 1 | 2 | 3] : null;
  const alfa = vertical ? 90 : Math.atan(Math.abs(y / x)) * GRADO;
  const regla = REGLAS[cuadrante];
  const enPalabras = eje ? `sobre el semieje ${eje}` : `en el ${ORDINALES[cuadrante]} cuadrante`;
  const azimut = azimutDeAngulo(angulo);
  return {
    ok: true,
    angulo,
    anguloConSigno: enEje ? (angulo > 180 ? angulo - 360 : angulo) : conSigno,
    cuadrante,
    eje,
    alfa,
    regla,
    azimut,
    ...rumboDeAzimut(azimut),
    enPalabras,
    legible: `${grados(angulo)} (${enPalabras}${eje ? '' : `: ${regla}, con α = ${grados(alfa)}`})`,
  };
}

export type Rumbo =
  | { ok: true; angulo: number; azimut: number; rumbo: string; respecto: string; legible: string }
  | { ok: false; error: string; legible: '—' };

function anguloDeTexto(escrito: string): number {
  const texto = normaliza(escrito);
  const hallada = buscaDireccion(texto);
  if (!hallada) {
    throw new Error(`«${texto}» no es un rumbo: escriba «N 30° E», «45° al S del E», «al O» o «azimut 120°».`);
  }
  const sobra = hallada.resto.replace(/^[\s,]+|[\s,]+$/g, '');
  if (sobra) throw new Error(`Sobra «${sobra}» en el rumbo «${texto}».`);
  return anguloDeAzimut(hallada.azimut);
}

/** The bearing of an angle in degrees, or of a direction in words. */
export function rumbo(x: number | string): Rumbo {
  try {
    if (typeof x === 'number' && !Number.isFinite(x)) throw new Error('El ángulo no es un número.');
    const angulo = vuelta(typeof x === 'number' ? x : anguloDeTexto(x));
    const azimut = azimutDeAngulo(angulo);
    const r = rumboDeAzimut(azimut);
    const legible = `${r.rumbo} (azimut ${grados(azimut)}; ${grados(angulo)} desde +x)`;
    return { ok: true, angulo, azimut, ...r, legible };
  } catch (error) {
    return { ok: false, error: (error as Error).message, legible: '—' };
  }
}
