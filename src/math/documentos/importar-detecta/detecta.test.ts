/*
 * Checks that the first bytes outrank the name, that the name picks among kinds with a shared
 * beginning, and that it decides alone where the bytes are absent, too few or unknown.
 */
import { expect, test } from 'vitest';
import { ImportarDetecta } from '.';

const bytes = (texto: string): Uint8Array => Uint8Array.from(texto, (c) => c.charCodeAt(0));
const OLE = '\xd0\xcf\x11\xe0\xa1\xb1\x1a\xe1';

// «PK\x03» has three bytes, one short of a signature, so .TEX decides. A .jar is not among the
// kinds that share the zip beginning and falls back to zip.
test.each([
  ['informe.docx', '%PDF-1.7', 'pdf'],
  ['foto.png', 'MZ\x90\0', 'programa'],
  ['libro.xlsx', 'PK\x03\x04', 'hoja'],
  ['carta.dotx', 'PK\x03\x04', 'word'],
  ['datos.jar', 'PK\x03\x04', 'zip'],
  ['viejo.xls', OLE, 'hoja'],
  ['nota.msg', OLE, 'wordViejo'],
  ['apuntes.TEX', 'PK\x03', 'tex'],
  ['vacio.zip', 'PK\x05\x06', 'zip'],
  ['paquete.tar.gz', null, 'desconocido'],
  ['constructor', null, 'desconocido'],
])('«%s» that begins with %j', (nombre, comienzo, tipo) => {
  expect(ImportarDetecta.detecta(nombre, comienzo === null ? null : bytes(comienzo)).tipo).toBe(tipo);
});

test('what does not open comes with advice, under its short name', () => {
  expect(ImportarDetecta.detecta('C:\\Users\\x\\tarea.exe')).toEqual({
    tipo: 'programa',
    que: 'un programa',
    abre: false,
    aviso: '«tarea.exe» es un programa. Esta aplicación nunca abre programas.',
  });
  expect(ImportarDetecta.detecta(undefined).aviso).toContain('«El archivo» no es');
  expect(ImportarDetecta.detecta('a.pdf')).toMatchObject({ abre: true, aviso: '' });
});
