/*
 * Describes the conics laboratory as data: its tabs, their fields, and the defaults, help texts
 * and conditions that go with them. The behaviour sits in small functions inside the fields, which
 * read the laboratory's campos when called, so labels, help and visibility follow the current
 * choices. Three selectors steer them: etipo through esPropia, lque through esLugar and curva
 * through curvaSel. The curves tab is built from the Curvas catalogue when the module loads.
 * Values are read elsewhere by these same keys, as lugarParabola does with lp, so a renamed key
 * has to change in both places.
 */
import { numeroEscrito } from '../../core/comun/bloque';
import { coma } from '../../core/comun/texto';
import { type Curva, Curvas } from '../../math/curvas/clasicas';
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';

/**
 * Has to be an id the catalogue knows: curvaSel asserts that this lookup succeeds, and the curve
 * selector takes it as its default.
 */
const USUAL = 'cicloide';

/** A laboratory, to who only reads its fields. */
type ConCampos = { campos: Record<string, string> };

/** The curve that is chosen; an old or foreign name means the first one. */
export const curvaSel = (lab: ConCampos): Curva => Curvas.porId(lab.campos.curva ?? '') ?? Curvas.porId(USUAL)!;

/**
 * The longest parameter list in the catalogue, taken at load, so a curve with more parameters
 * brings its extra fields by itself. If the longest has 3, the fields are q0, q1 and q2.
 */
const MAS = Math.max(...Curvas.CURVAS.map((c) => c.params.length));

/** The i-th parameter of whatever curve is chosen. */
const parametro = (i: number) =>
  ({
    k: `q${i}`,
    rot: 'parámetro',
    def: '',
    ancho: 'corto',
    // With a curve of two parameters q0 and q1 show, while q2 fails 2 < 2 and stays hidden.
    si: (lab) => i < curvaSel(lab).params.length,
    // The index can run past the list of a shorter curve, hence the optional access and a neutral
    // label instead of an exception.
    rotDin: (lab) => curvaSel(lab).params[i]?.rot ?? 'parámetro',
    // The default changes with the curve, so it cannot stand in the fixed def. It is offered as
    // the placeholder of a box that starts empty.
    phDin: (lab) => String(curvaSel(lab).params[i]?.def ?? ''),
    ayudaDin: (lab) => {
      const p = curvaSel(lab).params[i];
      if (!p) return '';
      // The range follows the parameter's own help, if it has one. A step of 1 or more is
      // announced as whole numbers: min 2, max 9 and paso 1 give "Entre 2 y 9 (entero).".
      return `${p.ayuda ? `${p.ayuda} ` : ''}Entre ${coma(String(p.min))} y ${coma(String(p.max))}${p.paso >= 1 ? ' (entero)' : ''}.`;
    },
  }) as const satisfies CampoLab;

/**
 * Built once and used twice, spread into the curves tab and walked when the curve changes, so both
 * work on the same keys.
 */
const PARAMETROS = Array.from({ length: MAS }, (_, i) => parametro(i));

/**
 * Makes a test for si and the dynamic texts: is the conic chosen in the elements tab one of these?
 * The || covers an empty etipo as well as a missing one. Its fallback has to equal the def of that
 * field, or the fields shown would not match the selector while nothing is stored.
 */
const esPropia =
  (...tipos: string[]) =>
  (lab: ConCampos): boolean =>
    tipos.includes(lab.campos.etipo || 'elipse');
/**
 * The counterpart of esPropia for the constructions, with a fallback tied to the def of lque.
 * Besides visibility it decides when la and lc trade places.
 */
const esLugar =
  (...tipos: string[]) =>
  (lab: ConCampos): boolean =>
    tipos.includes(lab.campos.lque || 'jardinero');

/**
 * The const assertion keeps keys and option values as literal types, while satisfies checks the
 * shape and types the lab argument of the callbacks. A plain annotation would widen those literals
 * to the types of MetaLab.
 */
export const meta = {
  id: 'conicas',
  titulo: 'Cónicas y curvas',
  desc: 'De la ecuación general a los focos y al revés, las cónicas como lugar geométrico y como cortes del cono, y las curvas clásicas dibujándose',
  icono: 'fa-solid fa-ring',
  grupo: 'Geometría',
  orden: 9,
  w: 680,
  pestanas: [
    {
      id: 'general',
      nombre: 'Ecuación',
      ayuda:
        'Escribe la ecuación como la tengas, desarrollada o no: salen el tipo de cónica, sus elementos y el camino para hallarlos a mano.',
      busca:
        'ecuación general elipse hipérbola parábola circunferencia focos directriz excentricidad asíntotas completar cuadrados rotación de ejes',
      dibujo: 'plano',
      alto: true,
      leyenda: true,
      campos: [
        {
          k: 'ec',
          rot: 'ecuación',
          tipo: 'txt',
          def: '9x² + 4y² − 36x + 8y + 4 = 0',
          ph: '(x − 2)²/4 + (y + 1)²/9 = 1',
          ancho: 'largo',
          ayuda: 'Con x, y, números y nombres de la hoja. Sin «=», se entiende igual a 0.',
        },
        { k: 'elem', rot: 'dibujar los elementos', tipo: 'chk', def: '1' },
      ],
    },
    {
      id: 'elementos',
      nombre: 'Elementos',
      ayuda: 'El camino contrario: con el centro y los semiejes sale la ecuación. El centro se puede arrastrar.',
      busca: 'desde sus elementos centro semiejes radio vértice forma canónica ecuación ordinaria',
      dibujo: 'plano',
      alto: true,
      leyenda: true,
      campos: [
        {
          k: 'etipo',
          rot: 'cónica',
          tipo: 'sel',
          def: 'elipse',
          opciones: [
            ['elipse', 'elipse'],
            ['circunferencia', 'circunferencia'],
            ['hiperbola', 'hipérbola'],
            ['parabola', 'parábola'],
          ],
        },
        {
          k: 'eeje',
          rot: 'eje principal',
          tipo: 'sel',
          def: 'x',
          opciones: [
            ['x', 'horizontal'],
            ['y', 'vertical'],
          ],
          si: esPropia('elipse', 'hiperbola', 'parabola'),
          ayuda: 'El que pasa por los focos.',
        },
        {
          k: 'eh',
          rot: 'h',
          def: 1,
          ancho: 'corto',
          // A parabola has no centre, so the same h and k serve as its vertex. The numbers stay in
          // place when the conic changes, and only their meaning moves.
          ayudaDin: (lab) => (esPropia('parabola')(lab) ? 'La x del vértice.' : 'La x del centro.'),
        },
        {
          k: 'ek',
          rot: 'k',
          def: 2,
          ancho: 'corto',
          ayudaDin: (lab) => (esPropia('parabola')(lab) ? 'La y del vértice.' : 'La y del centro.'),
        },
        {
          k: 'ea',
          rot: 'a',
          def: 5,
          ancho: 'corto',
          si: esPropia('elipse', 'circunferencia', 'hiperbola'),
          // The circle borrows this field for its radius and hides b, so going from an ellipse
          // with a = 5 to a circle gives radius 5.
          rotDin: (lab) => (esPropia('circunferencia')(lab) ? 'radio' : 'a'),
          ayudaDin: (lab) =>
            esPropia('circunferencia')(lab)
              ? 'Del centro a la curva.'
              : esPropia('hiperbola')(lab)
                ? 'Del centro a cada vértice.'
                : 'El semieje mayor: del centro a cada vértice.',
        },
        {
          k: 'eb',
          rot: 'b',
          def: 3,
          ancho: 'corto',
          si: esPropia('elipse', 'hiperbola'),
          // In a hyperbola b may be larger than a, so it is not called the minor one. With a = 5,
          // b = 3 and a horizontal axis the asymptotes have slopes ±3/5.
          ayudaDin: (lab) =>
            esPropia('hiperbola')(lab)
              ? 'El semieje conjugado: con a da la pendiente de las asíntotas.'
              : 'El semieje menor.',
        },
        {
          k: 'ep',
          rot: 'p',
          def: 1.5,
          ancho: 'corto',
          si: esPropia('parabola'),
          ayuda: 'Del vértice al foco. Negativo, la parábola se abre hacia el otro lado.',
        },
        {
          k: 'egiro',
          rot: 'giro (°)',
          def: '',
          ph: '0',
          ancho: 'corto',
          si: esPropia('elipse', 'hiperbola', 'parabola'),
          ayuda: 'Cuánto se inclina el eje principal, en grados.',
        },
      ],
    },
    {
      id: 'excentricidad',
      nombre: 'Excentricidad',
      ayuda:
        'Un foco, una directriz y un número e: al crecer e, la misma ecuación pasa de elipse a parábola y a hipérbola.',
      busca: 'foco directriz ecuación polar familia de cónicas',
      dibujo: 'plano',
      alto: true,
      campos: [
        {
          k: 'xp',
          rot: 'p',
          def: 2,
          ancho: 'corto',
          ayuda: 'La distancia del foco a la directriz.',
        },
        {
          k: 'xemax',
          rot: 'e hasta',
          def: 2,
          ph: '2',
          ancho: 'corto',
          ayuda: 'La excentricidad con la que termina la animación, entre 0,1 y 4.',
        },
      ],
    },
    {
      id: 'lugar',
      nombre: 'Lugares',
      ayuda: 'Cada cónica es el conjunto de los puntos que cumplen una condición sobre distancias. Aquí se construye.',
      busca:
        'lugar geométrico método del jardinero suma de distancias diferencia reflexión antena parabólica galería de los susurros',
      dibujo: 'plano',
      alto: true,
      campos: [
        {
          k: 'lque',
          rot: 'construcción',
          tipo: 'sel',
          def: 'jardinero',
          ancho: 'medio',
          opciones: [
            ['jardinero', 'elipse: la cuerda del jardinero'],
            ['dif', 'hipérbola: diferencia de distancias'],
            ['fd', 'parábola: foco y directriz'],
            ['refe', 'elipse: de un foco al otro'],
            ['refp', 'parábola: los rayos van al foco'],
          ],
          // the foci of a hyperbola lie outside its vertices, those of an ellipse inside
          alCambiar: (lab) => {
            // Both texts are taken out before anything is written, so the second pon below still
            // has the old value of la.
            const { la = '', lc = '' } = lab.campos;
            // The numbers serve only for the comparison. If one were NaN, both comparisons would
            // be false and nothing would move.
            const [a, c] = [numeroEscrito(la), numeroEscrito(lc)];
            // Reads as: for the hyperbola swap when a > c, for the two ellipses when a < c,
            // otherwise leave them. From the defaults a = 5, c = 3, choosing "dif" gives a = 3, c
            // = 5, and going back to "jardinero" restores 5 and 3. Equal values stay, and so do
            // those of the parabolas, which hide both fields. The test counts on lque already
            // holding the new choice.
            if (esLugar('dif')(lab) ? a > c : esLugar('jardinero', 'refe')(lab) && a < c) {
              // The texts are exchanged, not the parsed numbers, so what the user typed keeps its
              // notation.
              lab.pon('la', lc);
              lab.pon('lc', la);
            }
          },
        },
        {
          k: 'la',
          rot: 'a',
          def: 5,
          ancho: 'corto',
          si: esLugar('jardinero', 'dif', 'refe'),
          // The constant itself is 2a: with a = 5 the two distances of the ellipse add up to 10,
          // and with a = 3 those of the hyperbola differ by 6.
          ayudaDin: (lab) =>
            esLugar('dif')(lab) ? 'La mitad de la diferencia constante.' : 'La mitad de la suma constante.',
        },
        {
          k: 'lc',
          rot: 'c',
          def: 3,
          ancho: 'corto',
          si: esLugar('jardinero', 'dif', 'refe'),
          ayuda: 'Del centro a cada foco.',
        },
        {
          k: 'lp',
          rot: 'p',
          def: 1,
          ancho: 'corto',
          si: esLugar('fd', 'refp'),
          ayuda: 'Del vértice al foco.',
        },
      ],
    },
    {
      id: 'cinco',
      nombre: 'Cinco puntos',
      ayuda:
        'Por cinco puntos pasa una sola cónica (si no hay cuatro en una recta). Arrástralos en el plano. Con un punto P más salen las tangentes desde él.',
      busca: 'tangentes recta polar cónica que pasa por puntos',
      dibujo: 'plano',
      alto: true,
      leyenda: true,
      campos: [
        {
          k: 'pts',
          rot: 'los cinco puntos',
          tipo: 'area',
          def: '3, 0\n0, 2\n-3, 0\n0, -2\n1.8, 1.6',
          ancho: 'medio',
          ayuda: 'Uno por línea: x, y. Con coma decimal se separan con punto y coma.',
        },
        {
          k: 'P',
          rot: 'tangentes desde P',
          tipo: 'txt',
          punto: true,
          def: '',
          ph: '4, 2',
          ancho: 'medio',
          ayuda: 'Opcional: x, y.',
        },
      ],
    },
    {
      id: 'cono',
      nombre: 'Cono',
      ayuda: 'Un plano corta un doble cono. Según lo inclinado que esté, el corte es una cónica u otra.',
      busca: 'secciones cónicas cortes del cono plano dandelin',
      dibujo: '3d',
      campos: [
        {
          k: 'alfa',
          rot: 'α (°)',
          def: 30,
          ancho: 'corto',
          ayuda: 'La abertura del cono: el ángulo entre el eje y las generatrices.',
        },
        {
          k: 'beta',
          rot: 'β (°)',
          def: 60,
          ancho: 'corto',
          ayuda: 'El ángulo entre el plano y el eje: con 90° el plano es horizontal.',
        },
        {
          k: 'd',
          rot: 'd',
          def: 2,
          ancho: 'corto',
          ayuda: 'A qué altura corta el plano al eje, medida desde el vértice.',
        },
      ],
    },
    {
      id: 'curvas',
      nombre: 'Curvas',
      ayuda: `${Curvas.CURVAS.length} curvas con nombre propio: su ecuación, su longitud, su área y su historia. Pulsa ▶ para verlas nacer.`,
      busca: `curvas clásicas ruletas envolventes curvatura círculo osculador ${Curvas.CURVAS.map((c) => c.nombre.toLowerCase()).join(' ')}`,
      dibujo: 'plano',
      alto: true,
      campos: [
        {
          k: 'curva',
          rot: 'curva',
          tipo: 'sel',
          def: USUAL,
          ancho: 'medio',
          grupos: Curvas.FAMILIAS.map((rot) => ({
            rot,
            opciones: Curvas.CURVAS.filter((c) => c.familia === rot).map((c) => [c.id, c.nombre] as const),
          })),
          // what was typed for another curve says nothing about this one
          alCambiar: (lab) => {
            // The keys q0, q1 and so on are shared by the curves, so a value left in q0 would pass
            // for the first parameter of the next one. Hidden fields are cleared too, or their old
            // text would come back with a longer curve.
            for (const { k } of PARAMETROS) lab.pon(k, '');
          },
        },
        ...PARAMETROS,
        {
          k: 'osc',
          rot: 'círculo osculador',
          tipo: 'chk',
          def: '1',
          // The sides of a polygonal curve are straight, with zero curvature, so no circle of
          // finite radius fits them.
          si: (lab) => curvaSel(lab).tipo !== 'poligonal',
          ayuda: 'El círculo que mejor se ajusta a la curva en el punto que se mueve.',
        },
      ],
    },
  ],
} as const satisfies MetaLab;
