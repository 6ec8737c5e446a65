/** A set as it is written: its pairs on one line, «x,y x,y», and where it was published with the terms of its table. */
export interface Escrito {
  n: string;
  d: string;
  /** Degree of the polynomial that suits it. */
  g?: number;
  t: string;
  f: string;
}

/** Published measurements that show what a model is good for. */
export interface Conjunto {
  /** Id of the model. */
  m: string;
  n: string;
  /** A line «x,y» for each pair. */
  d: string;
  g?: number;
  /** What they are, and their source. */
  t: string;
}
