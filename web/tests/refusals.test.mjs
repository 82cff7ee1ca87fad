// Browsers that store nothing, have no room left, load nothing in advance, or never answer.
import assert from 'node:assert/strict';
import {onTablet} from './at_school.mjs';
import {sleep} from './browser.mjs';

const isKept = (tablet, name) => tablet.ask(`app.inside.keptFiles.stored.has('/qirelora/${name}')`);

onTablet('files written while the tab is being hidden are kept, and a full storage still keeps the child\'s work', async (tablet, school) => {
    await tablet.browser.send('Storage.overrideQuotaForOrigin', {origin: new URL(school.address).origin, quotaSize: 2e6});
    await tablet.visit('host.html');
    await tablet.ask(`{
        const {keptFiles} = app.inside;
        keptFiles.saveSoon = () => {}; // no delayed saving: a tablet may end a hidden page before that
        document.addEventListener('visibilitychange', () => keptFiles.write('/qirelora/last.txt', 'saved'));
    }`);
    await tablet.browser.send('Target.createTarget', {url: 'about:blank'});
    await tablet.untilTrue('document.hidden');
    await tablet.browser.send('Target.activateTarget', {targetId: tablet.browser.tab});
    const source = `{
        const {instantiate} = WebAssembly; // delays the program, so that the kept files are read before it starts
        WebAssembly.instantiate = (...all) => new Promise(resolve => setTimeout(resolve, 1000)).then(() => instantiate(...all));
    }`;
    await tablet.browser.send('Page.addScriptToEvaluateOnNewDocument', {source});
    await tablet.visit('host.html');
    assert.ok(await isKept(tablet, 'last.txt'));

    await tablet.ask(`{
        const {keptFiles} = app.inside;
        keptFiles.write('/qirelora/ImgCache/picture', crypto.getRandomValues(new Uint8Array(60000)).toString().repeat(20));
        keptFiles.write('/qirelora/work.json', '{}');
    }`);
    await tablet.untilTrue('app.inside.keptFiles.isFull && !app.inside.keptFiles.isRecovering');
    await tablet.visit('host.html');
    assert.deepEqual([await isKept(tablet, 'work.json'), await isKept(tablet, 'ImgCache/picture')], [true, false]);
});

onTablet('a film and a game can be played if the browser stores and preloads nothing, and after a stalled connection', async tablet => {
    const source = `for (const name of ['indexedDB', 'localStorage'])
        Object.defineProperty(window, name, {get() { throw new DOMException('not here', 'SecurityError'); }});
        Object.defineProperty(HTMLMediaElement.prototype, 'preload', {set() { this.setAttribute('preload', 'none'); }});`;
    await tablet.browser.send('Page.addScriptToEvaluateOnNewDocument', {source});
    await tablet.visit('host.html');
    await tablet.untilTrue('events.includes("ready")');
    assert.equal(await tablet.call('app.play("Video_1")', 'ended', 'failed'), 'ended');
    await tablet.untilTrue('events.includes("closed")');

    await tablet.ask('app.inside.packedFiles.Patience = 1000');
    // Holds these requests back for ever.
    await tablet.browser.send('Fetch.enable', {patterns: [{urlPattern: '*/files/*'}]});
    assert.equal(await tablet.call('app.play("GP0019")', 'started', 'failed'), 'failed');
    await tablet.browser.send('Fetch.disable');
    await tablet.ask('app.inside.packedFiles.Patience = 60000; events.length = 0');
    await tablet.tap('Ok');
    await tablet.untilTrue('events.includes("closed")');
    await tablet.play('GP0019');
    tablet.errors = tablet.errors.filter(line => !line.includes("can't be stored"));
});

onTablet('if the browser\'s storage never answers, a button appears, and after a tap on it the app runs without storage', async tablet => {
    const source = `{
        IDBFactory.prototype.open = () => ({});
        const {setTimeout} = window;
        window.setTimeout = (work, wait, ...values) => setTimeout(work, [15000, 30000].includes(wait) ? 3000 : wait, ...values);
    }`;
    await tablet.browser.send('Page.addScriptToEvaluateOnNewDocument', {source});
    await tablet.goTo(`${tablet.school.address}app/`);
    await tablet.tapAgain();
    await tablet.until('Ways');
});

onTablet('if the browser refuses the camera without asking, a popup says so', async tablet => {
    const source = `navigator.permissions.query = async () => { throw new TypeError('camera is no permission'); };
        navigator.mediaDevices.getUserMedia = async () => { throw new DOMException('no', 'NotAllowedError'); };`;
    await tablet.browser.send('Page.addScriptToEvaluateOnNewDocument', {source});
    await tablet.visit();
    await tablet.tap('Scan');
    await tablet.until('OneButtonPopup');
});
