import { expect, test } from 'vitest';
import { Programa } from '../../math/programa/bloques';
import { ProgramaEjemplos } from '../../math/programa/ejemplos';
import { enTexto } from './en-texto';

const sinSenas = (bloques: unknown): string =>
  JSON.stringify(bloques, (clave, valor) =>
    clave === 'id' || clave === 'tex' || clave === 'doc' ? undefined : valor,
  ).replaceAll('π', 'pi');

test('a copied program can be read again', () => {
  for (const { titulo, prog } of ProgramaEjemplos) {
    const suelto = { ...prog, nombre: '' };
    expect(sinSenas(Programa.deTexto(enTexto(suelto))), titulo).toBe(sinSenas(prog.cuerpo));
  }
});

test('what was typed is written as people do', () => {
  const linea = (txt: string) => ({ ...Programa.plantilla('linea'), txt });
  const cuerpo = [linea('m:= g*(((n+1))/((2n)))*sqrt((n))**(2)'), linea('n % 2')];
  expect(enTexto({ nombre: '', params: [], cuerpo })).toBe('m:= g*(n+1)/(2n)*sqrt(n)^2\nn mod 2');
});
