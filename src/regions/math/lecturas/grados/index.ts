import { aliasGriego } from '../../../../core/lenguaje/griegas';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import { preguntada } from '../../definiciones/de-quien';
import { formulaDe, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { type Cambio, Ensayo } from './ensaya';
import { halla } from './halla';
import type { SinGrado } from './hallado';
import { contadoEnRadianes } from './sin-pulsar';
import { trasElAngulo } from './tras-angulo';

type Estado = Pick<EstadoFormula, 'id' | 'doc'>;

function halladas({ id, doc }: Estado, buscadas: readonly string[] = []): SinGrado[] {
  const { id: donde, s } = preguntada({ id, doc });
  return halla(doc.graph, donde, s, buscadas);
}

/** Names that are read as another one. */
const DE_LIBRO: Readonly<Record<string, RegExp>> = { tan: /\btg\b/, cot: /\b(?:c|co)tg\b/, csc: /\bcosec\b/ };

/** The function as its formula has it: tg, where nobody typed tan. */
const comoSeEscribio = ({ funcion, en }: SinGrado, e: EstadoFormula): string =>
  DE_LIBRO[funcion]?.exec((en === e.id ? e.latex : formulaDe(en, e)) ?? '')?.[0] ?? funcion;

const sinValorAqui = (e: EstadoFormula): string[] =>
  nodosDe(e._st).flatMap((n) => [...freeNames(n).vars].filter((l) => valorAqui(l, e) === undefined));

/** «sen α» below α := 30, «cos(180° − 40)»: an angle as large as only degrees are, counted in radians. */
export function sinGrados(e: EstadoFormula): Duda | null {
  const { lastResult, _st, _symbolic } = e;
  // of an equation only its answer tells which letters had their values; without a solution, those that have none here
  const dichas =
    _st?.type === 'equation' && _symbolic && 'texto' in _symbolic
      ? [..._symbolic.texto.matchAll(/(\p{L}[\p{L}\d_]*) [=≈∈]/gu)].map(([, n]) => aliasGriego(n!) ?? n!)
      : null;
  const buscadas = dichas?.length === 0 ? sinValorAqui(e) : (dichas ?? []);
  if (lastResult?.error || (lastResult?.needsSymbolic && _st?.type === 'equation' && buscadas.length === 0))
    return null;
  const [primera] = halladas(e, buscadas);
  if (!primera) return null;
  const aviso = contadoEnRadianes({ ...primera, funcion: comoSeEscribio(primera, e) });
  const otra = { boton: 'Son grados', latex: e.latex, grados: true as const, ayuda: 'Pone el signo ° donde falta' };
  const ademas = trasElAngulo(e.latex);
  return { aviso, aLaVista: true, calla: ['grados'], otra: { ...otra, ...(ademas && { ademas }) } };
}

/** What makes degrees of them, in the whole sheet. */
export function comoGrados({ id, doc }: Estado): Cambio[] {
  const hoja = { id, doc };
  const suyas = halladas(hoja);
  return new Ensayo(hoja).dondeEstan(suyas) ?? new Ensayo(hoja).enFunciones(suyas) ?? [];
}
