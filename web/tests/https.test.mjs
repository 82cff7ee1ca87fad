// The school over https, as in a classroom whose tablets use camera and microphone. The tablets have installed the
// school's certificate. Browsers then block everything that the page would fetch by http.
import assert from 'node:assert/strict';
import {once} from 'node:events';
import fs from 'node:fs';
import http from 'node:http';
import https from 'node:https';
import {test} from 'node:test';
import {Browser, openSchool, sleep} from './browser.mjs';

let ca;

async function ask(address, {body, headers, method} = {}) {
    const {request} = address.startsWith('https') ? https : http; // a new connection each time: the next school has another certificate
    const [answer] = await once(request(address, {ca, localAddress: '127.0.0.3', headers, method}).end(body), 'response');
    return Object.assign(answer, {text: String(Buffer.concat(await answer.toArray()))});
}

test('a child of the class signs in over https, and no file is blocked', async t => {
    const school = await openSchool('https://127.0.0.1'), openly = school.address.replace('https', 'http');
    t.after(() => school.close());
    fs.writeFileSync(`${school.kept}/children/CLASSMATE001.json`, '{"_name": "Sara"}');
    const api = `${school.address}v1.4/`, signIn = code =>
        ask(`${api}student-login-uuid`, {method: 'POST', body: JSON.stringify({_uuidCode: code})});

    await assert.rejects(signIn('CLASSMATE001'), 'it has to be trusted first');
    ca = (await ask(`${openly}school.crt`)).text;
    const {text} = await signIn('CLASSMATE001'), {_user, _profiles: [{_studentId: child}]} = JSON.parse(text)._entity;
    assert.equal(JSON.parse((await signIn('LAYLA0000001')).text)._entity, null, 'a tablet is another computer here, too');
    const told = [text, (await ask(`${school.address}app/servers.json`)).text];
    for (const path of [`student/${child}/deliverables`, `student/${child}/free-play-content-group`, 'contentmetadata',
                        `play/${child}/all-games`, `leaderboard/${child}/stars`])
        told.push((await ask(api + path, {headers: {Authorization: _user._authToken}})).text);
    const addresses = told.join('\n').match(/https?:\/\/127[^"\s]+/g);
    assert.ok(addresses.length > 100 && addresses.every(each => each.startsWith(school.address)));
    assert.equal((await ask(addresses.find(each => each.endsWith('.png')))).statusCode, 200);
    assert.equal((await ask(`${school.address}app`)).headers.location, `${school.address}app/`);

    for (const path of ['', 'app/', 'v1.4/contentmetadata', new URL(school.codes).search])
        assert.match((await ask(openly + path)).text, new RegExp(`${school.address}app/`), 'without https, only the way to trust it');
    assert.equal((await ask(openly, {method: 'PUT', body: 'a film'})).statusCode, 405, 'and nothing is taken');
});

test('an address or card from before https leads to the app, unless the browser has yet to trust the school', async t => {
    const school = await openSchool('https://127.0.0.1'), openly = school.address.replace('https', 'http');
    t.after(() => school.close());
    const app = `${school.address}app/`, card = '?link=https%3A%2F%2Flink.school.test%2F%3Fstation%3D1%26student%3DCLASSMATE001';
    const open = async (address, options) => {
        const browser = await Browser.open(options);
        t.after(() => browser.close());
        browser.seen = [];
        browser.on('Page.frameNavigated', ({frame}) => browser.seen.push(frame.url));
        await browser.send('Page.enable');
        await browser.send('Page.navigate', {url: address});
        return browser;
    };
    const comesTo = async (browser, address) => {
        for (let tries = 0; tries < 100 && await browser.ask('location.href').catch(() => '') != address; ++tries)
            await sleep(0.2);
        assert.equal(await browser.ask('location.href'), address, browser.seen);
    };
    for (const address of [openly, school.address, `${openly}app/${card}`]) {
        const browser = await open(address, ['--ignore-certificate-errors']);
        await comesTo(browser, app);
        assert.equal(browser.seen.includes(app + card), address.endsWith(card), address);
    }
    const browser = await open(`${openly}app/${card}`);
    await comesTo(browser, `${openly}app/`);
    await assert.rejects(browser.ask(`fetch("${app}", {mode: "no-cors"})`));
    assert.equal(await browser.ask('document.querySelector("li:last-child a").href'), app + card, 'for a tablet that has installed the certificate');
});
