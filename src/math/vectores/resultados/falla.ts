/** Why an operation has no result, in words for the user. */
export class Falla extends Error {}
