// Measures the page: node web/tests/figures.mjs. Times mean little on a busy machine.
import {execFileSync} from 'node:child_process';
import {openSchool, sleep} from './browser.mjs';
import {Tablet} from './tablet.mjs';

const megabytes = bytes => `${(bytes / 1e6).toFixed(1)} MB`;
const drive = (...words) => String(execFileSync('build/drive', words, {stdio: ['ignore', 'pipe', 'ignore']})).trim();
const school = await openSchool();

async function openTablet() {
    const tablet = await Tablet.open(school);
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
    return tablet;
}

async function measure(tablet, visit) {
    await tablet.visit();
    const at = await tablet.untilTrue('window.signInAt'), runs = await tablet.ask('runsAt');
    const bytes = await tablet.ask(`performance.getEntries().filter(each => each.startTime < ${at})
        .reduce((sum, each) => sum + (each.transferSize ?? 0), 0)`);
    console.log(`${visit}: ${megabytes(bytes)}; first frame after ${runs.toFixed()} ms, sign-in after ${at.toFixed()} ms`);
    await sleep(5);
}

const far = await openTablet();
await far.browser.send('Network.enable');
await far.browser.send('Network.emulateNetworkConditions',
                       {offline: false, latency: 300, downloadThroughput: 200_000, uploadThroughput: 200_000});
await measure(far, 'first visit with 200 kB/s and 300 ms');
await far.close();
const tablet = await openTablet();
for (const visit of ['first visit', 'second visit'])
    await measure(tablet, visit);

// The page and the desktop run the same seconds of the same content, one frame after the other and without drawing. The
// best of these seconds counts, as other programs add to the time in the page.
const Begin = 10, Seconds = 10;
const best = reports => Math.min(...reports.map(report => Number(report.match(/mean ([\d.]+) ms/)[1])));
await tablet.visit('host.html');
const games = drive('--contents').split('\n').filter(line => line.endsWith(' MiniGames')).map(line => line.split(' ')[0]);
const parts = [];
for (const id of ['LetterSelection_1', 'Clock_1', ...games.slice(0, 10)]) {
    await tablet.ask('app.inside.seed(1)');
    await tablet.play(id);
    const isBegun = await tablet.beginGame();
    const page = best(await tablet.ask(`{
        const run = seconds => { while (seconds > 0) seconds -= app.inside.runFrame(1 / 60); };
        run(${Begin});
        Array.from({length: ${Seconds}}, () => (app.inside.beginTimes(), run(1), app.inside.reportTimes()));
    }`));
    const lines = [...isBegun ? ['wait 0.6', 'tap Start'] : [], `wait ${Begin}`,
                   ...Array(Seconds).fill(['times begin', 'wait 1', 'times']).flat()].flatMap(line => ['--do', line]);
    const desktop = best(drive('--play', id, '--seed', '1', '--size', '480x360', ...lines).match(/.*mean.*/g));
    parts.push(page / desktop);
    console.log(`${id}: a frame's work is ${page} ms in the page, ${desktop} ms on the desktop: ${parts.at(-1).toFixed(1)} x`);
    await tablet.closeContent();
}
console.log(`half of them are below ${parts.sort((a, b) => a - b)[parts.length >> 1].toFixed(1)} x`);
await tablet.browser.send('HeapProfiler.collectGarbage');
const {usedSize, backingStorageSize = 0} = await tablet.browser.send('Runtime.getHeapUsage');
console.log(`after ${Math.min(games.length, 10)} games: the program uses ${megabytes(await tablet.ask('app.inside.HEAP8.length'))},`,
            `scripts and files use ${megabytes(usedSize + backingStorageSize)}; the graphics card's memory isn't included`);
await tablet.close();
await school.close();
