/*
 * Opens archives made with fflate, some of them altered byte by byte, and checks what is listed,
 * read or refused. Faults in the index must show when the archive is opened, whereas damage to a
 * part shows only when that part is read.
 */
import { strToU8, zipSync } from 'fflate';
import { expect, test } from 'vitest';
import { ZipLector } from '.';

const MIB = 1024 * 1024;
const dos = (): Uint8Array => zipSync({ 'a.txt': strToU8('hola ñ'), 'b/c.txt': [strToU8('x'), { level: 0 }] });

/** Writes a number at an offset from the entry of a part in the index. */
function cambia(zip: Uint8Array, k: number, desde: number, valor: number, bytes = 4): Uint8Array {
  // The end record is the last 22 bytes, since these archives have no comment, and holds the start
  // of the index at 16. The bytes are changed in place, so calls can be nested.
  const vista = new DataView(zip.buffer, zip.byteOffset);
  let i = vista.getUint32(zip.length - 22 + 16, true);
  for (; k > 0; k--) i += 46 + vista.getUint16(i + 28, true);
  for (let b = 0; b < bytes; b++) zip[i + desde + b] = (valor / 256 ** b) & 255;
  return zip;
}

test('parts by name, stored or compressed', async () => {
  const zip = ZipLector.abre(dos());
  expect(zip.nombres).toEqual(['a.txt', 'b/c.txt']);
  expect([await zip.texto('a.txt'), await zip.texto('b/c.txt'), await zip.texto('d')]).toEqual([
    'hola ñ',
    'x',
    undefined,
  ]);
  // The ñ takes two bytes in UTF-8, hence 7. The name of an inherited object property must not
  // pass for a part.
  expect([zip.tamano('a.txt'), zip.tamano('constructor')]).toEqual([7, -1]);
  expect(ZipLector.abre(zipSync({})).nombres).toEqual([]);
});

test('names that lead out of the archive are not there', () => {
  const nombres = ['/etc/x', 'C:x', '../a.xml', 'a/../b', 'a/..', 'a..b/c.xml', '...'];
  const zip = zipSync(Object.fromEntries(nombres.map((n) => [n, strToU8('x')])));
  expect(ZipLector.abre(zip).nombres).toEqual(['a..b/c.xml', '...']);
});

test.each([
  ['is no archive', () => strToU8('MZ'.padEnd(30)), 'No es un archivo ZIP'],
  ['lost its end', () => dos().slice(0, -22), 'no se encuentra su índice'],
  ['has a password', () => cambia(dos(), 0, 8, 1, 2), 'protegido con contraseña'],
  ['is too large inside', () => cambia(dos(), 0, 24, 100 * MIB + 1), 'ocupa 100 MB descomprimida'],
  ['grows too much', () => cambia(cambia(dos(), 0, 20, 10), 0, 24, 2001), 'crece 200 veces'],
  [
    'has too many parts',
    () => zipSync(Object.fromEntries(Array.from({ length: 4001 }, (_, i) => [`${i}`, new Uint8Array()]))),
    'trae 4001 partes',
  ],
])('refuses what %s', (_, zip, motivo) => expect(() => ZipLector.abre(zip())).toThrow(motivo));

test('a part that grows beyond what it declares is cut at once', async () => {
  // The false 10,000 passes the checks of the index, so it is the limit of 11,024 bytes during
  // decompression that must stop this part.
  const bomba = cambia(zipSync({ a: new Uint8Array(64 * MIB) }), 0, 24, 10_000);
  await expect(ZipLector.abre(bomba).lee('a')).rejects.toThrow('crece más de lo que declara');
});

test('a part whose bytes are damaged is told of in words', async () => {
  const zip = zipSync({ a: strToU8('hola '.repeat(50)) });
  // A local header of 30 bytes and a name of one put the first compressed byte at 31; 0xff there
  // declares a block type that DEFLATE does not have.
  zip[31] = 0xff;
  await expect(ZipLector.abre(zip).lee('a')).rejects.toThrow('La parte «a» está dañada.');
  // Byte 30 is the name in the local header, which then differs from the index; byte 31 is stored
  // data, where only the checksum can tell.
  for (const donde of [30, 31]) {
    const guardada = zipSync({ a: [strToU8('1250'), { level: 0 }] });
    guardada[donde]! ^= 1;
    await expect(ZipLector.abre(guardada).lee('a'), String(donde)).rejects.toThrow('La parte «a» está dañada.');
  }
});
