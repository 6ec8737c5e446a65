import { coma } from '../../../core/comun/texto';
import { PlanoInclinado } from '../../../math/fisica/plano-inclinado';
import type { LabRegion } from '../../../regions/lab';
import type { Opcion, PestanaLab } from '../../../regions/lab/tipos';
import { gradosCampo, numeroCampo } from './lee';

interface Caso {
  /** Null: the angle at which friction just holds the block. */
  th: number | null;
  mus: number;
  muk: number;
  v0: number;
  s0: number;
}

/** Textbook cases, each with its button. */
export const CASOS_PLANO: readonly (readonly [valor: string, caso: Caso, texto: string, ayuda: string])[] = [
  ['quieto', { th: 20, mus: 0.5, muk: 0.3, v0: 0, s0: 3 }, 'Se sostiene', 'El plano es poco inclinado'],
  ['critico', { th: null, mus: 0.5, muk: 0.3, v0: 0, s0: 3 }, 'Justo al límite', 'Un poco más y desliza'],
  ['baja', { th: 30, mus: 0.5, muk: 0.3, v0: 0, s0: 5 }, 'Baja', 'Se suelta arriba'],
  ['queda', { th: 20, mus: 0.5, muk: 0.3, v0: 5, s0: 0 }, 'Sube y se queda', 'Se lanza desde el pie'],
  ['vuelve', { th: 35, mus: 0.3, muk: 0.2, v0: 6, s0: 0 }, 'Sube y vuelve', 'Baja más despacio que sube'],
  ['liso', { th: 30, mus: 0, muk: 0, v0: 0, s0: 5 }, 'Sin rozamiento', 'Una pista de hielo'],
];

export const conFuerza = (lab: LabRegion): boolean => lab.val('piF') !== 'no';
export const conPolea = (lab: LabRegion): boolean => lab.val('piPol') !== 'no';

/** The angle of a case and its start on a plane of length L. */
export const enPlano = ({ th, mus, s0 }: Caso, L: number | null): [th: number, s0: number] => [
  th ?? PlanoInclinado.anguloCritico(mus),
  L !== null && L > 0 ? Math.min(s0, L) : s0,
];

/** The case that the fields hold now, however they came to it. */
export function casoPlanoActivo(lab: LabRegion): string | null {
  const th = gradosCampo(lab, 'piTh');
  const [mus, muk, v0, s0, L] = ['piMus', 'piMuk', 'piV0', 'piS0', 'piL'].map((k) => numeroCampo(lab, k));
  if (th === null || s0 === null || s0 === undefined || conFuerza(lab) || conPolea(lab)) return null;
  const esEste = (caso: Caso): boolean => {
    const [suyo, inicio] = enPlano(caso, L ?? null);
    const igual = caso.mus === mus && caso.muk === muk && caso.v0 === v0;
    return igual && Math.abs(th - suyo) < 1e-9 && Math.abs(s0 - inicio) < 1e-9;
  };
  return CASOS_PLANO.find(([, caso]) => esEste(caso))?.[0] ?? null;
}

/** At the top there is no way left for what is pulled up: it begins at the foot. */
function bajaAlPie(lab: LabRegion): void {
  const [s0, L] = [numeroCampo(lab, 'piS0'), numeroCampo(lab, 'piL')];
  if (s0 !== null && L !== null && s0 > 0.8 * L) lab.pon('piS0', '0');
}

/** On a plane that gets too short for it the block begins at the top. */
function sinSalirse(lab: LabRegion): void {
  const [s0, L] = [numeroCampo(lab, 'piS0'), numeroCampo(lab, 'piL')];
  if (s0 !== null && L !== null && L > 0 && s0 > L) lab.pon('piS0', lab.val('piL'));
}

const OTRO = 'otra';
const siNo = (si: string, no: string): readonly Opcion[] => [
  ['no', no],
  ['si', si],
];

export const inclinado = {
  id: 'inclinado',
  nombre: 'Plano inclinado',
  ayuda:
    'Un bloque con rozamiento: ¿se queda o desliza? Arrastra lo alto del plano para inclinarlo y el bloque para elegir de dónde sale.',
  busca: 'rampa rozamiento estático cinético coeficiente μ ángulo crítico polea cuerda diagrama de cuerpo libre normal',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  alto: true,
  xlab: '',
  ylab: '',
  campos: [
    {
      k: 'piCaso',
      rot: 'casos',
      tipo: 'botones',
      sinRotulo: true,
      opciones: CASOS_PLANO.map(([valor, , texto, ayuda]): Opcion => [valor, texto, ayuda]),
      activo: casoPlanoActivo,
    },
    { k: 'piM', rot: 'masa m (kg)', def: 2 },
    { k: 'piTh', rot: 'ángulo θ (°)', def: 30 },
    { k: 'piMus', rot: 'roz. estático μ_s', def: 0.5 },
    { k: 'piMuk', rot: 'roz. cinético μ_k', def: 0.3 },
    { k: 'piL', rot: 'longitud L (m)', def: 5, alCambiar: sinSalirse },
    { k: 'piS0', rot: 'sale de s₀ (m)', def: 5, ayuda: 'Sobre el plano, desde el pie' },
    { k: 'piV0', rot: 'velocidad inicial v₀ (m/s)', def: 0, ayuda: 'Positiva hacia arriba del plano' },
    {
      k: 'piLug',
      rot: 'gravedad',
      tipo: 'sel',
      def: 'tierra',
      opciones: [
        ...PlanoInclinado.LUGARES.map(([id, nombre, g]): Opcion => [id, `${nombre}: ${coma(String(g))} m/s²`]),
        [OTRO, 'otra'],
      ],
    },
    { k: 'piG', rot: 'gravedad g (m/s²)', def: 9.8, si: (lab) => lab.val('piLug') === OTRO },
    {
      k: 'piF',
      rot: 'fuerza',
      tipo: 'sel',
      def: 'no',
      opciones: siNo('una fuerza lo empuja', 'sin fuerza'),
      alCambiar: (lab) => void (conFuerza(lab) && bajaAlPie(lab)),
    },
    { k: 'piFm', rot: 'fuerza F (N)', def: 20, si: conFuerza },
    { k: 'piPhi', rot: 'su ángulo con el plano φ (°)', def: 0, si: conFuerza, ayuda: '180° empuja hacia abajo' },
    {
      k: 'piPol',
      rot: 'polea',
      tipo: 'sel',
      def: 'no',
      opciones: siNo('cuerda, polea y otra masa', 'sin polea'),
      alCambiar: (lab) => void (conPolea(lab) && bajaAlPie(lab)),
    },
    { k: 'piM2', rot: 'masa colgante m₂ (kg)', def: 3, si: conPolea },
    {
      k: 'piGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 's',
      opciones: [
        ['s', 'posición s(t)'],
        ['v', 'velocidad v(t)'],
        ['a', 'aceleración a(t)'],
        ['f', 'rozamiento f(t)'],
        ['E', 'energías'],
      ],
    },
    { k: 'piComp', rot: 'componentes del peso', tipo: 'chk', def: '1' },
    { k: 'piNeta', rot: 'fuerza neta', tipo: 'chk', def: '1' },
    { k: 'piEjes', rot: 'ejes inclinados', tipo: 'chk', def: '0' },
    { k: 'piVal', rot: 'valores', tipo: 'chk', def: '1' },
  ],
} as const satisfies PestanaLab;
