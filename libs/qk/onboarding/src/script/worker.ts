import { type ScriptPort, serveScripts } from './script-worker';

serveScripts(globalThis as unknown as ScriptPort);
