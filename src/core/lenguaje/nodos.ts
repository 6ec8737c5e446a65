import type { Nodo, NodoBin, NodoId, NodoNum, NodoPow } from './tipos';

/**
 * The nodes that fill a tree, made by constructors. Trees live as long as their sheet, and the engine then puts every
 * object written as a literal in the same place straight among the old ones, which makes reading five times slower.
 */

/** Two sides and their operator. */
export class Rama {
  constructor(
    readonly type: string,
    readonly op: string,
    readonly left: Nodo,
    readonly right: Nodo,
  ) {}
}

/** A product written by putting two factors side by side. */
export class Pegado implements NodoBin {
  readonly type = 'bin';
  readonly op = '*';
  readonly implicit = true;
  constructor(
    readonly left: Nodo,
    readonly right: Nodo,
    readonly aparte?: true,
  ) {}
}

export class Nombre implements NodoId {
  readonly type = 'id';
  constructor(readonly name: string) {}
}

export class Numeral implements NodoNum {
  readonly type = 'num';
  constructor(
    readonly value: number,
    readonly text: string,
  ) {}
}

export class Potencia implements NodoPow {
  readonly type = 'pow';
  constructor(
    readonly base: Nodo,
    readonly exp: Nodo,
  ) {}
}
