import { spawn } from 'node:child_process';
import { startStandIn } from '../stand-in/server.ts';
import { writeAssets } from './assets.mjs';
import { serveFiles } from './files.mjs';

/** Live reload for all six applications in one build; the stand-in serves the gateway and the assets behind it. */
await writeAssets();
await startStandIn({ port: 4201, serveFiles });
const child = spawn('ng', ['serve', '--port=4200', '--proxy-config=dev/proxy.json'], { stdio: 'inherit' });
child.on('exit', (code) => process.exit(code ?? 1));
