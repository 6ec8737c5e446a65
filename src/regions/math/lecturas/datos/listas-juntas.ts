import { contiene } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { antes, deDonde, formulaDe, type Sitio } from '../../definiciones/sitio';
import type { Otra } from '../lecturas';
import { listaConComas } from './pares';

/** correlacion(x; y) and covarianza(x; y) take as many data of one list as of the other. */
const comparaListas = (n: Nodo): boolean => n.type === 'call' && (n.name === 'correl' || n.name === 'covar');

/** What a press writes, by regions, that gives a list its decimals: those of the lists that are compared with it too. */
export function listasJuntas(latex: string, id: string, doc: Sitio['doc']): Map<string, string> {
  const conDecimales = (de: string): string | undefined => listaConComas(formulaDe(de, { id, doc }) ?? '')?.latex;
  if (conDecimales(id) !== latex) return new Map();
  const comparan = [...doc.graph.nodes.values()].filter((n) =>
    nodosDe(n.statement).some((s) => contiene(s, comparaListas)),
  );
  const grupos = comparan.map((n) => [...n.reads].flatMap((nombre) => deDonde(nombre, { id: n.id, doc })));
  const juntas = new Map([[id, latex]]);
  for (const una of juntas.keys())
    for (const de of grupos.filter((g) => g.some((n) => n.id === una)).flat()) {
      const suya = conDecimales(de.id);
      if (suya !== undefined) juntas.set(de.id, suya);
    }
  return juntas;
}

type Escrita = Pick<Otra, 'latex' | 'en' | 'encima'>;

/** The same press for who reads all of its lists: they might as well stand where the last of them does. */
export function conSusListas(escrita: Escrita, { id, doc }: Sitio): Escrita {
  const juntas = escrita.encima ? [] : [...listasJuntas(escrita.latex, escrita.en ?? id, doc)];
  if (juntas.length < 2) return escrita;
  const donde = (de: string) => doc.graph.nodes.get(de)!.order;
  const [en, latex] = juntas.reduce((a, b) => (antes(donde(a[0]), donde(b[0])) ? b : a));
  return { en, latex, encima: juntas.flatMap(([de, suya]) => (de === en ? [] : suya)) };
}
