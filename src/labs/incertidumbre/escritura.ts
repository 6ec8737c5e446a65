import { LabRegion, type PasoLab, type ResultadoLab, type TablaLab } from '../../regions/lab';
import type { IncertidumbreLab } from '.';
import {
  aPaso,
  compacta,
  conUnidad,
  primeraCifra,
  type RedondeoMedida,
  redondea,
  resultadoTex,
  unidadConocida,
} from './redondea';

const { cif, cifTex } = LabRegion;

function porQueCifras(u: number, fijas: boolean): string {
  if (u === 0) return 'Una incertidumbre de cero no deja ninguna posición donde cortar: el valor se escribe solo.';
  if (fijas) return 'Cifras fijadas a mano.';
  const primera = primeraCifra(u);
  return primera <= 2
    ? `Empieza por ${primera}, así que se dejan DOS cifras: con una sola, el redondeo puede cambiar la incertidumbre hasta un tercio, que es demasiado para un número que solo dice «hasta aquí llego».`
    : `Empieza por ${primera} (mayor que 2), así que basta UNA cifra significativa: más decimales serían falsa precisión.`;
}

/** Digits of a value and of an uncertainty as a calculator shows them. */
const [CIFRAS_V, CIFRAS_U] = [10, 6];

/** Whether a number, written with so many digits, goes on behind the last place that counts. */
function sobran(x: number, cifras: number, { pot }: RedondeoMedida): boolean {
  const escrito = Number(x.toPrecision(cifras));
  return aPaso(escrito, pot) !== escrito;
}

function pasoDelValor(v: number, r: RedondeoMedida): PasoLab {
  if (r.aparte) {
    return {
      tex: `x \\to ${r.vTex}\\ (\\text{sin cortar})`,
      nota: 'OJO: la incertidumbre es más pequeña que la precisión con la que se puede escribir el valor (unas 15 cifras significativas): no hay decimales que cortar y no se inventan. Se dan los dos tal cual.',
    };
  }
  return {
    tex: `x \\to ${r.vTex}\\ (\\text{misma posición decimal que } u)`,
    nota: sobran(v, CIFRAS_V, r)
      ? `El valor se corta donde se corta la incertidumbre. Escribir ${cif(v, CIFRAS_V)} ± ${r.uLlano} es contradictorio: se estarían dando cifras que la propia incertidumbre declara desconocidas.`
      : 'El valor acaba donde acaba la incertidumbre, también si es con ceros. Aquí no sobra ninguna cifra: no hay nada que cortar.',
  };
}

function pasos(v: number, u: number, r: RedondeoMedida, fijas: boolean, unidad: string): PasoLab[] {
  const cifras = r.sig > 1 ? 'cifras significativas' : 'cifra significativa';
  return [
    {
      tex: `\\text{se parte de } ${cifTex(v, CIFRAS_V)} \\pm ${cifTex(u, CIFRAS_U)}`,
      nota: 'Tal como salen de la calculadora, con todos los decimales que quiera dar.',
    },
    {
      tex: r.sig > 0 ? `u \\to ${r.uTex}\\ (${r.sig}\\ \\text{${cifras}})` : 'u = 0',
      nota: porQueCifras(u, fijas),
    },
    ...(r.sig > 0 ? [pasoDelValor(v, r)] : []),
    { tex: `\\boxed{x = ${resultadoTex(r, unidad)}}` },
  ];
}

const decimalesDe = (texto: string): number => texto.split(',')[1]?.length ?? 0;

/** What is wrong with «v ± u», each as it came or rounded; nothing where it may be written so. */
function queFalla(v: string, u: string, sobranV: boolean, sobranU: boolean): string {
  if (sobranV && sobranU) return 'ninguno de los dos está redondeado';
  if (sobranU) return 'la incertidumbre con más cifras que el valor';
  if (sobranV) return 'el valor con cifras que la incertidumbre ya niega';
  const conPotencia = `${v}${u}`.includes('×');
  if (conPotencia || decimalesDe(v) === decimalesDe(u)) return '';
  return 'faltan decimales: el valor y la incertidumbre acaban en la misma posición';
}

function malas(v: number, u: number, r: RedondeoMedida): [texto: string, porQue: string][] {
  const [vSuyo, uSuya] = [cif(v, CIFRAS_V), cif(u, CIFRAS_U)];
  const [sobranV, sobranU] = [sobran(v, CIFRAS_V, r), sobran(u, CIFRAS_U, r)];
  return [
    [`${vSuyo} ± ${uSuya}`, queFalla(vSuyo, uSuya, sobranV, sobranU)],
    [`${r.vLlano} ± ${uSuya}`, queFalla(r.vLlano, uSuya, false, sobranU)],
    [`${vSuyo} ± ${r.uLlano}`, queFalla(vSuyo, r.uLlano, sobranV, false)],
  ];
}

function maneras(v: number, u: number, r: RedondeoMedida, unidad: string): TablaLab {
  const cab = ['escrito así', '¿?', 'por qué'];
  const con = conUnidad(unidad);
  const bien = { txt: 'BIEN', clase: 'v' };
  const mal = { txt: 'mal', clase: 'mal' };
  if (r.dec === null) return { cab, filas: [[compacta(r) + con, bien, 'sin incertidumbre no hay ± que poner']] };
  if (r.aparte) {
    return {
      cab,
      filas: [
        [
          compacta(r) + con,
          bien,
          'la incertidumbre está por debajo de las cifras del valor: se escriben los dos tal cual',
        ],
      ],
    };
  }
  const sinPotencia = (t: string): string => (r.eTxt ? t.slice(0, -r.eTxt.length) : t);
  // where one of them came rounded, two of the ways are one
  const distintas = new Map(malas(v, u, r).filter(([, porQue]) => porQue));
  return {
    cab,
    filas: [
      ...Array.from(distintas, ([texto, porQue]) => [texto + con, mal, porQue]),
      [
        `(${sinPotencia(r.vLlano)} ± ${sinPotencia(r.uLlano)})${r.eTxt}${con}`,
        bien,
        'la unidad fuera del paréntesis: multiplica a los dos',
      ],
      [compacta(r) + con, bien, 'notación compacta: el paréntesis es la incertidumbre en las últimas cifras'],
    ],
  };
}

function decimales(r: RedondeoMedida): string {
  if (r.dec === null || r.aparte) return '—';
  return r.e === 0 ? String(r.dec) : `${r.decS} (en la mantisa, con${r.eTxt})`;
}

export function escritura(lab: IncertidumbreLab): ResultadoLab {
  const unidad = lab.val('unidadE').trim();
  const suya = unidadConocida(unidad) ?? '';
  const [v, u] = [lab.numeroEn('v', suya), lab.numeroEn('u', suya)];
  if (u < 0) throw new Error('La incertidumbre no puede ser negativa.');
  const cifras = Number(lab.val('sigE')) || 0;
  const r = redondea(v, u, cifras);
  return {
    resultados: [
      // its table asks which of five ways is right
      {
        rot: 'como se escribe',
        pide: false,
        tex: resultadoTex(r, unidad),
        clase: 'ok',
        copia: compacta(r) + conUnidad(unidad),
      },
      { rot: 'compacta', pide: false, txt: compacta(r) + conUnidad(unidad) },
      { rot: 'incertidumbre relativa', txt: v === 0 ? '—' : `${cif((100 * u) / Math.abs(v), 3)} %` },
      { rot: 'cifras significativas de u', txt: r.sig },
      { rot: 'decimales', txt: decimales(r) },
    ],
    pasos: pasos(v, u, r, cifras > 0, unidad),
    tabla: maneras(v, u, r, unidad),
    nota: 'La incertidumbre relativa es la que permite comparar medidas de magnitudes distintas: un 0,7 % es un 0,7 % lo mismo en metros que en amperios.',
  };
}
