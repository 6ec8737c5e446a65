import { Symbol as LetraSymbol } from '../../math/documentos/symbol';
import { TORV } from '../../torv';
import { enAlcance } from './alcance';
import { eligeDe } from './formato';
import { rangoActual, trozosDeTexto } from './kit/seleccion';
import { LETRA_MATEMATICA } from './letra-symbol';
import type { TextRegion } from './region';

const dice = (texto: string): void => void TORV.App?.toast(texto, { tipo: 'info' });

function resumen(cambiados: number, privados: readonly string[]): string {
  const letras = `${cambiados} ${cambiados === 1 ? 'letra pasada' : 'letras pasadas'}`;
  const quedan = [...new Set(privados)].join(' ');
  return [
    `Symbol: ${letras} a sus caracteres de verdad (α β γ…), que se copian y se exportan igual.`,
    quedan && `Se dejó ${quedan}: en Symbol es una pieza de dibujo que fuera de esa letra sale como un cuadro vacío.`,
    'Ctrl+Z lo deshace.',
  ]
    .filter(Boolean)
    .join(' ');
}

/** Writes the chosen letters as the Symbol font would draw them, in characters that every font has. */
export function convierteSymbol(r: TextRegion): void {
  enAlcance(r, () => {
    const rango = rangoActual(r.cuerpo);
    if (!rango || rango.collapsed) {
      dice('Pon el cursor dentro de una palabra o elige el texto que quieres pasar a Symbol (α β γ).');
      return;
    }
    const piezas = trozosDeTexto(rango, r.cuerpo);
    const privados: string[] = [];
    let cambiados = 0;
    for (const pieza of piezas) {
      if (!(pieza instanceof Text)) continue;
      const informe = LetraSymbol.informe(pieza.data);
      if (informe.cambiados > 0) pieza.replaceData(0, pieza.length, informe.texto);
      cambiados += informe.cambiados;
      privados.push(...informe.privados);
    }
    if (cambiados === 0) {
      dice(
        'En lo elegido no hay letras que Symbol cambie: las cifras, los signos de puntuación, las tildes y la ñ se quedan igual.',
      );
      return;
    }
    eligeDe(piezas[0]!, piezas.at(-1)!);
    r.aplicaInline('font-family', LETRA_MATEMATICA);
    dice(resumen(cambiados, privados));
  });
}
