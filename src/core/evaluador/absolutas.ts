import { format } from '../unidades/formato';
import type { Quantity } from '../unidades/tipos';
import { avisa, type Contexto } from './contexto';
import { cifra, enFrase } from './frase';
import { isQuantity, type Valor } from './valores';

/** Tells that a temperature on a shifted scale entered a product as absolute, which only the gas laws need. */
function avisoTemperaturaAbsoluta(q: Quantity, ctx: Contexto): void {
  if (!q.unit?.offset || !Number.isFinite(q.si)) return;
  const escrita = enFrase(format(q, { sig: 6 }).texto);
  const suelta = cifra(q.value());
  const fahrenheit = q.unit.texto.includes('F');
  avisa(
    ctx,
    `absoluta:${escrita}`,
    `«${escrita}» se tomó como temperatura absoluta, ${cifra(q.si)} K, porque entra en un producto o un cociente. Así tiene que ser en las leyes de los gases (PV = nRT). Si era un incremento, como en Q = m·c·ΔT, escríbelo ${suelta} ${fahrenheit ? 'Δ°F' : `Δ°C o ${suelta} K`}.`,
    { absoluta: true },
  );
}

/** The same for all factors of a product. */
export function avisaTemperaturas(factores: readonly Valor[], ctx: Contexto): void {
  if (!ctx.avisos || !factores.every(isQuantity)) return;
  for (const q of factores) avisoTemperaturaAbsoluta(q, ctx);
}
