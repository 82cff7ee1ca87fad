// Measures the page: node web/tests/figures.mjs. Times mean little on a busy machine.
import {execFileSync} from 'node:child_process';
import {openSchool, sleep} from './browser.mjs';
import {Tablet} from './tablet.mjs';

const megabytes = bytes => `${(bytes / 1e6).toFixed(1)} MB`;
const drive = (...words) => String(execFileSync('build/drive', words, {stdio: ['ignore', 'pipe', 'ignore']})).trim();
const school = await openSchool(), tablet = await Tablet.open(school);

await tablet.browser.send('Page.addScriptToEvaluateOnNewDocument', {source: `
    performance.setResourceTimingBufferSize(10000);
    (function watch() {
        const inside = window.app?.inside;
        window.runsAt ??= inside?.frames?.isRunning ? performance.now() : null;
        if (runsAt && inside.look('Ways'))
            window.signInAt = performance.now();
        else
            requestAnimationFrame(watch);
    })();`});
for (const visit of ['first', 'second']) {
    await tablet.visit();
    const at = await tablet.untilTrue('window.signInAt'), runs = await tablet.ask('runsAt');
    const bytes = await tablet.ask(`performance.getEntries().filter(each => each.startTime < ${at})
        .reduce((sum, each) => sum + (each.transferSize ?? 0), 0)`);
    console.log(`${visit} visit: ${megabytes(bytes)}; first frame after ${runs.toFixed()} ms, sign-in after ${at.toFixed()} ms`);
    await sleep(5);
}

await tablet.visit('host.html');
const games = drive('--contents').split('\n').filter(line => line.endsWith(' MiniGames')).map(line => line.split(' ')[0]);
for (const id of ['LetterSelection_1', ...games.slice(0, 10)]) {
    await tablet.play(id);
    const isBegun = await tablet.beginGame();
    const onDesktop = ['wait 1', ...isBegun ? ['tap Start'] : [], 'wait 1', 'times begin', 'wait 2', 'times']
        .flatMap(line => ['--do', line]);
    await tablet.wait(1);
    await tablet.ask('app.inside.beginTimes()');
    await tablet.wait(2);
    const median = report => report.match(/median [\d.]+ ms/)[0];
    console.log(`${id}: page ${median(await tablet.ask('app.inside.reportTimes()'))} (with its calls of WebGL),`,
                `desktop ${median(drive('--play', id, '--size', '480x360', ...onDesktop))} (without drawing)`);
    await tablet.closeContent();
}
await tablet.browser.send('HeapProfiler.collectGarbage');
const {usedSize, backingStorageSize = 0} = await tablet.browser.send('Runtime.getHeapUsage');
console.log(`after ${Math.min(games.length, 10)} games: the program's memory ${megabytes(await tablet.ask('app.inside.HEAP8.length'))},`,
            `scripts and files ${megabytes(usedSize + backingStorageSize)}; the graphics card's comes on top`);
await tablet.close();
await school.close();
