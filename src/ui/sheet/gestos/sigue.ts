import { type Seguimiento, sigue as siguePuntero } from '../../../kits/gestos';
import type { Sheet } from '../sheet';
import { hayGesto } from './comun';

/** Follows a pointer that drags something on the paper, which scrolls at the canvas's edges. */
export const sigue = (
  hoja: Sheet,
  ini: PointerEvent,
  captura: Element | null,
  { mueve, acaba }: Pick<Seguimiento, 'mueve' | 'acaba'>,
): (() => void) => siguePuntero(ini, captura, { mueve, acaba, rueda: hoja.els.canvas, arrastra: hayGesto });
