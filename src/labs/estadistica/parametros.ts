import { coma } from '../../core/comun/texto';
import { Estadistica, type Ley, type TipoPar } from '../../math/estadistica/distribuciones';
import type { LabRegion } from '../../regions/lab';
import type { CampoLab, Grupo, Opcion } from '../../regions/lab/tipos';

const { DISTRIB, DISTRIB_ORDEN, TIPO_TEXTO } = Estadistica;

/** A selector of a law, the fields of its parameters, and what else is remembered of each law. */
export interface Familia<K extends string = string> {
  sel: K;
  par: readonly [K, K, K];
  extra: readonly K[];
  porOmision: string;
}

export const FAM_PROB = {
  sel: 'dist',
  par: ['p1', 'p2', 'p3'],
  extra: ['kx', 'ka', 'kb', 'kq'],
  porOmision: 'binomial',
} as const satisfies Familia;

export const FAM_MUESTREO = {
  sel: 'mdist',
  par: ['m1', 'm2', 'm3'],
  extra: ['ma', 'mb'],
  porOmision: 'exponencial',
} as const satisfies Familia;

type Lab = Pick<LabRegion, 'val'>;

/** The id of the chosen law. */
export const claveDeLey = (lab: Lab, { sel, porOmision }: Familia): string =>
  DISTRIB[lab.val(sel)] ? lab.val(sel) : porOmision;
export const leyDe = (lab: Lab, fam: Familia): Ley => DISTRIB[claveDeLey(lab, fam)]!;

const CORTO: Readonly<Record<TipoPar, string>> = {
  real: '',
  pos: 'mayor que 0',
  prob: 'entre 0 y 1',
  ent: 'entero',
  entpos: 'entero',
};

/** A longer label would not stand on one line. */
const MAX_ROTULO = 34;

/** What a parameter means, in a few words. */
function pistaCorta(d: Ley, j: number): string {
  const pista = d.pistaPar?.[j] ?? '';
  const [abre, cierra] = [pista.indexOf('('), pista.lastIndexOf(')')];
  if (abre < 0 || cierra < abre) return '';
  const dentro = pista.slice(abre + 1, cierra).trim();
  const dosPuntos = dentro.indexOf(':');
  return dosPuntos > 0 ? dentro.slice(0, dosPuntos).trim() : dentro;
}

function rotPar(d: Ley, j: number): string {
  const [simbolo, pista, corto] = [d.p[j]!, pistaCorta(d, j), CORTO[d.tipoPar[j] ?? 'real']];
  if (!pista) return simbolo + (corto && ` (${corto})`);
  const sobra = !corto || pista.toLowerCase().includes(corto) || `${simbolo}${pista}${corto}`.length > MAX_ROTULO;
  return `${simbolo} (${pista}${sobra ? '' : ` · ${corto}`})`;
}

/** The field of a parameter. What follows the law only answers questions: undo asks them too. */
export const campoPar = <K extends string>(j: 0 | 1 | 2, fam: Familia<K>, defs: readonly [string, string, string]) => {
  const hay = (lab: Lab): boolean => leyDe(lab, fam).p.length > j;
  const rot = `parámetro ${j + 1}`;
  return {
    k: fam.par[j],
    rot,
    def: defs[j],
    si: hay,
    rotDin: (lab: Lab) => (hay(lab) ? rotPar(leyDe(lab, fam), j) : rot),
    phDin: (lab: Lab) => (hay(lab) ? String(leyDe(lab, fam).def[j]) : ''),
    ayudaDin: (lab: Lab) => {
      const d = leyDe(lab, fam);
      if (!hay(lab)) return '';
      return `Parámetro ${d.p[j]} de la ${d.nombre}: ${TIPO_TEXTO[d.tipoPar[j] ?? 'real'] ?? 'un número'}. Por omisión ${coma(String(d.def[j]))}. Puede escribirse un nombre de la hoja.`;
    },
  } as const satisfies CampoLab;
};

const grupo = (rot: string, disc: boolean): Grupo => ({
  rot,
  opciones: DISTRIB_ORDEN.filter((k) => !!DISTRIB[k]!.disc === disc).map((k): Opcion => [k, DISTRIB[k]!.nombre]),
});
export const LEYES: readonly Grupo[] = [grupo('Se cuenta (discretas)', true), grupo('Se mide (continuas)', false)];
