// The app inside another page, which chooses what is played.
import assert from 'node:assert/strict';
import {onTablet} from './at_school.mjs';
import {sleep} from './browser.mjs';

const hasFile = (tablet, name) => tablet.ask(`app.inside.packedFiles.files.get('${name}').isThere`);

onTablet('contents of many kinds are played and closed', async tablet => {
    await tablet.visitHost();
    assert.equal(await hasFile(tablet, 'Games/paint_book/PaintBook.json'), false);
    for (const id of ['LetterSelection_1', 'Ebook_1', 'Clock_1', 'Jigsaw_1', 'Practise_Letter_1', 'GP0019', 'GP0045']) {
        await tablet.play(id);
        await tablet.beginGame();
        await tablet.wait(1);
        await tablet.closeContent();
    }
    assert.equal(await hasFile(tablet, 'Games/paint_book/PaintBook.json'), true);
    assert.equal(await hasFile(tablet, 'Games/Kit/made/PaintBook.mp3'), true, 'its title is spoken without a wait');

    await tablet.ask('app.call("PlayContent", "{nonsense")');
    assert.equal(await tablet.call('app.play("Nothing_1")', 'started', 'failed'), 'failed');
    await tablet.ask('events.length = 0');
    await tablet.tap('Ok');
    await tablet.untilTrue('events.includes("closed")');

    await tablet.play('LetterSelection_1');
    await tablet.tap('FullScreen');
    await tablet.untilTrue('document.fullscreenElement?.contains(app.inside.canvas)');
    await tablet.tap('FullScreen');
    await tablet.untilTrue('!document.fullscreenElement');
    await tablet.closeContent();
});

onTablet('a page that becomes narrower shows the content between bars, and touches still hit the right place', async tablet => {
    await tablet.setSize(640, 300);
    await tablet.visitHost();
    await tablet.ask(`document.forms[0].style.display = 'none';
        document.querySelector('#app').style.cssText = 'width: 100%; height: 100vh; aspect-ratio: auto'`);
    await tablet.untilTrue('app.inside.canvas.width > 2 * app.inside.canvas.height');
    await tablet.play('LetterSelection_1');
    await tablet.until('Owl');
    await tablet.setSize(400, 300);
    await tablet.wait(1);
    assert.ok((await tablet.look('FullScreen')).y < 0.9, 'there is a bar below it');
    await tablet.tap('FullScreen');
    await tablet.untilTrue('document.fullscreenElement?.contains(app.inside.canvas)');
});

onTablet('a lost graphics context comes back, and a hidden tab pauses', async tablet => {
    await tablet.visitHost();
    await tablet.play('LetterSelection_1');
    await tablet.wait(3);
    const before = await tablet.picture();
    await tablet.ask('window.card = app.inside.canvas.getContext("webgl2").getExtension("WEBGL_lose_context"); card.loseContext()');
    await tablet.wait(0.3);
    assert.ok((await tablet.picture()).length < before.length / 2, 'the canvas is empty');
    await tablet.ask('card.restoreContext()');
    await tablet.untilTrue(async () => Math.abs((await tablet.picture()).length / before.length - 1) < 0.05, 30);

    await tablet.drag({x: 0.01, y: 0.5}, {x: 0.01, y: 0.6}); // sound begins with a touch
    await tablet.untilTrue('app.inside.soundCard.isRunning()');
    const {targetId} = await tablet.browser.send('Target.createTarget', {url: 'about:blank'});
    await tablet.untilTrue('document.hidden && !app.inside.soundCard.isRunning()');
    const seconds = await tablet.ask('app.inside.seconds()');
    await sleep(0.5);
    assert.equal(await tablet.ask('app.inside.seconds()'), seconds);
    await tablet.browser.send('Target.closeTarget', {targetId});
    await tablet.browser.send('Target.activateTarget', {targetId: tablet.browser.tab});
    await tablet.untilTrue('app.inside.soundCard.isRunning()');
});
