import type { CapaInstrumentos } from '../../../core/ajenos';
import { Emojis } from '../../../datos/emojis';
import { esEmoji } from '../../../math/dibujo/trazos';
import { avisa } from '../tipos';

/** What choosing an emoji does: it goes to the middle of what is seen, or becomes the stamp. */
export function ponEmoji(capa: CapaInstrumentos | null, ch: string, sello = false): boolean {
  if (!capa || !esEmoji(ch)) return false;
  if (sello) {
    capa.setEmoji(ch);
    avisa(
      `Sello ${ch}: arrastra en el papel para ponerlo del tamaño que quieras (un toque lo pone mediano). Esc o el puntero para terminar.`,
      4200,
    );
    return true;
  }
  if (!capa.poneEmoji(ch)) return false;
  const nombre = Emojis.busca(ch)?.n ?? 'Emoji';
  avisa(`${nombre}: arrástralo para moverlo; las asas lo escalan y lo giran; ↔ y ↕ lo reflejan.`, 3200);
  return true;
}
