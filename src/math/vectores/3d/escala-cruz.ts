/*
 * Compares the product's length with the longer operand's and returns the factor for drawing its
 * arrow, with notices for the reader. Nothing is rescaled here: the caller applies `factor` and
 * shows `aviso`. Length and unit are checked separately, so there may be no notice, one or two.
 */
import { volado } from '../../../core/comun/texto';
import { redondoDesde } from '../../../kits/proyeccion3d/marcas';
import type { P3 } from '../../../kits/proyeccion3d/tipos';
import { modulo } from '../../../kits/proyeccion3d/vectores';
import { coma } from '../tarjeta/numeros';

export interface OpEscalaCruz {
  /** How many times the longer operand the product may be. */
  cabe?: number;
  nombre?: string;
  unidad?: string;
  unidadesVectores?: readonly string[];
}

/** How much shorter a cross product is drawn, and what has to be said of it. */
export function escalaCruz(a: P3, b: P3, c: P3, { cabe = 3, nombre = 'A×B', unidad, unidadesVectores }: OpEscalaCruz) {
  const m = modulo(c);
  const tope = cabe * Math.max(modulo(a), modulo(b));
  // When both operands are null `tope` is 0, and the test on it avoids a division by zero and
  // leaves the scale at 1.
  const k = tope > 0 && m > tope ? redondoDesde(m / tope) : 1;
  const avisos: string[] = [];
  if (k > 1) {
    // Only an exponent written with ^ is passed to `volado`; a number without one stays as `coma`
    // gave it.
    const mide = `${nombre} mide ${coma(m, 3).replace(/\^([-−]?\d+)/, (_, n: string) => volado(n))}${unidad ? ` ${unidad}` : ''}`;
    const parte = k === 2 ? 'la mitad' : `la ${k}.ª parte`;
    avisos.push(
      `${mide} y no cabe a su escala junto a los vectores: se dibuja a escala 1:${k} (la flecha mide ${parte}). Su valor es el que escribe la hoja.`,
    );
  }
  // One differing unit is enough for the single notice; empty units are passed over.
  if (unidad && unidadesVectores?.some((u) => u && u !== unidad)) {
    avisos.push(`${nombre} está en ${unidad} y los vectores no: en el dibujo su largo es solo su número.`);
  }
  return {
    factor: 1 / k,
    k,
    verdadera: k === 1,
    avisos,
    aviso: avisos.join(' '),
    etiqueta: k > 1 ? `(escala 1:${k})` : '',
  };
}
