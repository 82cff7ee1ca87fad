// What the browser has kept when a child comes back, and which child that is.
import assert from 'node:assert/strict';
import {onTablet, signIn, watchFirstFilm} from './at_school.mjs';

const isRunning = 'window.app?.inside?.frames?.isRunning';

async function homeOf(tablet) {
    await tablet.untilTrue(isRunning);
    return (await tablet.until('Child/Name')).text;
}

const linkOf = code => `https://link.school.test/?station=1&student=${code}`;

async function scan(tablet, code, before = () => {}) {
    await tablet.openTab();
    await before();
    await tablet.goTo(`${tablet.school.address}app/?link=${encodeURIComponent(linkOf(code))}`);
}

async function lookAway(tablet, meanwhile = '') {
    await tablet.ask('window.isFormer = true');
    const {targetId} = await tablet.browser.send('Target.createTarget', {url: 'about:blank'});
    await tablet.untilTrue('document.hidden');
    await tablet.ask(meanwhile);
    await tablet.browser.send('Target.closeTarget', {targetId});
    await tablet.browser.send('Target.activateTarget', {targetId: tablet.browser.tab});
    await tablet.untilTrue(`!document.hidden && ${isRunning}`);
}

onTablet('a small file that is stored after a large one is there later, and so is the large one', async tablet => {
    const keep = (name, size) => tablet.ask(`app.inside.keptFiles.write('/qirelora/${name}',
        new Uint8Array(${size}).map(() => Math.random() * 256)); app.inside.keptFiles.save()`);
    await tablet.visit();
    await keep('story', 100 << 10);
    await tablet.visit();
    await keep('level', 20);
    await tablet.visit();
    for (const name of ['story', 'level'])
        assert.ok(await tablet.ask(`app.inside.keptFiles.stored.has('/qirelora/${name}')`), name);
});

onTablet('a link signs a child in, and its address is gone before the app starts', async tablet => {
    const seen = [];
    tablet.browser.on('Page.frameNavigated', ({frame}) => seen.push(frame.url));
    await tablet.visit(`?link=${encodeURIComponent(linkOf('MARYAM000001'))}`);
    assert.equal(seen.at(-1), `${tablet.school.address}app/`, 'it is left before the app begins');
    await tablet.until('TopStars');
    assert.equal(await tablet.ask('findLink()'), '', 'somebody else may sign in next');
});

onTablet('a card opens its own child\'s home, though its page has to be loaded three times', async tablet => {
    await signIn(tablet, 'MARYAM000001');
    let asked = 0;
    tablet.browser.on('Fetch.requestPaused', ({requestId}) => {
        if (++asked == 2)
            tablet.browser.send('Fetch.failRequest', {requestId, errorReason: 'ConnectionReset'});
        if (asked == 3)
            tablet.browser.send('Fetch.continueRequest', {requestId});
    });
    await scan(tablet, 'ACTIVITIES01', () => tablet.browser.send('Fetch.enable', {patterns: [{urlPattern: '*servers.json'}]}));
    await tablet.untilTrue(() => asked == 1);
    await tablet.browser.send('Page.reload');
    await tablet.tapAgain();
    assert.equal(await homeOf(tablet), 'سلمى');
    tablet.errors.length = 0; // the lost request has logged an error
});

onTablet('a card that is scanned twice opens its child\'s home screen in the tab that stays open', async tablet => {
    const {browser} = tablet, holdBack = () => browser.send('Fetch.enable', {patterns: [{urlPattern: '*/servers.json'}]});
    await signIn(tablet, 'MARYAM000001');
    await scan(tablet, 'ACTIVITIES01', holdBack);
    const first = browser.tab;
    await scan(tablet, 'ACTIVITIES01', holdBack);
    await browser.send('Target.closeTarget', {targetId: browser.tab});
    await browser.showTab(first);
    await browser.send('Fetch.disable');
    assert.equal(await homeOf(tablet), 'سلمى');
});

onTablet('if two cards are scanned, the last one counts in every tab, and the first child\'s page stops at once', async tablet => {
    const {browser} = tablet, holdBack = file => browser.send('Fetch.enable', {patterns: [{urlPattern: `*/${file}`}]});
    await signIn(tablet, 'MARYAM000001');
    const maryams = browser.tab;
    await scan(tablet, 'FAMILY000003', () => holdBack('servers.json'));
    const wrong = browser.tab;
    await scan(tablet, 'ACTIVITIES01');
    assert.equal(await homeOf(tablet), 'سلمى');

    await browser.showTab(wrong);
    await browser.send('Fetch.disable');
    assert.equal(await homeOf(tablet), 'سلمى');

    browser.tab = maryams;
    await tablet.ask('window.isFormer = true');
    await holdBack('start.js');
    await browser.showTab(maryams);
    await tablet.untilTrue('!document.hidden');
    assert.ok(!await tablet.ask(isRunning), 'the school may take a while to answer');
    await browser.send('Fetch.disable');
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
    assert.equal(await homeOf(tablet), 'سلمى');
});

onTablet('a page that was hidden starts again if another page has changed the settings', async tablet => {
    await tablet.visit();
    await lookAway(tablet);
    assert.ok(await tablet.ask('window.isFormer'));
    await lookAway(tablet, 'localStorage.setItem("qirelora.writer", "another page")');
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
});

onTablet('after an update, the page is loaded again when it comes back into view, but never while a child plays', async tablet => {
    await signIn(tablet, 'MARYAM000001');
    await watchFirstFilm(tablet);
    await tablet.tap('Content 1');
    await tablet.until('LTRS0410');
    const renew = `window.asked = 0;
        window.fetch = async address => new Response(String(address).endsWith('start.js') && ++asked ? 'another one' : '')`;
    await lookAway(tablet, renew);
    await tablet.untilTrue('asked');
    await tablet.wait(1);
    assert.ok(await tablet.ask('isFormer'));
    await tablet.tap('Back');
    await tablet.until('Content 1');
    await lookAway(tablet);
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
    await tablet.until('TopStars');
});

onTablet('a page whose files are gone is loaded again when a child wants to play', async tablet => {
    const source = `{
        const {setTimeout} = window; // two seconds after its start, the page would fetch files ahead
        window.setTimeout = (work, wait, ...values) => wait == 2000 ? 0 : setTimeout(work, wait, ...values);
    }`;
    await tablet.browser.send('Page.addScriptToEvaluateOnNewDocument', {source});
    await signIn(tablet, 'MARYAM000001');
    await tablet.tap('Qirelora');
    await tablet.tap('Shelves/6');
    await tablet.until('Shelf');
    await tablet.untilGone('LoadingUI');
    await tablet.ask(`window.isFormer = true;
        window.fetch = async () => new Response('another one');
        app.inside.addressOf = name => new URL('files/00', location).href`);
    // The page may already be loading again.
    await tablet.tap('Below/List/View/Content/Row/Card').catch(() => {});
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
    await tablet.until('TopStars');
    tablet.errors = tablet.errors.filter(line => !/files\/00|came incomplete/.test(line));
});

onTablet('if the school wants a newer app, the page is loaded again', async tablet => {
    await tablet.visit();
    await tablet.ask('window.isFormer = true');
    await tablet.tap('Field');
    await tablet.type('UPDATENOW409');
    await tablet.tap('Enter');
    await tablet.until('ForceUpdatePopup');
    await tablet.wait(1);
    await tablet.tap('ForceUpdatePopup/Popup/Panel/Ok').catch(() => {});
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
});
