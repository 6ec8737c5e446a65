/*
 * Declares the lab's six tabs as plain data: titles, help, search words, drawing flags and input
 * fields with their starting text. The small builders at the top make the repeated kinds of field,
 * and the tabs spread them in. Nothing is computed here. The link to the calculations is the key k
 * of each field, which the tab functions pass as a string to calls such as lab.val or
 * lab.numeroEn, so a renamed key has to be renamed there too.
 */
import type { LabRegion } from '../../regions/lab';
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';

/**
 * Shared by all six tabs: two spread it directly, and the other four get it through DELANTE.
 */
const PLANO = { dibujo: 'plano', iguales: true, alto: true } as const;
/**
 * Built from PLANO, so a flag changed there reaches these four tabs as well.
 */
const DELANTE = { ...PLANO, dibujoAntes: true } as const;

/**
 * An empty def means a datum not given. The tab needs exactly three, and the starting texts a = 7,
 * b = 5 and C = 60 supply them: two sides and the angle between, which gives c = √(49 + 25 − 35) ≈
 * 6.245. The type parameters keep k and rot as literal types.
 */
const dato = <K extends string, R extends string>(k: K, rot: R, def: string) =>
  ({ k, rot, def, ph: '', ancho: 'corto' }) as const satisfies CampoLab;
/**
 * The value is text, '0' or '1', never a boolean, and the tabs test it with === '1'. A box starts
 * unticked unless '1' is passed, as the tab of notable points does for four of its boxes.
 */
const marca = <K extends string, R extends string>(k: K, rot: R, def: '0' | '1' = '0') =>
  ({ k, rot, tipo: 'chk', def }) as const satisfies CampoLab;
/**
 * Both coordinates share one text field, because a drag rewrites them together as «x, y» and the
 * reader splits that text again. The separator written by alArrastrar and those accepted by
 * leePunto have to stay compatible. The keys are repeated in MANDOS.
 */
const vertice = <K extends string, R extends string>(k: K, rot: R, def: string) =>
  ({
    k,
    rot,
    tipo: 'txt',
    punto: true,
    def,
    ayuda: 'Sus dos coordenadas: 1,5; 2 o (1.5, 2). Valen cuentas y nombres de la hoja.',
  }) as const satisfies CampoLab;

/** Both tabs with vertices show the same ones. */
const VERT = [
  vertice('vA', 'vértice A', '1, 1'),
  vertice('vB', 'vértice B', '7, 1'),
  vertice('vC', 'vértice C', '2, 6'),
] as const;

/**
 * Used by the tabs «datos» and «vertices». The function opciones reads these same five keys for
 * both, so a box added here has no effect until it is read there and passed on to the drawing.
 */
const CAMPOS_VER = [
  marca('alturas', 'alturas'),
  marca('medianas', 'medianas'),
  marca('bisectrices', 'bisectrices'),
  marca('inscrita', 'inscrita'),
  marca('circunscrita', 'circunscrita'),
] as const;

/**
 * Takes the key and the wanted value first and the lab later, so that the result can serve as the
 * si condition of a field. It compares the raw text of another field, hence valor must be the
 * first element of one of that selector's option pairs.
 */
const solo =
  (k: string, valor: string) =>
  (lab: Pick<LabRegion, 'val'>): boolean =>
    lab.val(k) === valor;
/**
 * Binds a field to one choice of the selector 'pr'. With de('altura') the condition holds for pd,
 * pe and po while pr is 'altura', and fails for them under the other two problems.
 */
const de = (problema: string) => ({ si: solo('pr', problema) });
/**
 * Condition for the three sides of the second triangle. The field sk tests !== 'lados', the exact
 * opposite, so for any value of smodo either the factor or the three sides apply, never both.
 */
const porLados = { si: solo('smodo', 'lados'), ancho: 'corto' } as const;

/**
 * The literal types kept by «as const» let the lab class index its table of functions by tab id
 * without a cast, while «satisfies» checks the shape without widening it. Keys are case-sensitive:
 * 'a' is a side and 'A' the angle opposite to it.
 */
export const meta = {
  id: 'triangulos',
  titulo: 'Triángulos',
  desc: 'Resolver triángulos por datos o arrastrando vértices, triángulo rectángulo con SOH-CAH-TOA, puntos notables y recta de Euler, aplicaciones y semejanza',
  icono: 'fa-solid fa-draw-polygon',
  grupo: 'Geometría',
  orden: 7,
  w: 620,
  pestanas: [
    {
      id: 'datos',
      nombre: 'Por datos',
      ayuda:
        'Escribe exactamente tres datos y deja los demás vacíos (LLL, LAL, ALA, AAL o LLA). El lado a se opone al ángulo A. Los ángulos van en grados. En el caso ambiguo se dibujan los dos triángulos.',
      busca: 'ley del seno ley del coseno teorema resolver oblicuángulo Herón área',
      ...DELANTE,
      campos: [
        dato('a', 'lado a', '7'),
        dato('b', 'lado b', '5'),
        dato('c', 'lado c', ''),
        dato('A', 'ángulo A', ''),
        dato('B', 'ángulo B', ''),
        dato('C', 'ángulo C', '60'),
        {
          k: 'sol',
          rot: 'solución',
          tipo: 'sel',
          def: '1',
          opciones: [
            ['1', 'primera'],
            ['2', 'segunda (caso ambiguo)'],
          ],
        },
        ...CAMPOS_VER,
      ],
    },
    {
      id: 'vertices',
      nombre: 'Por vértices',
      ayuda:
        'Arrastra los vértices sobre el plano (ratón o dedo): todo se recalcula al momento. También puedes escribir sus coordenadas (o nombres de la hoja).',
      busca: 'coordenadas distancia entre puntos área isósceles equilátero escaleno',
      ...DELANTE,
      campos: [...VERT, ...CAMPOS_VER],
    },
    {
      id: 'rectangulo',
      nombre: 'Rectángulo',
      ayuda:
        'El ángulo recto está en C. Da exactamente DOS datos (dos catetos, cateto e hipotenusa, cateto y ángulo, o hipotenusa y ángulo) y deja los otros vacíos. El cateto a se opone a α y el b a β.',
      busca: 'Pitágoras seno coseno tangente razones trigonométricas SOH CAH TOA hipotenusa catetos',
      ...DELANTE,
      campos: [
        { k: 'ra', rot: 'cateto a', def: '3' },
        { k: 'rb', rot: 'cateto b', def: '4' },
        { k: 'rc', rot: 'hipotenusa c', def: '' },
        { k: 'ral', rot: 'ángulo α (opuesto a a)', def: '' },
        { k: 'rbe', rot: 'ángulo β (opuesto a b)', def: '' },
        marca('ralt', 'altura sobre la hipotenusa'),
        marca('rcc', 'circunscrita (centro en la hipotenusa)'),
        marca('rin', 'inscrita'),
      ],
    },
    {
      id: 'notables',
      nombre: 'Puntos notables',
      ayuda:
        'Arrastra los vértices y mira dónde caen el baricentro G, el ortocentro H, el circuncentro O y el incentro I. O, G y H siempre están alineados (recta de Euler) con HG = 2·GO.',
      busca: 'baricentro ortocentro circuncentro incentro mediatriz mediana bisectriz altura Euler nueve puntos',
      ...DELANTE,
      campos: [
        ...VERT,
        marca('nG', 'medianas y baricentro G', '1'),
        marca('nH', 'alturas y ortocentro H', '1'),
        marca('nO', 'mediatrices y circuncentro O', '1'),
        marca('nI', 'bisectrices e incentro I'),
        marca('nE', 'recta de Euler', '1'),
        marca('n9', 'circunferencia de los nueve puntos'),
        marca('nCc', 'circunscrita'),
        marca('nIn', 'inscrita'),
      ],
    },
    {
      id: 'aplicaciones',
      nombre: 'Aplicaciones',
      ayuda:
        'Elige el problema. Altura: distancia al pie, ángulo de elevación y altura de los ojos. Punto inaccesible: base entre A y B y los ángulos en A y B. Depresión: altura del faro y ángulo de depresión. Distancias en metros.',
      busca: 'ángulo de elevación depresión altura de un edificio ancho de un río faro topografía',
      ...PLANO,
      campos: [
        {
          k: 'pr',
          rot: 'problema',
          tipo: 'sel',
          def: 'altura',
          ancho: 'ancho',
          opciones: [
            ['altura', 'altura de un edificio (elevación)'],
            ['inaccesible', 'distancia a un punto inaccesible (dos observadores)'],
            ['depresion', 'ángulo de depresión desde un faro'],
          ],
        },
        { k: 'pd', rot: 'distancia al pie d (m)', def: '40', ...de('altura') },
        { k: 'pe', rot: 'ángulo de elevación (°)', def: '32', ...de('altura') },
        { k: 'po', rot: 'altura de los ojos (m)', def: '1.6', ...de('altura') },
        { k: 'pb', rot: 'base AB (m)', def: '100', ...de('inaccesible') },
        { k: 'p1', rot: 'ángulo en A (°)', def: '48', ...de('inaccesible') },
        { k: 'p2', rot: 'ángulo en B (°)', def: '62', ...de('inaccesible') },
        { k: 'pf', rot: 'altura del faro (m)', def: '45', ...de('depresion') },
        { k: 'pdep', rot: 'ángulo de depresión (°)', def: '12', ...de('depresion') },
      ],
    },
    {
      id: 'semejanza',
      nombre: 'Semejanza',
      ayuda:
        'El primer triángulo se da por sus lados. El segundo, por un factor de escala k o por sus propios lados (se comprueba el criterio LLL). Se dibujan los dos, uno junto al otro.',
      busca: 'semejantes razón proporcional Tales escala criterio',
      ...PLANO,
      campos: [
        { k: 'sa', rot: 'a', def: '3', ancho: 'corto' },
        { k: 'sb', rot: 'b', def: '4', ancho: 'corto' },
        { k: 'sc', rot: 'c', def: '5', ancho: 'corto' },
        {
          k: 'smodo',
          rot: 'segundo triángulo',
          tipo: 'sel',
          def: 'factor',
          opciones: [
            ['factor', 'por factor k'],
            ['lados', 'por sus lados'],
          ],
        },
        { k: 'sk', rot: 'factor k', def: '2', ancho: 'corto', si: (lab) => lab.val('smodo') !== 'lados' },
        { k: 'sa2', rot: "a'", def: '6', ...porLados },
        { k: 'sb2', rot: "b'", def: '8', ...porLados },
        { k: 'sc2', rot: "c'", def: '10', ...porLados },
      ],
    },
  ],
} as const satisfies MetaLab;
