import type { Region } from '../../../core/documento/tipos';
import { nombreUnico } from '../../../core/grafo/nombres';
import type { LecturaBuena, Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { conUnidad } from '../../../math/vectores/tarjeta/polar';
import { TORV } from '../../../torv';
import { ponEncima } from '../../base/filas';
import { avisa } from '../avisa';
import { esFuncion } from '../lecturas';
import { libre, tomados } from '../nombres';
import type { VectoresRegion } from '../region';

/** One number of a vector that becomes a slider. */
interface Pieza {
  /** «del módulo», «de la componente x»: after «la variable». */
  de: string;
  que: string;
  propuesta: string;
  /** For when the proposal is taken. */
  base: string;
  rango: { value: number; min: number; max: number; step: number };
  unidad: string;
  texto(nombre: string): string;
}

function partes(v: Vector): { base: string; sub: string; cola: string } {
  const { base, sub } = T.partesRotulo(v.nombre || 'v');
  return { base, sub, cola: sub || base };
}

function delModulo(v: Vector, { modulo, angulo, unidad }: LecturaBuena): Pieza {
  const { base, sub } = partes(v);
  return {
    de: 'del módulo',
    que: 'el módulo',
    propuesta: `${base}_${sub}m`,
    base: `${base}m`,
    rango: T.rangoDeslizador(modulo, true),
    unidad,
    texto: (n) => `${n}∠${T.cifrasJustas(angulo!)}°`,
  };
}

function delAngulo(v: Vector, { modulo, angulo, unidad }: LecturaBuena): Pieza {
  return {
    de: 'del ángulo',
    que: 'el ángulo',
    propuesta: `θ_${partes(v).cola}`,
    base: 'θ',
    rango: { value: Number(angulo!.toFixed(2)), min: 0, max: 360, step: 1 },
    unidad: '°',
    texto: (n) => `${conUnidad(T.cifrasJustas(modulo), unidad)}∠${n}`,
  };
}

function deComponente(v: Vector, { comps, unidad }: LecturaBuena, k: number): Pieza {
  const letra = 'xyz'[k]!;
  return {
    de: `de la componente ${letra}`,
    que: `la componente ${letra}`,
    propuesta: `${letra}_${partes(v).cola}`,
    base: letra,
    rango: T.rangoDeslizador(comps[k]!),
    unidad,
    texto: (n) =>
      T.enCorchetes(
        comps.map((c, i) => (i === k ? n : T.cifrasJustas(c))),
        unidad,
      ),
  };
}

/** The vector with its reading, when a slider can be made of it; else says why not. */
function apto(r: VectoresRegion, id: string, conAngulo: boolean): { v: Vector; leido: LecturaBuena } | null {
  const v = r._vector(id);
  const leido = r._lect[id];
  if (!v) return null;
  if (v.deHoja) avisa('Este vector lo define la hoja: haga el deslizador sobre lo que lo define.');
  else if (!leido?.ok || (conAngulo && leido.angulo === null)) {
    avisa(`«Hacer deslizador» necesita un vector que se entienda${conAngulo ? ' y no sea nulo' : ''}.`);
  } else if (leido.deHoja) avisa(`${v.nombre} ya usa variables de la hoja («${v.valor}»): mueva esas.`);
  else return { v, leido };
  return null;
}

const propone = (r: VectoresRegion, { propuesta, base }: Pieza): string => {
  const usados = tomados(r);
  return usados.has(nombreUnico(propuesta)) || !T.nombreValido(propuesta, { esFuncion }).ok
    ? libre(base, usados)
    : propuesta;
};

async function haz(r: VectoresRegion, v: Vector, p: Pieza, pedido?: string): Promise<Region | null> {
  const value = propone(r, p);
  const label = `Nombre de la variable ${p.de}:`;
  const escrito =
    pedido ?? (TORV.App ? await TORV.App.prompt({ title: 'Hacer deslizador', label, value, ok: 'Crear' }) : value);
  if (!escrito?.trim()) return null;
  const revisado = T.nombreValido(escrito, { usados: r._usados(), esFuncion });
  if (!revisado.ok) {
    avisa(revisado.error);
    return null;
  }
  const { nombre } = revisado;
  const [hecho] = ponEncima(r, [{ name: nombre, ...p.rango, unit: p.unidad }], () =>
    r.cambiaVector(v.id, { valor: p.texto(nombre) }, 'El vector vale el deslizador'),
  );
  avisa(
    `Deslizador «${nombre}» puesto encima: ${p.que} de ${v.nombre} vale ahora ${nombre}. (Ctrl+Z lo quita.)`,
    'ok',
    5000,
  );
  return hecho ?? null;
}

/** Makes a slider of a vector's modulus or angle. */
export async function hazDeslizador(
  r: VectoresRegion,
  id: string,
  que: 'modulo' | 'angulo',
  nombre?: string,
): Promise<Region | null> {
  const bueno = apto(r, id, true);
  if (!bueno) return null;
  const pieza = que === 'angulo' ? delAngulo : delModulo;
  return haz(r, bueno.v, pieza(bueno.v, bueno.leido), nombre);
}

/** Makes a slider of the component 0, 1 or 2. */
export async function hazDeslizadorComp(
  r: VectoresRegion,
  id: string,
  k: number,
  nombre?: string,
): Promise<Region | null> {
  const bueno = apto(r, id, false);
  if (!bueno || bueno.leido.comps[k] === undefined) return null;
  return haz(r, bueno.v, deComponente(bueno.v, bueno.leido, k), nombre);
}
