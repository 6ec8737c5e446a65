/*
 * Checks the bench through the public Optica object, from typed text to final images. Tables cover
 * what is accepted, the exact wording of refusals, and single images whose values can be worked
 * out by hand. A larger test builds repeatable random benches and compares three calculations of
 * the same light: the chain of images, the traced rays and the equivalent lens. Benches are
 * written as text and read by banco, so a fault in the reading shows up in the other tests too.
 */
import { describe, expect, test } from 'vitest';
import { type ElementoOptico, Optica as O, type ObjetoOptico } from '.';

/**
 * Throws the reader's message, so a mistyped bench fails with its reason and not later on an empty
 * list.
 */
const banco = (texto: string): ElementoOptico[] => {
  const { elementos, error } = O.leeMontaje(texto);
  if (error) throw new Error(error);
  return elementos;
};
/**
 * With the default height of 1, the height of the image equals the magnification.
 */
const en = (x: number, h = 1): ObjetoOptico => ({ x, h });
const LEJOS: ObjetoOptico = { infinito: true, angulo: 2 };
/**
 * Within 5e-10, for values that carry rounding.
 */
const cerca = (x: number) => expect.closeTo(x, 9);

describe('what is typed', () => {
  // Only the fields given are compared. The rows mix capitals, decimal commas, loose spaces and
  // cm, and check the defaults of flat mirrors and of n1.
  test.each<[string, object]>([
    ['lente f=10 en 0', { tipo: 'lente', f: 10, x: 0 }],
    [
      'LENTE r1=10 r2=-10 x=0 nombre=una_lente_con_nombre_largo',
      { f: cerca(10), n: 1.5, nombre: 'una_lente_con_nombre' },
    ],
    ['lente r1=10 r2=∞ x=2,5', { f: cerca(20), x: 2.5 }],
    ['Lente F = 10 cm en 2,5cm', { f: 10, x: 2.5 }],
    ['espejo x=0', { R: Number.POSITIVE_INFINITY, hacia: 'izq' }],
    ['espejo r=20 hacia=DER x=0 alto=3', { R: 20, hacia: 'der', alto: 3 }],
    ['dioptrio R=5 n2=1,33 x=0', { n1: 1, n2: 1.33 }],
  ])('%s', (texto, lleva) => expect(banco(texto)[0]).toMatchObject(lleva));

  // The whole result is compared, so a bench whose first element is fine must still give an empty
  // list when a later one fails.
  test.each([
    [' ;\n', 'El montaje está vacío: escribe al menos un elemento, por ejemplo «lente f=10 x=0».'],
    ['prisma x=0', 'elemento 1: «prisma» no es un elemento. Usa lente, espejo, dioptrio o pantalla.'],
    ['constructor x=0', 'elemento 1: «constructor» no es un elemento. Usa lente, espejo, dioptrio o pantalla.'],
    ['lente f=10', 'elemento 1 (lente): falta dónde está, x=… (o «en 25»).'],
    ['lente x=0', 'elemento 1 (lente): falta su focal f=… (o los radios r1=… r2=…).'],
    ['lente 10 x=0', 'elemento 1 (lente): no entiendo «10». Escribe clave=valor, por ejemplo f=10 o x=25.'],
    ['lente f=10mm x=0', 'elemento 1 (lente): «10mm» no es un número en f.'],
    ['pantalla f=1 x=0', 'elemento 1 (pantalla): «f» no es una clave de pantalla. Las suyas: x, nombre, alto.'],
    ['espejo x=0 hacia=arriba', 'elemento 1: hacia=izq o hacia=der (hacia dónde mira la cara plateada).'],
    ['lente f=0 x=0', 'elemento 1 (lente): f no puede ser 0 ni infinita.'],
    [
      'lente f=12 r1=10 r2=-10 x=0',
      'elemento 1 (lente): escribiste f=12 y los radios dan f=10. Deja solo uno de los dos.',
    ],
    [
      'lente r1=10 r2=10 x=0',
      'elemento 1 (lente): con esos radios no tiene potencia (las dos caras curvan igual: es una lámina).',
    ],
    ['lente f=1 x=0;dioptrio R=5 x=9', 'elemento 2 (dioptrio): falta n2=… (el índice del medio de la derecha).'],
    ['pantalla x=0 alto=-1', 'elemento 1: el alto debe ser positivo.'],
    [
      'lente f=1 x=3;lente f=1 x=0;espejo x=1e-10',
      'Los elementos 2 y 3 están en el mismo sitio (x = 0). Sepáralos, aunque sea un poco.',
    ],
  ])('%s is refused', (texto, error) => expect(O.leeMontaje(texto)).toEqual({ elementos: [], error }));
});

describe('images', () => {
  // The first row by hand: p = 15, 1/q = 1/10 - 1/15 = 1/30, so the image is at 30 and m = -30/15
  // = -2. In the glass row the first surface aims at 60, which is 56 beyond the second one at 4;
  // hence the 1.5/56.
  test.each<[string, string, ObjetoOptico, object]>([
    ['a lens', 'lente f=10 x=0', en(-15), { x: cerca(30), h: cerca(-2), m: cerca(-2), real: true }],
    ['a magnifier', 'lente f=5 x=0', en(-4), { x: cerca(-20), h: cerca(5), real: false }],
    ['a concave mirror', 'espejo R=20 x=0', en(-30, 3), { x: cerca(-15), h: cerca(-1.5), s: -1, real: true }],
    [
      'a convex mirror that looks right is met from behind',
      'espejo R=-20 hacia=der x=0',
      en(-30),
      { sinElementos: true },
    ],
    ['a plane mirror', 'espejo x=5', en(-5), { x: cerca(15), h: cerca(1), real: false }],
    ['a flat surface of water', 'dioptrio n2=1.5 x=0', en(-10), { x: cerca(-15), h: cerca(1) }],
    [
      'glass from its surfaces',
      'dioptrio R=20 n2=1.5 x=0;dioptrio R=-20 n1=1.5 x=4 n2=1',
      LEJOS,
      { x: cerca(4 + 1 / (0.025 + 1.5 / 56)) },
    ],
    ['an object in the focal plane', 'lente f=10 x=0', en(-10), { infinito: true, thSale: cerca(-0.1) }],
    ['an object on the lens', 'lente f=10 x=3;lente f=10 x=23', en(3), { x: cerca(43), h: cerca(-1) }],
    [
      'a telescope',
      'lente f=100 x=0;lente f=5 x=105',
      LEJOS,
      { infinito: true, thSale: cerca(20 * Math.tan(Math.PI / 90)) },
    ],
  ])('%s', (_, texto, objeto, final) => expect(O.cadena(banco(texto), objeto).final).toMatchObject(final));

  test('the second lens looks at an image behind it; the light comes back through the first', () => {
    // The first lens puts its image at 20, which is 15 beyond the second lens at 5, so p is -15.
    const { etapas } = O.cadena(banco('lente f=10 x=0;lente f=10 x=5'), en(-20));
    expect(etapas[1]).toMatchObject({ p: cerca(-15), objetoVirtual: true });
    // The lens images at 30, which is 10 before the mirror and its centre of curvature; the light
    // returns to 30 and goes on left to the lens.
    const vuelta = O.cadena(banco('lente f=10 x=0;espejo R=10 x=40'), en(-15));
    expect(vuelta.etapas.map((e) => [e.i, e.s])).toEqual([
      [0, 1],
      [1, 1],
      [0, -1],
    ]);
  });

  test('from infinitely far, lenses are met in their order, however they were written', () => {
    // Near 1e15 doubles are 0.125 apart, so a gap of 0.05 is lost in a distance from there.
    // Comparing places keeps the order.
    const { secuencia } = O.cadena(banco('lente f=5 x=0.05;lente f=100 x=0'), LEJOS);
    expect(secuencia.map((p) => p.i)).toEqual([1, 0]);
  });

  test('what the bench tells besides', () => {
    const avisos = (texto: string, objeto = en(-15)): string[] => O.cadena(banco(texto), objeto).avisos;
    expect(avisos('espejo hacia=der x=0')).toEqual([
      'la luz llega al espejo 1 por DETRÁS (su cara sin plata) y se detiene ahí',
    ]);
    // The object stands between the two mirrors, so the light never leaves them and the limit on
    // stages ends it.
    expect(avisos('espejo x=0;espejo x=-30 hacia=der')[0]).toContain('la luz rebota más de 40 veces');
    expect(avisos('dioptrio R=20 n2=1.5 x=0;dioptrio R=-20 n2=1 x=4')).toEqual([
      'al dioptrio 2 la luz llega por un medio de índice 1.5, y él empieza en n=1: si es el mismo vidrio, escríbele n1=1.5',
    ]);
    // The mirror keeps the medium at 1.5, and on the way back the surface begins on its n2 side,
    // also 1.5, so there is nothing to warn of.
    expect(avisos('dioptrio R=20 n2=1.5 x=0;espejo x=9')).toEqual([]);
    const foco = O.cadena(banco('lente f=10 x=0;pantalla x=60'), en(-12));
    expect(foco.pantalla).toMatchObject({ enfocada: true, desenfoque: cerca(0) });
    // The screen stops the light before the lens, so no stage is made.
    expect(O.cadena(banco('pantalla x=0;lente f=1 x=2'), en(-1))).toMatchObject({
      etapas: [],
      final: { sinElementos: true },
      pantalla: { x: 0 },
    });
  });
});

/** Benches of every kind of element. */
function alAzar(semilla: number): string {
  // The products stay below 2^53 and are therefore exact: the same seed gives the same bench on
  // every run.
  let x = semilla;
  const r = (): number => (x = (x * 48271) % 2147483647) / 2147483647;
  let medio = 1;
  let donde = 0;
  return Array.from({ length: 1 + Math.floor(5 * r()) }, () => {
    // Each step is at least 1, so no two elements share a place, and five of them end before 105.
    donde += 1 + 20 * r();
    const R = (r() < 0.5 ? -1 : 1) * (5 + 30 * r());
    if (r() < 0.5) return `lente f=${R} x=${donde}`;
    // Each surface begins in the medium that the last one left, with lenses between them changing
    // nothing.
    const antes = medio;
    medio = 1 + r();
    return `dioptrio R=${R} n1=${antes} n2=${medio} x=${donde}`;
  }).join(';');
}

test('traced rays pass through every image, and one lens does the same as the bench', () => {
  for (let k = 1; k <= 200; k++) {
    // Every fourth bench ends in a mirror beyond all the rest, which sends the light back through
    // them.
    const texto = alAzar(k * 7919) + (k % 4 ? '' : `;espejo R=${k} x=200`);
    const elementos = banco(texto);
    const objeto = en(-30 - (k % 17), 1 + (k % 3));
    const c = O.cadena(elementos, objeto);
    for (const rayo of O.rayosNotables(elementos, objeto, c)) {
      const { pts } = O.trazaRayos(elementos, c.secuencia, rayo);
      for (const [j, e] of c.etapas.entries()) {
        if (!Number.isFinite(e.q)) continue;
        // Point 0 is the object, so j + 1 lies on this element and j + 2 on the next, or at the
        // end of the ray. The line is extended both ways, because a virtual image is not between
        // them.
        const [[x1, y1], [x2, y2]] = [pts[j + 1]!, pts[j + 2]!];
        const alli = y1 + ((y2 - y1) / (x2 - x1)) * (e.xImg - x1);
        // The allowance grows with the sizes involved, as far images and high rays magnify
        // rounding.
        expect(Math.abs(alli - e.hImg), `${texto} ${rayo.nombre} ${j}`).toBeLessThan(
          1e-7 * (1 + Math.abs(e.hImg) + Math.abs(y1) + Math.abs(e.xImg)),
        );
      }
    }
    const s = O.equivalente(elementos);
    // Benches with a mirror, without a focal length, or with the last image infinitely far have no
    // distance to compare.
    if (s.error !== undefined || s.afocal || !('m' in c.final)) continue;
    // Gauss' formula from the principal planes
    const q = s.nFin / (s.nFin / s.f - s.nIni / (s.H1 - (objeto as { x: number }).x));
    // A ratio, so that near and far images are held to the same relative precision.
    expect((c.final.x - s.H2) / q, texto).toBeCloseTo(1, 6);
  }
});

test('the equivalent system', () => {
  // C = -0.5 / (1.5 · 20) = -1/60, so f = 60, and fObj = 60 · 1/1.5 = 40.
  expect(O.equivalente(banco('dioptrio R=20 n2=1.5 x=0'))).toMatchObject({ f: cerca(60), fObj: cerca(40) });
  // Written in reverse on purpose, since the elements are sorted by place: 1 - 105/5 = -20. The
  // negative lens below gives 1 + 45/5 = 10, upright.
  expect(O.equivalente(banco('lente f=5 x=105;lente f=100 x=0'))).toMatchObject({
    afocal: true,
    aumentoAngular: cerca(-20),
  });
  expect(O.equivalente(banco('lente f=50 x=0;lente f=-5 x=45'))).toMatchObject({ aumentoAngular: cerca(10) });
  expect(O.equivalente(banco('pantalla x=0'))).toEqual({ error: 'no hay elementos' });
  expect(O.equivalente(banco('espejo x=0')).error).toContain('con espejos la luz vuelve');
});

test('parallel rays reach the first element at three heights', () => {
  const elementos = banco('lente f=25 x=5 alto=10');
  const rayos = O.rayosNotables(elementos, LEJOS, O.cadena(elementos, LEJOS));
  // The sequence is written by hand as one step, and point 1 is where the ray meets the lens.
  // Heights are 0.6 of the half height 5, and the start is one focal length before the lens: 5 -
  // 25 = -20.
  const alturas = rayos.map((r) => O.trazaRayos(elementos, [{ i: 0, s: 1, sSale: 1 }], r).pts[1]);
  expect(alturas).toEqual([-3, 0, 3].map((y) => [5, cerca(y)]));
  expect(rayos.map((r) => r.x0)).toEqual([-20, -20, -20]);
});
