import { type EstadoRoce, estadoDe } from './estado';
import { coma, dirDe, type EnUnidad, GRAVEDAD, vozDe } from './numeros';

/** A block of a rope, on its plane or hanging. */
export interface BloqueCadena {
  nombre?: string;
  m: number;
  /** Degrees: 0 is a table, 90 hangs free. */
  theta?: number;
  /** 1: the positive advance of the rope lowers it; −1: it raises it. */
  sentido?: 1 | -1;
  muS?: number;
  muK?: number;
  /** Along the positive advance. */
  F?: number;
  /** What presses it on its plane. */
  Fperp?: number;
}

interface DetalleBloque {
  nombre: string;
  m: number;
  theta: number;
  sentido: 1 | -1;
  w: number;
  motriz: number;
  N: number;
  muS: number;
  muK: number;
  tope: number;
  cinetico: number;
  cuelga: boolean;
}

/** Forces in newtons; signs are those of the positive advance. */
export interface Rozado {
  ok: true;
  g: number;
  masa: number;
  /** The drive without friction. */
  motriz: number;
  topeEstatico: number;
  cinetico: number;
  bloques: DetalleBloque[];
  avisos: string[];
  estado: EstadoRoce;
  aceleracion: number;
  sentido: 1 | -1 | 0;
  rozamiento: number;
  porque: string;
}

export type ResultadoRozamiento = Rozado | { ok: false; error: string };

function detalla(
  b: BloqueCadena,
  i: number,
  g: number,
  avisos: string[],
): (DetalleBloque & { partes: number }) | string {
  const { nombre = `m${i + 1}`, F = 0, Fperp = 0 } = b;
  const [m, theta] = [Number(b.m), Number(b.theta ?? 0)];
  const cuelga = theta >= 90 - 1e-12;
  const muS = cuelga ? 0 : Number(b.muS ?? 0);
  const muK = cuelga ? 0 : Number(b.muK ?? muS);
  if (!(m > 0)) return `La masa de ${nombre} tiene que ser positiva.`;
  if (!(theta >= 0 && theta <= 90)) return `El ángulo de ${nombre} va de 0° (mesa) a 90° (colgando).`;
  if (!(muS >= 0 && muK >= 0)) return `Un coeficiente de rozamiento no puede ser negativo (${nombre}).`;
  const sentido = b.sentido === -1 ? -1 : 1;
  const w = m * g;
  const [cos, sen] = dirDe(theta);
  const aprieta = cuelga ? 0 : w * cos + Fperp;
  if (aprieta < 0) {
    avisos.push(
      `Sobre ${nombre} la fuerza que lo levanta supera a la que lo aprieta: se DESPEGA de la superficie (N = 0).`,
    );
  }
  if (muK > muS + 1e-12) {
    avisos.push(
      `En ${nombre} μk (${coma(muK)}) es mayor que μs (${coma(muS)}): en la realidad casi nunca pasa; revise los datos.`,
    );
  }
  const N = Math.max(0, aprieta);
  const comun = { nombre, m, theta, sentido, w, N, muS, muK, cuelga } as const;
  const motriz = sentido * w * sen + F;
  return { ...comun, motriz, tope: muS * N, cinetico: muK * N, partes: w * sen + Math.abs(F) };
}

const suma = <T>(lista: readonly T[], de: (x: T) => number): number => lista.reduce((s, x) => s + de(x), 0);

/** Blocks on one rope: whether they move, and how fast they speed up. */
export function rozamiento(
  bloques: readonly BloqueCadena[],
  { g: deFuera, v0 = 0, en }: { g?: number; v0?: number; en?: EnUnidad } = {},
): ResultadoRozamiento {
  if (!bloques?.length) return { ok: false, error: 'No hay bloques.' };
  const g = Number.isFinite(deFuera) ? deFuera! : GRAVEDAD;
  const avisos: string[] = [];
  const hechos: (DetalleBloque & { partes: number })[] = [];
  for (const [i, b] of bloques.entries()) {
    const d = detalla(b, i, g, avisos);
    if (typeof d === 'string') return { ok: false, error: d };
    hechos.push(d);
  }
  const motriz = suma(hechos, (b) => b.motriz);
  const masa = suma(hechos, (b) => b.m);
  const topeEstatico = suma(hechos, (b) => b.tope);
  const cinetico = suma(hechos, (b) => b.cinetico);
  const partes = suma(hechos, (b) => b.partes);
  const detalles = hechos.map(({ partes: _, ...b }) => b);
  const comun = { ok: true, g, masa, motriz, topeEstatico, cinetico, bloques: detalles, avisos } as const;
  const voz = vozDe(en);
  const [F, fs, fk] = [Math.abs(motriz), topeEstatico, cinetico].map(voz.fuerza);
  const s = Math.sign(motriz) as 1 | -1 | 0;
  if (v0) {
    const va = v0 > 0 ? 1 : -1;
    const a = (motriz - va * cinetico) / masa;
    return {
      ...comun,
      estado: 'desliza',
      aceleracion: a,
      sentido: va,
      rozamiento: -va * cinetico,
      porque: `El sistema ya se mueve (v₀ ${va > 0 ? '> 0' : '< 0'}): el rozamiento es el cinético, ${fk}, contra la velocidad; a = (Fm − ${va > 0 ? '' : '(−1)·'}fk)/m = ${coma(a, 3)} m/s².`,
    };
  }
  const estado = estadoDe(motriz, topeEstatico, partes);
  const parado = { ...comun, aceleracion: 0, rozamiento: 0 - motriz };
  if (estado === 'quieto') {
    const varias = detalles.filter((b) => b.tope > 0).length > 1;
    const reparto = varias
      ? ' (Con rozamiento en más de una superficie, la estática solo fija el TOTAL: cómo se reparte entre los bloques no se puede saber sin más datos.)'
      : '';
    const porque = `La fuerza motriz (${F}) no llega al rozamiento estático disponible (${fs}): el sistema se QUEDA QUIETO, a = 0. El rozamiento vale lo justo, ${F}, no μs·N.${reparto}`;
    return { ...parado, estado, sentido: 0, porque };
  }
  if (estado === 'limite') {
    const porque = `La fuerza motriz iguala al rozamiento estático máximo (${fs}): está EN EL LÍMITE, a punto de deslizar; a = 0.`;
    // What is left of two equal pulls is no direction.
    const sentido = Math.abs(motriz) <= 1e-9 * partes ? 0 : s;
    return { ...parado, estado, sentido, porque };
  }
  const neta = Math.abs(motriz) - cinetico;
  if (!(neta > 0)) {
    avisos.push(
      'La fuerza motriz supera el tope estático pero no el cinético (μk > μs): con estos datos no hay una respuesta física clara.',
    );
    return { ...parado, estado: 'limite', sentido: s, porque: 'Datos inconsistentes (μk > μs).' };
  }
  const a = neta / masa;
  return {
    ...comun,
    estado,
    aceleracion: s * a,
    sentido: s,
    rozamiento: -s * cinetico,
    porque: `La fuerza motriz (${F}) supera el rozamiento estático disponible (${fs}): el sistema DESLIZA en el sentido ${s > 0 ? 'positivo' : 'negativo'}, con el rozamiento cinético (${fk}) en contra: |a| = ${voz.entreMasa(Math.abs(motriz), cinetico, masa)} = ${coma(a, 3)} m/s².`,
  };
}
