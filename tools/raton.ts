// The mouse stays where the file before left it, and what lies under it would look pointed at.
import { beforeAll } from 'vitest';
import { commands } from 'vitest/browser';

declare module 'vitest/browser' {
  interface BrowserCommands {
    retiraElRaton(): Promise<void>;
  }
}

beforeAll(() => commands.retiraElRaton());
