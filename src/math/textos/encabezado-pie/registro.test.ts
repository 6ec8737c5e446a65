/*
 * Pins down how header and footer bands behave, from raw stored data to what a page shows.
 * Whatever comes in is made into a full record; runs of formatted text are edited letter by
 * letter; each page gets its plan from its index and the total; regions on the sheet are moved out
 * of the bands' way. The bare import takes nothing by name, so it is there for its side effects.
 * Apart from the gallery list, filled by a hook before it is read, each case builds its own data.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import '../encabezado-adornos';
import { EncabezadoPie as E } from '.';

const PNG = 'data:image/png;base64,iVBORw0KGgo=';

describe('the record', () => {
  it('is complete and clean whatever comes, and cleaning it again changes nothing', () => {
    for (const crudo of [null, undefined, 7, [], {}, 'x']) expect(E.sanea(crudo)).toEqual(E.POR_DEFECTO());
    // Each value is wrong in its own way. The tab in «a\tb» becomes a blank, so the text equals
    // that of its run and the bold survives; size 12.3 goes to the nearest half, round(24.6) / 2 =
    // 12.5; «constructor» is a name every plain object inherits, so a careless lookup would find
    // it.
    const raro = {
      diseno: 'de-otra-version',
      color: '#ABCDEF',
      letra: 'var(--serif)',
      enc: { izq: 'a\tb', centro: 12, der: null },
      rico: { enc: { izq: [{ t: 'a b', b: true, c: '#FF0000', x: 1 }], centro: [{ t: 'otro', b: 1 }] } },
      num: { activo: 0, empieza: 12.5, formato: 'constructor', alinea: 'exterior', estilo: { z: 12.3, u: 1 } },
      logos: [{ src: 'javascript:alert(1)' }, { src: PNG, zona: 'der', alto: '999' }],
      primera: 'sí',
      autor: 'x'.repeat(300),
    };
    const limpio = E.sanea(raro);
    // Only the keys listed are compared, at every depth, but a list must have the same length:
    // that is what proves the first logo gone.
    expect(limpio).toMatchObject({
      diseno: 'de-otra-version',
      color: '#ABCDEF',
      letra: 'serif',
      enc: { izq: 'a b', centro: '12', der: '' },
      rico: { enc: { izq: [{ t: 'a b', b: 1, c: '#ff0000' }] }, pie: {} },
      num: { activo: true, empieza: 13, formato: 'n-de-N', alinea: 'exterior', estilo: { z: 12.5 } },
      logos: [{ src: PNG, lugar: 'enc', zona: 'der', alto: 240, lado: 'antes' }],
      logo: PNG,
      logoDonde: 'der',
      primera: true,
    });
    expect(limpio.autor).toHaveLength(120);
    // Compared as strings, so even the order of the keys must stay the same on a second pass.
    expect(JSON.stringify(E.sanea(limpio))).toBe(JSON.stringify(limpio));
    // The record keeps a design name it does not know; only drawing falls back to «linea».
    expect(E.disenoQueSePinta(limpio.diseno)).toBe('linea');
    expect(E.disenoQueSePinta('constructor')).toBe('linea');
  });

  // null counts as 0, as in Number(null), while a missing value or a word gives 1. Numbers out of
  // range go to the nearer end of 0 to 9999.
  it.each([
    [-4, 0],
    [10000, 9999],
    ['7', 7],
    [undefined, 1],
    [null, 0],
    ['siete', 1],
  ])('starts its pages at %j as %i', (empieza, n) => expect(E.sanea({ num: { empieza } }).num.empieza).toBe(n));

  it('an older sheet has one logo, in the header', () => {
    // The single logo becomes a list of one with height 40 and side «antes», and the old key is
    // still answered beside it.
    const { logos, logoDonde } = E.sanea({ logo: PNG, logoDonde: 'der' });
    expect([logos, logoDonde]).toEqual([[{ src: PNG, lugar: 'enc', zona: 'der', alto: 40, lado: 'antes' }], 'der']);
  });

  it('formats survive only where they say what the plain text says', () => {
    // Three fates: «Hola» matches its plain text and has a format, so its runs stay; «llano»
    // matches but has nothing to add; «viejo» contradicts «nuevo», and the plain text wins.
    const rico = { enc: { izq: [{ t: 'Hola', b: 1 }], centro: [{ t: 'llano' }], der: [{ t: 'viejo', i: 1 }] } };
    const { rico: queda, enc } = E.sanea({ enc: { izq: 'Hola', centro: 'llano', der: 'nuevo' }, rico });
    expect([Object.keys(queda.enc), enc.der]).toEqual([['izq'], 'nuevo']);
  });

  it('no limit cuts a character in half, in texts and runs alike', () => {
    // The emoji is two signs and a joiner, 5 code units, so it would fill 199 to 204. The limit of
    // 200 falls inside it and the cut goes back to 199.
    const t = `${'x'.repeat(199)}👩‍🏫 fin`;
    const { enc, rico } = E.sanea({
      enc: { izq: t },
      rico: { enc: { izq: [{ t: t.slice(0, 100), b: 1 }, { t: t.slice(100) }] } },
    });
    expect(enc.izq).toBe('x'.repeat(199));
    expect(E.textoDeTrozos(rico.enc.izq!)).toBe(enc.izq);
  });
});

describe('runs', () => {
  it('keep to their limits when they come from a file; what is being written loses nothing', () => {
    // Bold alternates so that no neighbours merge and all 45 runs count. From a file the last 5
    // are dropped; while writing, runs 40 to 45 become one of 12 letters, and 39 × 2 + 12 = 90.
    const alternos = Array.from({ length: 45 }, (_, k) => ({ t: 'ab', ...(k % 2 && { b: 1 as const }) }));
    expect(E.saneaTrozos(alternos)).toHaveLength(40);
    const escritos = E.trozosEscritos(alternos);
    expect([escritos.length, E.textoDeTrozos(escritos).length]).toEqual([40, 90]);
    expect(E.textoDeTrozos(E.saneaTrozos([{ t: 'x'.repeat(250), sup: 1, sub: 1, u: 0 }]))).toHaveLength(200);
    // With both marks set, raised letters win over lowered ones. A 0 for underline says nothing
    // and is not kept, unlike a 0 for bold.
    expect(E.trozoLimpio({ t: 'x', sup: 1, sub: 1, u: 0 })).toEqual({ t: 'x', sup: 1 });
  });

  it('a field split by a format is whole again', () => {
    // The letters of a field take the format of its opening brace, so «gina}» turns bold and the
    // blank after it stays plain.
    expect(E.saneaTrozos([{ t: 'de {pá', b: 1 }, { t: 'gina} x' }])).toEqual([{ t: 'de {página}', b: 1 }, { t: ' x' }]);
  });

  it('formats are changed and read letter by letter', () => {
    const base = [{ t: 'uno dos' }];
    const negrita = E.aplicaFormato(base, 0, 3, { b: 1 });
    expect(negrita).toEqual([{ t: 'uno', b: 1 }, { t: ' dos' }]);
    // A key on which the letters differ leaves the common format and is named as mixed instead.
    expect(E.formatoEn(negrita, 0, 7)).toEqual({ fmt: {}, mixto: { b: true } });
    // Without a selection the letter before the caret decides: at 3 that is the bold «o». At 0
    // there is none before, so the first letter serves.
    expect(E.formatoEn(negrita, 3, 3).fmt).toEqual({ b: 1 });
    expect(E.formatoEn(negrita, 0, 0).fmt).toEqual({ b: 1 });
    expect(E.aplicaFormato([{ t: 'x', sub: 1 }], 0, 1, { sup: 1 })).toEqual([{ t: 'x', sup: 1 }]);
    // The end, 9, lies beyond the 7 letters and is brought back to 7.
    expect(E.quitaFormato(negrita, 0, 9)).toEqual(base);
    // The new letter has only the italics it was given; it does not inherit bold from its
    // neighbour.
    expect(E.insertaTexto(negrita, 3, '!', { i: 1 })).toEqual([{ t: 'uno', b: 1 }, { t: '!', i: 1 }, { t: ' dos' }]);
  });

  it('blanks are those of a plain line, and what the band shows by itself is not stored', () => {
    // Of several blanks in a row the first stays, with its own format: here the non-breaking one,
    // as a plain blank in the bold run.
    expect(E.normalizaEspacios([{ t: '  a\u00a0', b: 1 }, { t: '  b  ' }])).toEqual([{ t: 'a ', b: 1 }, { t: 'b' }]);
    // Sizes closer than 0.26 count as equal, so 12.6 repeats 12.5. A bold of 0 must stay where the
    // band is bold, or the letter would turn bold; where the band says nothing, 0 is already the
    // case.
    const trozos = [
      { t: 'a', b: 1 as const, z: 12.6 },
      { t: 'b', b: 0 as const },
    ];
    expect(E.quitaPorDefecto(trozos, { b: 1, z: 12.5 })).toEqual([{ t: 'a' }, { t: 'b', b: 0 }]);
    expect(E.quitaPorDefecto(trozos, {})).toEqual([{ t: 'a', b: 1, z: 12.6 }, { t: 'b' }]);
  });
});

describe('a page', () => {
  // What a format cannot write comes out in figures: Roman 0 and 4000, or letters after z. An
  // inherited name such as «toString» counts as unknown and reads as «n-de-N».
  it.each([
    [3, 'n', '3'],
    [3, 'n-de-N', '3 de 7'],
    [3, 'pagina-n', 'Página 3'],
    [3, 'pagina-n-de-N', 'Página 3 de 7'],
    [3, 'guiones', '— 3 —'],
    [3, 'romanos', 'iii'],
    [1994, 'ROMANOS', 'MCMXCIV'],
    [4000, 'romanos', '4000'],
    [0, 'ROMANOS', '0'],
    [26, 'letras', 'z'],
    [27, 'LETRAS', '27'],
    [3, 'toString', '3 de 7'],
  ])('%i as %s reads %s', (n, formato, texto) => expect(E.numero(n, formato, 7)).toBe(texto));

  // The title holds a replacement pattern and another field on purpose: both must come out as
  // written, so values are neither interpreted nor filled again.
  const valores = { pagina: '2', paginas: '9', titulo: '$& {fecha}', fecha: 'hoy', autor: '' };
  it.each([
    ['{ PÁGINA } de {paginas}', '2 de 9'],
    ['{Fecha}, {nombre}', 'hoy, {nombre}'],
    ['{título}', '$& {fecha}'],
  ])('fills %s', (t, texto) => expect(E.campos(t, valores)).toBe(texto));

  it('numbers go on from where they begin, and the first page may go without bands', () => {
    // The index counts from 0: page k shows 5 + k, and the last of ten is 5 + 10 - 1 = 14.
    const hf = { num: { empieza: 5 }, primera: true, diseno: 'ondas' };
    expect(E.plan(hf, { k: 0, total: 10 })).toEqual({ enc: null, pie: null, rico: { enc: null, pie: null } });
    expect(E.plan(hf, { k: 1, total: 10 }).pie?.centro).toBe('6 de 14');
    expect(E.plan({ ...hf, primera: false }, { k: 0, total: 10 }).pie?.centro).toBe('5 de 14');
  });

  it('even pages may be mirrored; the number keeps to its own side of the book', () => {
    // Index 0 is page 1, whose outer side is the right. On page 2 the texts change sides and the
    // number goes left, three blanks away from the text and in a run marked as number.
    const hf = { enc: { izq: 'A', der: 'B' }, espejo: true, num: { alinea: 'exterior', donde: 'enc', formato: 'n' } };
    expect(E.plan(hf, { k: 0 }).enc).toEqual({ izq: 'A', centro: '', der: 'B   1' });
    expect(E.plan(hf, { k: 1 }).enc).toEqual({ izq: '2   B', centro: '', der: 'A' });
    expect(E.plan(hf, { k: 1 }).rico.enc?.izq).toEqual([{ t: '2', num: 1 }, { t: '   ' }, { t: 'B' }]);
  });

  it('without line, text, number or logo there is no band', () => {
    // The header's only text is a field that fills with nothing, so it counts as empty; the footer
    // lives on its number alone.
    const { enc, pie } = E.plan({ diseno: 'sencillo', enc: { izq: '{autor}' } }, { k: 0 });
    expect([enc, pie?.centro]).toEqual([null, '1 de 1']);
    expect(E.plan({ diseno: 'sencillo', num: { activo: false } }).pie).toBeNull();
  });
});

describe('the look of a band', () => {
  it('takes what the teacher chose, then what the design brings', () => {
    const clasico = E.estiloFranja({ diseno: 'banda' }, 'enc');
    expect(clasico).toMatchObject({ f: null, z: null, c: null, peso: null, fila: null, adorno: false, izq: 0 });
    const hojas = { diseno: 'hojas' };
    expect(E.estiloFranja(hojas, 'pie')).toMatchObject({
      f: 'var(--letra-alegreya)',
      fila: 0.4,
      peso: 400,
      adorno: true,
    });
    expect(E.estiloFranja({ ...hojas, letra: 'serif' }, 'enc').f).toBe('var(--serif)');
    // A 0 is a choice, not an absence: it must win over the design's weight.
    expect(E.estiloFranja({ diseno: 'olas', estilo: { enc: { b: 0 } } }, 'enc').peso).toBe(400);
  });

  it('is readable on what is drawn, on light and on dark paper', () => {
    expect(E.estiloFranja({ diseno: 'hojas' }, 'enc', { oscuro: true }).c).toBe('var(--ink)');
    // White letters would be hard to read on this pale blue, so the colour must follow the
    // background that is drawn.
    expect(E.estiloFranja({ diseno: 'olas' }, 'enc', { tema: '#8fb8f0' }).c).not.toBe('#FFFFFF');
    expect(E.estiloFranja({ diseno: 'banda', color: '#f2e14e' }, 'enc').c).toBe('#22262c');
  });

  // Narrow sizes show where repetition stops: at width 100 two symbols fit, 46 apart, and at width
  // 10 the wave has points at 0, 4 and 8.
  it.each([
    ['linea', 'enc', 800, 96, /^$/],
    ['no-existe', 'enc', 800, 96, /^$/],
    ['simbolos', 'enc', 100, 96, /x="14".*∫.*x="60".*π<\/text><\/g>/],
    ['ondas', 'pie', 10, 96, /points="0,6 0,6 4,\S+ 8,\S+" fill/],
    ['elegante', 'enc', 4, 3, /width="10" height="10"/],
  ] as const)('%s is drawn as text', (id, lugar, W, H, busca) =>
    expect(E.decoracion(id, lugar, W, H, 'red')).toMatch(busca),
  );
});

describe('fitting', () => {
  // Regions may begin at 110, 14 below the header, and must end above 904. One at 850 with height
  // 100 would reach 950, so it goes to 1000 + 110.
  const o = { ph: 1000, enc: 96, pie: 96 };
  const r = (id: string, x: number, y: number, h: number, w = 100) => ({ id, x, y, w, h });
  const donde = (lista: ReturnType<typeof r>[], opciones = o) => E.planEncajar(lista, opciones).R.map(({ y }) => y);

  it('keeps regions out of bands, ends of pages and each other', () => {
    expect(donde([r('a', 0, 50, 100)])).toEqual([110]);
    expect(donde([r('a', 0, 850, 100)])).toEqual([1110]);
    expect(donde([r('a', 0, 50, 100), r('b', 200, 50, 60)])).toEqual([110, 110]);
    // The second region goes 12 below the end of the first: 200 + 100 + 12. In the next case they
    // share only 4 units of width, which is tolerated.
    expect(donde([r('a', 0, 200, 100), r('b', 0, 220, 60)])).toEqual([200, 312]);
    expect(donde([r('a', 0, 200, 100), r('b', 96, 220, 60)])).toEqual([200, 220]);
    expect(donde([r('a', 0, 200, 100), r('b', 0, 220, 60)], { ...o, ph: 0 })).toEqual([200, 312]);
  });

  it('what is higher than a page begins at the top of one', () => {
    // From 110 a height of 800 reaches 910, past 904, so no page can hold it.
    expect(E.planEncajar([r('a', 0, 110, 800)], o)).toMatchObject({ R: [{ y: 110 }], altas: 1 });
    expect(E.planEncajar([r('a', 0, 300, 800)], o)).toMatchObject({ R: [{ y: 1110 }], altas: 1 });
  });

  it('an exercise and the plot beside it go to the next page together, with all that follows', () => {
    // Region c would end at 1005. Alone it moves by 305, and d with it; by rows, b overlaps c in
    // height, so b, c and d all move by 310.
    const lista = [r('a', 0, 200, 100), r('b', 0, 800, 60), r('c', 200, 805, 200), r('d', 0, 1010, 50)];
    expect(donde(lista)).toEqual([200, 800, 1110, 1315]);
    const { R } = E.planPorFilas(lista, o);
    expect(R.map(({ id, y, y0 }) => [id, y, y0])).toEqual([
      ['a', 200, 200],
      ['b', 1110, 800],
      ['c', 1115, 805],
      ['d', 1320, 1010],
    ]);
  });

  it('a second time nothing moves', () => {
    // A fixed seed gives the same 300 regions on every run. The products stay far below 2^53, so
    // they are exact; the first x is 337897 % 600 = 97.
    let semilla = 7;
    const azar = (n: number): number => (semilla = (semilla * 48271) % 2147483647) % n;
    const lista = Array.from({ length: 300 }, (_, k) =>
      r(`r${k}`, azar(600), azar(9000), 20 + azar(300), 50 + azar(300)),
    );
    for (const planea of [E.planEncajar, E.planPorFilas]) {
      const { R } = planea(lista, o);
      // The first result is the input here, so y0 is where the first pass left each region.
      expect(planea(R, o).R.filter(({ y, y0 }) => Math.abs(y - y0) > 0.5)).toEqual([]);
    }
  });
});

let categorias: ReturnType<typeof E.galeria>;
beforeAll(() => {
  categorias = E.galeria();
});
it('the gallery has the classic designs first and each ornament once', () => {
  expect(categorias.map(({ disenos }) => disenos.length)).toEqual([12, 6, 6, 10, 8, 13, 9, 7, 8, 5, 4]);
  const ids = categorias.flatMap(({ disenos }) => disenos.map(({ id }) => id));
  // The sizes above add up to 88, so as many different ids means that none is repeated.
  expect(new Set(ids).size).toBe(88);
});
