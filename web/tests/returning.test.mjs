// What the browser has kept when a child comes back, and which child that is.
import assert from 'node:assert/strict';
import {onTablet} from './at_school.mjs';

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
    await tablet.visit();
    assert.equal(await tablet.ask('app.inside.link'), '', 'somebody else may have signed in since');
});

onTablet('a page that was out of sight begins anew if another one has changed the settings', async tablet => {
    const lookAway = async meanwhile => {
        await tablet.ask('window.isFormer = true');
        const {targetId} = await tablet.browser.send('Target.createTarget', {url: 'about:blank'});
        await tablet.untilTrue('document.hidden');
        await tablet.ask(meanwhile);
        await tablet.browser.send('Target.closeTarget', {targetId});
        await tablet.browser.send('Target.activateTarget', {targetId: tablet.browser.tab});
        await tablet.untilTrue('!document.hidden && window.app?.inside?.frames?.isRunning');
    };
    await tablet.visit();
    await lookAway('');
    assert.ok(await tablet.ask('window.isFormer'));
    await lookAway('localStorage.setItem("qirelora.writer", "another page")');
    await tablet.untilTrue('!window.isFormer && window.app?.inside?.frames?.isRunning');
});
