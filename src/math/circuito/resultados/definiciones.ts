import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { type Complejo, modulo } from '../../../core/numerico/complejo';
import { fichaDe } from '../../../datos/piezas-circuito';
import type { Pieza } from '../comun/tipos';
import { escalar, leeNombre, type Nombre, subDe, tex } from '../hoja/nombre';
import { define, porFilas, texto, unidadPara } from '../hoja/piezas';
import type { Obra } from './tipos';

/** The name of an inductance or capacitance: the label when it is one, the sheet's when the value is a name. */
function nombreDeDato(p: Pieza, { N }: Obra): { nombre: Nombre; reusa: boolean } {
  const deHoja = leeNombre(p.valor);
  if (deHoja) return { nombre: deHoja, reusa: true };
  const rotulo = leeNombre(p.rotulo);
  const nombre = rotulo?.base === p.tipo ? rotulo : escalar(p.tipo, subDe(N.de(p.id)).replace(/^Z/, ''));
  return { nombre: N.define(nombre), reusa: false };
}

/** L, its reactance and its impedance, one after the other. */
function reactiva(p: Pieza, obra: Obra): Bloque[] {
  const { N, ca, z } = obra;
  const { nombre: dato, reusa } = nombreDeDato(p, obra);
  const definicion = reusa ? [] : [define(dato, N.valorDe(p))];
  const bobina = p.tipo === 'L';
  if (!ca) return [...definicion, texto(bobina ? 'En continua es un cable.' : 'En continua no deja pasar corriente.')];
  const Z = N.de(p.id);
  const X = N.define(escalar('X', subDe(Z).replace(/^Z/, '')));
  const unidad = unidadPara('Ω', modulo(z(p)));
  const producto = `${tex(N.omega!)}\\cdot ${tex(dato)}`;
  return [
    ...definicion,
    define(X, bobina ? producto : `\\frac{1}{${producto}}`, unidad),
    define(Z, `${bobina ? '' : '-'}i\\cdot ${tex(X)}`, unidad),
  ];
}

const esCompleja = (z: Complejo): boolean => Math.abs(z.im) > 1e-12 * modulo(z);

function simple({ id, tipo }: Pieza, { N, opc }: Obra): Bloque {
  const v = opc.valores[id];
  const { nombre, tex: valor } = N.defs.find((d) => d.id === id)!;
  return define(nombre, valor, v && esCompleja(v) ? unidadPara(fichaDe(tipo).unidad, modulo(v)) : undefined);
}

/** The definition of every part that has a value, ω first. */
export function defineLasPiezas(obra: Obra): FilasDeBloques {
  const { N, modelo, opc } = obra;
  const suyas = modelo.piezas.filter((p) => N.defs.some((d) => d.id === p.id));
  const esReactiva = (p: Pieza): boolean => (p.tipo === 'L' || p.tipo === 'C') && opc.valores[p.id]?.papel === p.tipo;
  const simples = suyas.filter((p) => !esReactiva(p)).map((p) => simple(p, obra));
  const omega = N.defOmega ? [define(N.defOmega.nombre, N.defOmega.tex)] : [];
  return [...porFilas([...omega, ...simples], 3), ...suyas.filter(esReactiva).map((p) => reactiva(p, obra))];
}
