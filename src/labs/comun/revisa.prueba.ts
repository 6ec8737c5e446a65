import '../../core/evaluador';
import { Document } from '../../core/documento';
import { mathml } from '../../kits/tipografia';
import type { CampoLab, LabRegion, ResultadoLab } from '../../regions/lab';
import { grupos, opciones } from '../../regions/lab/campos/segun';

function pon(tipo: string, pestana?: string, campos: Record<string, string | number> = {}): LabRegion {
  const doc = new Document();
  const r = { type: tipo, id: 'r', x: 0, y: 0, pestana, campos };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [r] });
  return doc.regions.get('r') as unknown as LabRegion;
}

function calcula(lab: LabRegion): ResultadoLab {
  lab.recalcula();
  // what comes late is no part of it, and may fail where its engine is missing
  lab._res?.pendiente?.catch(() => {});
  return lab._res ?? {};
}

/** What a laboratory answers to the fields of one of its tabs, without a page. Fields that are left out have their `def`. */
export const resultado = (...que: Parameters<typeof pon>): ResultadoLab => calcula(pon(...que));

const DE_PROGRAMA = /\bundefined\b|\bNaN\b|\bInfinity\b|\[object |is not |Cannot /;

function* textosDe({ resultados, pasos, tabla, ...r }: ResultadoLab): Generator<{ tex?: string; txt?: unknown }> {
  for (const txt of [r.error, r.aviso, r.nota]) yield { txt };
  for (const c of resultados ?? []) yield* [c, { txt: c.rot }, { txt: c.title }];
  for (const p of pasos ?? []) yield* [p, { txt: p.nota }];
  for (const celda of tabla?.filas.flat() ?? []) yield typeof celda === 'object' ? celda : { txt: celda };
}

function* faltasDe(res: ResultadoLab): Generator<string> {
  for (const { tex, txt } of textosDe(res)) {
    if (txt !== undefined && DE_PROGRAMA.test(String(txt))) yield String(txt);
    if (!tex) continue;
    if (DE_PROGRAMA.test(tex)) yield tex;
    if (!mathml(tex)) yield `no se puede componer ${tex}`;
  }
  const ids = (res.objetos ?? []).map((o) => o.id);
  for (const id of new Set(ids)) if (ids.indexOf(id) !== ids.lastIndexOf(id)) yield `dos objetos «${id}»`;
}

/** Everything that a field lets its user choose. */
function elecciones(lab: LabRegion, c: CampoLab): string[] {
  if (c.tipo === 'chk') return ['0', '1'];
  if (c.tipo !== 'sel' && c.tipo !== 'botones') return [];
  return (grupos(lab, c)?.flatMap((g) => g.opciones) ?? opciones(lab, c)).map(([valor]) => valor);
}

/**
 * What is wrong with a laboratory as it comes, and after each single choice that its tabs offer: a tab that starts with an
 * error, formulas that cannot be typeset, texts that show the program's insides, objects that share an id.
 */
export function faltas(tipo: string): string[] {
  const halladas = new Set<string>();
  for (const { id, campos } of pon(tipo).meta.pestanas) {
    const inicial = resultado(tipo, id);
    if (inicial.error) halladas.add(`${id}: ${inicial.error}`);
    for (const falta of faltasDe(inicial)) halladas.add(`${id}: ${falta}`);
    for (const c of campos) {
      for (const valor of elecciones(pon(tipo, id), c)) {
        const lab = pon(tipo, id);
        if (c.tipo === 'botones') c.alPulsar?.(lab, valor);
        else {
          const antes = lab.val(c.k);
          lab.pon(c.k, valor);
          lab.alCambiarCampo(c.k, antes);
        }
        for (const falta of faltasDe(calcula(lab))) halladas.add(`${id}, ${c.k} ${valor}: ${falta}`);
      }
    }
  }
  return [...halladas];
}
