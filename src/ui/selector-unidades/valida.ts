import { dimName } from '../../core/unidades/dimension';
import { REG, resolveSym } from '../../core/unidades/registro';
import { bonito } from '../../core/unidades/rotulo';
import { familiaDeSym, parsea } from './catalogo';

export interface Validacion {
  ok: boolean;
  /** The registry's symbol: "N" for "newton". */
  sym: string;
  /** Nothing was typed: valid, and no unit. */
  vacia: boolean;
  msg: string;
  bonito: string;
  dim: string;
  familia: string | null;
}

const NADA: Validacion = { ok: true, sym: '', vacia: true, msg: '', bonito: '', dim: '', familia: null };

const malo = (msg: string): Validacion => ({ ...NADA, ok: false, vacia: false, msg });

const PERMITIDOS = /^[\p{Script=Latin}\d\u2126ΩμµΔ°%‰_*/^()\-.\s·]+$/u;

/** Is this text a unit? The answer carries its canonical symbol, or what to do in Spanish. */
export function valida(texto: string): Validacion {
  const t = texto.trim().replaceAll('²', '^2').replaceAll('³', '^3').replaceAll('º', '°').replace(/[×∙]/g, '*');
  if (!t) return NADA;
  if (!PERMITIDOS.test(t)) return malo('Solo letras, números y los signos * / ^ ( ): por ejemplo kg*m/s^2.');
  const u = parsea(t);
  if (!u) {
    return malo(
      `«${t}» no es una unidad que conozca. Busca por nombre (newton, presión) o combina símbolos: N/m, J/(kg*K).`,
    );
  }
  const entrada = REG.get(t) ?? resolveSym(t);
  const sym = entrada ? (entrada.compuesto ?? entrada.sym) : t.replace(/\s+/g, '');
  return { ...NADA, vacia: false, sym, bonito: bonito(u.texto), dim: dimName(u.dim), familia: familiaDeSym(sym) };
}
