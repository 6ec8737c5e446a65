/*
 * Builds compound files in memory with the cfb library and reads them back with OleLector. Streams
 * must return byte for byte; files with an overwritten word in the header or the table must be
 * refused with the right message, or read in spite of it.
 */
import CFB from 'cfb';
import { expect, test } from 'vitest';
import { OleLector } from '.';

const bytes = (n: number): Uint8Array => Uint8Array.from({ length: n }, (_, i) => (i * 7) % 251);

function compuesto(flujos: Record<string, Uint8Array>): Uint8Array {
  const cfb = CFB.utils.cfb_new();
  for (const [nombre, datos] of Object.entries(flujos)) CFB.utils.cfb_add(cfb, nombre, datos);
  return new Uint8Array(CFB.write(cfb, { type: 'buffer' }) as Uint8Array);
}

test('streams of every size', () => {
  // The sizes stand on both sides of the cutoff of 4096, so both the mini stream and whole sectors
  // are read.
  const flujos = { 'Equation Native': bytes(300), corto: bytes(4095), justo: bytes(4096), largo: bytes(200_000) };
  const ole = OleLector.abre(compuesto(flujos));
  expect(ole.nombres).toEqual(expect.arrayContaining(Object.keys(flujos)));
  for (const [nombre, datos] of Object.entries(flujos)) expect(ole.flujo(nombre)).toEqual(datos);
  expect(ole.flujo('otro')).toBeUndefined();
});

test.each([
  ['nothing of the kind', () => new Uint8Array(600), 'No es un objeto OLE'],
  ['a table larger than the file', () => con(0x2c, 0xffffff), 'más tabla que archivo'],
  ['an odd sector', () => con(0x1e, 3), 'tamaño de sector 8'],
  ['a directory out of the file', () => con(0x30, 0x7fffffff), 'sector fuera de la tabla'],
])('refuses %s', (_, datos, motivo) => expect(() => OleLector.abre(datos())).toThrow(motivo));

function con(donde: number, valor: number): Uint8Array {
  const datos = compuesto({ a: bytes(9000) });
  new DataView(datos.buffer).setUint32(donde, valor, true);
  // The 32 bits written at 0x1e also cover 0x20, so the minisector exponent is put back: 2^6 = 64.
  if (donde === 0x1e) datos[0x20] = 6;
  return datos;
}

test('a chain that comes back on itself is cut', () => {
  const datos = compuesto({ a: bytes(9000) });
  const vista = new DataView(datos.buffer);
  // Sector k begins at 512 * (k + 1), because the header fills the first 512 bytes.
  const fat = 512 * (vista.getUint32(0x4c, true) + 1);
  const ini = vista.getUint32(0x30, true);
  vista.setUint32(fat + 4 * ini, ini, true);
  expect(() => OleLector.abre(datos)).toThrow('vuelve sobre sí misma');
});

test('a table is read as far as the file reaches, whatever it declares', () => {
  // The content alone fills 18 sectors, so 15 passes the check against the file's size and is then
  // clipped.
  expect(OleLector.abre(con(0x2c, 15)).flujo('a')).toEqual(bytes(9000));
});
