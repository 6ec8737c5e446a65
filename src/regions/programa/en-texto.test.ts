import { expect, test } from 'vitest';
import { Programa } from '../../math/programa';
import { ProgramaEjemplos } from '../../math/programa-ejemplos';
import { enTexto } from './en-texto';

const sinSenas = (bloques: unknown): string =>
  JSON.stringify(bloques, (clave, valor) => (clave === 'id' || clave === 'tex' || clave === 'doc' ? undefined : valor));

test('a copied program can be read again', () => {
  for (const { titulo, prog } of ProgramaEjemplos) {
    const suelto = { ...prog, nombre: '' };
    expect(sinSenas(Programa.deTexto(enTexto(suelto))), titulo).toBe(sinSenas(prog.cuerpo));
  }
});
