// What the browser has kept when a child comes back, and which child that is.
import assert from 'node:assert/strict';
import {onTablet, signIn, watchFirstFilm} from './at_school.mjs';

const isRunning = 'window.app?.inside?.frames?.isRunning';

async function lookAway(tablet, meanwhile = '') {
    await tablet.ask('window.isFormer = true');
    const {targetId} = await tablet.browser.send('Target.createTarget', {url: 'about:blank'});
    await tablet.untilTrue('document.hidden');
    await tablet.ask(meanwhile);
    await tablet.browser.send('Target.closeTarget', {targetId});
    await tablet.browser.send('Target.activateTarget', {targetId: tablet.browser.tab});
    await tablet.untilTrue(`!document.hidden && ${isRunning}`);
}

onTablet('what is kept after a large file is there later, and so is the file', async tablet => {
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

onTablet('a link signs in, and the browser notes its address as passed through only', async tablet => {
    const link = 'https://link.school.test/?station=1&student=MARYAM000001', seen = [];
    tablet.browser.on('Page.frameNavigated', ({frame}) => seen.push(frame.url));
    await tablet.visit(`?link=${encodeURIComponent(link)}`);
    assert.equal(await tablet.ask('app.inside.link'), link);
    assert.equal(seen.at(-1), `${tablet.school.address}app/`, 'it is left before the app begins');
    await tablet.until('TopStars');
    await tablet.visit();
    assert.equal(await tablet.ask('app.inside.link'), '', 'somebody else may have signed in since');
});

onTablet('a page that was out of sight begins anew if another one has changed the settings', async tablet => {
    await tablet.visit();
    await lookAway(tablet);
    assert.ok(await tablet.ask('window.isFormer'));
    await lookAway(tablet, 'localStorage.setItem("qirelora.writer", "another page")');
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
});

onTablet('a page that its school has renewed is loaded again on coming back, but never while a child plays', async tablet => {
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
    const fetchesNothingAhead = 'app.inside.packedFiles.gatherScreens = () => {}; 0';
    await signIn(tablet, 'MARYAM000001', fetchesNothingAhead);
    await tablet.tap('Qirelora');
    await tablet.tap('Shelves/6');
    await tablet.until('Shelf');
    await tablet.untilGone('LoadingUI');
    await tablet.ask(`window.isFormer = true;
        window.fetch = async () => new Response('another one');
        app.inside.addressOf = name => new URL('files/00', location).href`);
    await tablet.tap('Below/List/View/Content/Row/Card').catch(() => {}); // it may be gone already
    await tablet.untilTrue(`!window.isFormer && ${isRunning}`);
    await tablet.until('TopStars');
    tablet.errors = tablet.errors.filter(line => !/files\/00|came incomplete/.test(line));
});

onTablet('an app that is too old for the school is a page that is loaded again', async tablet => {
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
