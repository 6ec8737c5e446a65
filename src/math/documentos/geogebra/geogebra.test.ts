import { expect, test } from 'vitest';
import { GeoGebra as G } from '.';
import { leeArchivo } from './archivo';
import { esDeLaHoja } from './visor';

const ZIP = `UEsDB${'A'.repeat(16)}`;

test('which published construction an address leads to', () => {
  const casos: [string, string | null][] = [
    ['geogebra.org/m/abcd1234', 'abcd1234'],
    ['https://www.geogebra.org/material/show/id/abcd1234', 'abcd1234'],
    ['https://www.geogebra.org/otra?id=abcd1234', 'abcd1234'],
    ['ggbm.at/abcd1234', 'abcd1234'],
    ['ftp://geogebra.org/m/abcd1234', null],
    ['geogebra.org/m/abc', null],
    ['geogebra.org/m/ab-cd', null],
    ['https://geogebra.org.malo.com/m/abcd1234', null],
    ['', null],
  ];
  for (const [direccion, id] of casos) expect(G.materialDe(direccion), direccion).toBe(id);
});

test('a record from a file keeps what is a construction, a picture, names', () => {
  expect([G.esGgb(ZIP), G.esGgb(ZIP.slice(0, 20)), G.esGgb(`${ZIP}<script>`)]).toEqual([true, false, false]);
  const par = { ggb: 'A', hoja: 'P', mas: 1 };
  const leido = G.valida({
    fuente: 'otra',
    app: 'otra',
    ggb: `UEsDB\r\n${'A'.repeat(20)}`,
    foto: 'data:image/jpeg;base64,AA',
    archivo: '../a<b>.ggb',
    enlace: 'https://ejemplo.org/m/abcd1234',
    publica: [...Array.from({ length: 41 }, () => par), null],
    recibe: [
      { ggb: 'A', hoja: '2x' },
      { ggb: '__proto__', hoja: 'a' },
    ],
  });
  expect(leido).toMatchObject({ fuente: '', app: 'classic', foto: '', archivo: '..ab.ggb', enlace: '', recibe: [] });
  expect([leido.ggb.length, leido.publica.length, leido.publica[0]]).toEqual([25, 40, { ggb: 'A', hoja: 'P' }]);
  expect(G.valida({ enlace: 'ggbm.at/abcd1234', material: 'zzzz' }).material).toBe('zzzz');
});

test('links as people type them', () => {
  const lee = (texto: string): string => {
    const { lista, malos } = G.leeEnlaces(texto);
    return [G.escribeEnlaces(lista), ...malos].join(' | ');
  };
  expect(lee('A, a → alfa, B')).toBe('A, a → alfa, B');
  expect(lee('A -> P; B => P\nx como y')).toBe('A → P, x → y');
  expect(lee('2x, como, A')).toBe('como, A | 2x');
});

test('GeoGebra runs on another site than the sheet, where there is one', () => {
  const visor = (href: string) => G.visorUrl(new URL(href) as unknown as Location);
  expect(visor('http://127.0.0.1:8080/a/index.html?x#h')).toEqual({
    url: 'http://localhost:8080/a/visor-geogebra.html',
    origen: 'http://localhost:8080',
    aislado: true,
  });
  expect(visor('file:///a/index.html')).toMatchObject({ origen: '*', aislado: true });
  expect(visor('https://escuela.org/')).toMatchObject({ origen: 'https://escuela.org', aislado: false });
});

test('the viewer hears the sheet that it belongs to, and no other page', () => {
  const casos: [string, string, boolean][] = [
    ['http://localhost:8080/v.html', 'http://127.0.0.1:8080', true],
    ['http://localhost:8080/v.html', 'http://localhost:8080', false],
    ['http://localhost:8080/v.html', 'http://127.0.0.1:9', false],
    ['https://escuela.org/v.html', 'https://escuela.org', true],
    ['https://escuela.org/v.html', 'https://malo.org', false],
    ['https://escuela.org/v.html', 'null', false],
    ['file:///a/v.html', 'null', true],
    ['file:///a/v.html', 'https://malo.org', false],
  ];
  for (const [visor, origen, oye] of casos) {
    expect(esDeLaHoja(new URL(visor) as unknown as Location, origen), `${visor} ${origen}`).toBe(oye);
  }
});

test('files that are no constructions are refused in words', async () => {
  const zip = new Uint8Array([0x50, 0x4b, 3, 4, ...Array(20).fill(0)]);
  expect(await leeArchivo(new File([zip], 'Figura.GGB'))).toMatch(/^UEsDB/);
  const casos: [File | null, string][] = [
    [null, 'No llegó ningún archivo.'],
    [new File([zip], 'figura.zip'), '«figura.zip» no es un archivo de GeoGebra (.ggb).'],
    [new File([new Uint8Array(10_000_000)], 'a.ggb'), 'El archivo pesa demasiado (10 MB): el máximo es 8 MB.'],
    [new File(['hola'], 'a.ggb'), '«a.ggb» no parece un archivo de GeoGebra válido'],
  ];
  for (const [file, mensaje] of casos) await expect(leeArchivo(file), mensaje).rejects.toThrow(mensaje);
});
