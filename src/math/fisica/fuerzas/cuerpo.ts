import { sinRuido } from '../../../core/numerico/ruido';
import type { P2 } from '../../../kits/plano/tipos';
import { dot, modulo } from '../../vectores/base/aritmetica';
import { type EstadoRoce, estadoDe } from './estado';
import { coma, dirDe, type EnUnidad, type Voz, vozDe } from './numeros';

export interface DatosCuerpo {
  /** Degrees, from 0 (the floor) to less than 90. */
  theta?: number;
  /** The surface rises to the left. */
  haciaIzquierda?: boolean;
  /** An absent one is not known. */
  muS?: number | null;
  muK?: number | null;
  /** The known forces, the weight among them; neither the normal nor the friction. */
  fuerzas: readonly (readonly number[] | { comps: readonly number[] })[];
  masa?: number | null;
  /** In which its sentences tell forces; in newtons when absent. */
  en?: EnUnidad;
}

/** Forces in newtons. x′ runs down the surface and y′ out of it. */
export interface CuerpoRozado {
  ok: true;
  estado: EstadoRoce;
  veredicto: string;
  N: number;
  normal: P2;
  rozamiento: P2;
  f: number;
  /** Along x′. */
  motriz: number;
  /** What presses it on the surface; negative: it lifts off. */
  aprieta: number;
  tope: number;
  cinetico: number;
  /** Along x′; null when it slides and its mass is not known. */
  aceleracion: number | null;
  sentido: 1 | -1 | 0;
  ejes: { x: P2; y: P2 };
  theta: number;
  muS: number | null;
  muK: number | null;
  masa: number | null;
  suma: P2;
  componentes: { x: number; y: number };
  /** Half the angle of the friction cone. */
  cono: number | null;
  /** From here on the weight alone makes it slide. */
  thetaCritico: number | null;
  /** It was taken to slide, as the static coefficient is not known. */
  supuesto: boolean;
  porque: string;
  avisos: string[];
}

export type ResultadoCuerpo = CuerpoRozado | { ok: false; error: string };

const VEREDICTOS: Readonly<Record<EstadoRoce, string>> = {
  quieto: 'SE QUEDA',
  limite: 'EN EL LÍMITE',
  desliza: 'RESBALA',
};

const por = (k: number, [x, y]: P2): P2 => [k * x + 0, k * y + 0];

interface Balance {
  motriz: number;
  tope: number;
  cinetico: number;
  partes: number;
  supuesto: boolean;
  masa: number | null;
  voz: Voz;
  haciaDonde(sentido: number): string;
}

type Fallo = Pick<CuerpoRozado, 'estado' | 'aceleracion' | 'sentido' | 'porque'> & { roce: number };

function decide({ motriz, tope, cinetico, partes, supuesto, masa, voz, haciaDonde }: Balance): Fallo {
  const [F, L, K] = [Math.abs(motriz), tope, cinetico].map(voz.fuerza);
  const sentido = Math.sign(motriz) as 1 | -1 | 0;
  const parado = { aceleracion: 0, roce: 0 - motriz };
  const estado = supuesto ? 'desliza' : estadoDe(motriz, tope, partes);
  if (estado === 'quieto') {
    const porque = `La fuerza que lo hace deslizar (${F}) no llega al tope del rozamiento estático, μs·N = ${L}: SE QUEDA quieto, a = 0, y el rozamiento vale ${F} (lo justo, no μs·N).`;
    return { ...parado, estado, sentido: 0, porque };
  }
  if (estado === 'limite') {
    const porque = `La fuerza que lo hace deslizar iguala al tope μs·N = ${L}: está EN EL LÍMITE, a punto de deslizar; a = 0.`;
    return { ...parado, estado, sentido, porque };
  }
  if (!sentido) {
    const porque = 'Nada lo empuja a lo largo de la superficie: se queda quieto y el rozamiento es cero.';
    return { ...parado, estado: 'quieto', sentido, porque };
  }
  const neta = Math.abs(motriz) - cinetico;
  if (!(neta > 0)) {
    const porque = supuesto
      ? `Aun deslizando, el rozamiento cinético (${K}) puede con la fuerza que lo empuja: no arrancaría solo.`
      : 'Supera el tope estático pero no el cinético (μk > μs): revise los datos.';
    return { ...parado, estado: supuesto ? 'quieto' : 'limite', sentido, porque };
  }
  const a = masa && neta / masa;
  const cuenta = a ? `: |a| = ${voz.entreMasa(Math.abs(motriz), cinetico, masa!)} = ${coma(a, 3)} m/s².` : '.';
  const porque = `La fuerza que lo hace deslizar (${F}) ${supuesto ? '' : `supera el tope μs·N = ${L}: `}RESBALA ${haciaDonde(sentido)}, con el rozamiento cinético μk·N = ${K} en contra${cuenta}`;
  return { estado, aceleracion: a && sentido * a, sentido, porque, roce: -sentido * cinetico };
}

const coeficiente = (mu: unknown): number | null => (mu === null || mu === undefined || mu === '' ? null : Number(mu));

/** A body on a surface, with the forces that are known: the normal, the friction, and whether it slides. */
export function rozamientoCuerpo(datos: DatosCuerpo): ResultadoCuerpo {
  const theta = Number(datos.theta ?? 0);
  if (!(theta >= 0 && theta < 90)) {
    return { ok: false, error: 'El ángulo del plano va de 0° (el piso) a menos de 90°.' };
  }
  const [muS, muK] = [coeficiente(datos.muS), coeficiente(datos.muK)];
  if ([muS, muK].some((mu) => mu !== null && !(mu >= 0))) {
    return { ok: false, error: 'Los coeficientes de rozamiento no pueden ser negativos.' };
  }
  const fuerzas = datos.fuerzas.map((f): P2 => {
    const [x, y] = 'comps' in f ? f.comps : f;
    return [Number(x) || 0, Number(y) || 0];
  });
  const suma: P2 = [fuerzas.reduce((s, f) => s + f[0], 0), fuerzas.reduce((s, f) => s + f[1], 0)];
  const [c, s] = dirDe(theta);
  const lado = datos.haciaIzquierda ? 1 : -1;
  const ejes: CuerpoRozado['ejes'] = { x: [lado * c, 0 - s], y: [lado * s + 0, c] };
  const tallas = fuerzas.reduce((t, f) => t + modulo(f), 0);
  const motriz = sinRuido(dot(suma, ejes.x), tallas);
  const aprieta = 0 - sinRuido(dot(suma, ejes.y), tallas);
  const avisos: string[] = [];
  if (aprieta < 0) {
    avisos.push(
      'La suma de las fuerzas lo levanta: el cuerpo se DESPEGA de la superficie (N = 0) y ya no hay rozamiento.',
    );
  }
  const N = Math.max(0, aprieta);
  const supuesto = muS === null && muK !== null;
  if (supuesto) {
    avisos.push(
      'No se dio μs: se supone que el cuerpo ya DESLIZA (solo vale μk). Si no está seguro, escriba μs: con él se decide si se queda quieto.',
    );
  }
  const masa = datos.masa && datos.masa > 0 ? datos.masa : null;
  const tope = (muS ?? 0) * N;
  const cinetico = (muK ?? muS ?? 0) * N;
  const { roce, ...fallo } = decide({
    ...{ motriz, tope, cinetico, supuesto, masa, voz: vozDe(datos.en) },
    partes: fuerzas.reduce((t, f) => t + Math.abs(dot(f, ejes.x)), 0),
    haciaDonde: (hacia) =>
      theta > 0
        ? `plano ${hacia > 0 ? 'abajo' : 'arriba'}`
        : `hacia la ${hacia * ejes.x[0] < 0 ? 'izquierda' : 'derecha'}`,
  });
  const cono = muS === null ? null : (Math.atan(muS) * 180) / Math.PI;
  const [f1 = [0, 0]] = fuerzas;
  const soloPeso = fuerzas.length === 1 && f1[1] < 0 && Math.abs(f1[0]) < 1e-12 * Math.abs(f1[1]);
  return {
    ok: true,
    ...fallo,
    veredicto: VEREDICTOS[fallo.estado],
    ...{ N, normal: por(N, ejes.y), rozamiento: por(roce, ejes.x), f: Math.abs(roce) },
    ...{ motriz, aprieta, tope, cinetico, ejes, theta, muS, muK, masa, suma },
    componentes: { x: motriz, y: dot(suma, ejes.y) },
    cono,
    thetaCritico: soloPeso ? cono : null,
    supuesto,
    avisos,
  };
}
