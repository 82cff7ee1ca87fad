// What a tablet would print, share or put into its gallery comes out of the page as a download.
import assert from 'node:assert/strict';
import {execFileSync} from 'node:child_process';
import fs from 'node:fs';
import {onTablet} from './at_school.mjs';

const Pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==';

async function catchDownloads(tablet, school) {
    const folder = `${school.kept}/downloads`;
    await tablet.browser.send('Browser.setDownloadBehavior', {behavior: 'allow', downloadPath: folder});
    return name => tablet.untilTrue(() => fs.existsSync(`${folder}/${name}`) && fs.readFileSync(`${folder}/${name}`));
}

onTablet('a worksheet, a text and a picture are downloaded', async (tablet, school) => {
    const downloaded = await catchDownloads(tablet, school);
    await tablet.visitHost();
    await tablet.ask(`app.inside.print('${school.address}bucket/worksheets/coloring_fish.pdf')`);
    assert.match(String(await downloaded('coloring_fish.pdf')), /^%PDF/);
    await tablet.ask('app.inside.share("A game", "Play it")');
    assert.match(String(await downloaded('Shared.txt')), /A game\s+Play it/);
    await tablet.ask(`app.inside.saveToGallery(Uint8Array.from(atob('${Pixel}'), letter => letter.charCodeAt(0)))`);
    assert.equal((await downloaded('picture.png')).toString('base64'), Pixel);
});

/// The first picture and sound may take seconds; until then a recording is empty.
const hasRecorded = `new Promise(resolve => {
    recorder.addEventListener('dataavailable', ({data}) => resolve(data.size > 0), {once: true});
    recorder.requestData();
})`;

onTablet('a recording leaves out its pause', async (tablet, school) => {
    const downloaded = await catchDownloads(tablet, school), hasSaid = text =>
        tablet.untilTrue(() => tablet.log.some(line => line.includes(text)));
    await tablet.visitHost();
    await tablet.ask(`{
        const {start} = MediaRecorder.prototype;
        MediaRecorder.prototype.start = function () { start.call(window.recorder = this); };
    }`);
    await tablet.ask('app.inside.record("load")');
    await hasSaid('createMediaRecorderCallback() :Success');
    const begun = Date.now();
    for (const [operation, seconds, answer] of [
        ['start', 2, 'startClbk()'], ['pause', 5, 'PauseClbk()'], ['resume', 1, 'ResumeClbk()'], ['stop', 0, 'stopcallback()'],
    ]) {
        await tablet.ask(`app.inside.record("${operation}")`);
        await hasSaid(answer);
        if (operation == 'start')
            await tablet.untilTrue(hasRecorded);
        await tablet.ask(`new Promise(resolve => setTimeout(resolve, ${seconds * 1000}))`);
    }
    const seconds = (Date.now() - begun) / 1000;
    await tablet.ask('app.inside.record("download")');
    const input = await downloaded('recording.webm');
    const times = String(execFileSync('ffprobe', ['-v', 'error', '-show_entries', 'packet=pts_time', '-of', 'csv=p=0', '-'], {input}));
    const length = Math.max(...times.split('\n').map(Number).filter(Boolean));
    assert.ok(length > 1 && length < seconds - 4, `it has ${length} s of ${seconds}`);

    await tablet.ask('app.inside.record("get")');
    await tablet.untilTrue(`app.inside.recordedBytes() == ${input.length}`);
    await tablet.ask('app.inside.record("end")');
    assert.equal(await tablet.ask('app.inside.recordedBytes()'), 0);
    await hasSaid('ScreenRecorderWebGL Object is Destroyed');
});
