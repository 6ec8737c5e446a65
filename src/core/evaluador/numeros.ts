import { coma } from '../comun/texto';
import type { Nodo, NodoNum } from '../lenguaje/tipos';
import { scalar } from '../unidades/magnitud';
import type { Quantity } from '../unidades/tipos';
import { type Ambito, avisa, type Contexto } from './contexto';
import { cifra } from './frase';

const CIENTIFICA = /^(\d+(?:\.\d*)?|\.\d+)[eE]([+-]?\d+)$/;

/** "2e-2" is 0.02; whoever meant the number e learns how to write it. */
function avisaCientifica(texto: string, valor: number, ctx: Contexto): void {
  const partes = CIENTIFICA.exec(texto);
  if (!partes) return;
  const m = coma(partes[1]!);
  const k = partes[2]!.replace('+', '');
  const negativo = k.startsWith('-');
  avisa(
    ctx,
    `cientifica:${texto}`,
    `«${texto}» se leyó en notación científica: ${m}·10^(${k.replace('-', '−')}) = ${cifra(valor)}. Si querías el número e, escribe el punto: ${m}·e ${negativo ? `− ${k.slice(1)}` : `+ ${k}`}.`,
  );
}

export function numeral(nodo: NodoNum, _ambito: Ambito | null, ctx: Contexto): Quantity {
  const { text, value } = nodo;
  if (ctx.avisos && text && /e/i.test(text)) avisaCientifica(text, value, ctx);
  return scalar(value);
}

/** «3.10^8» is how many write 3·10⁸ by hand; here the point is the decimal one. «1.10^5» is money that grows. */
export function avisaPuntoDeProducto(base: Nodo, ctx: Contexto): void {
  const entero = base.type === 'num' && /^(\d+)\.10$/.exec(base.text ?? '')?.[1];
  if (!entero || entero === '1') return;
  avisa(
    ctx,
    `punto:${entero}`,
    `«${entero}.10» se leyó como ${entero},1, no como ${entero} por 10. Para la potencia de diez escribe ${entero}*10.`,
    {},
  );
}
