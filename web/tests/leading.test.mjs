// To which addresses the page's requests may be redirected. The test's own page contains only the script that sends
// requests.
import assert from 'node:assert/strict';
import {once} from 'node:events';
import fs from 'node:fs';
import http from 'node:http';
import {test} from 'node:test';
import {Browser} from './browser.mjs';

async function openServer(t) {
    const server = http.createServer(async (request, response) => {
        const body = String(Buffer.concat(await request.toArray()));
        const {pathname, searchParams} = new URL(request.url, 'http://here');
        if (request.method != 'OPTIONS')
            server.heard.push({path: pathname, body, secret: request.headers.authorizationrequest});
        response.setHeader('Access-Control-Allow-Origin', '*');
        response.setHeader('Access-Control-Allow-Headers', '*');
        response.setHeader('Access-Control-Allow-Methods', '*');
        if (pathname == '/endless' && request.method != 'OPTIONS') {
            const piece = Buffer.alloc(100_000);
            const write = () => { while (!response.destroyed && response.write(piece)) server.sent += piece.length; };
            response.on('drain', write);
            return write();
        }
        if (searchParams.has('to') && request.method != 'OPTIONS')
            response.writeHead(307, {Location: searchParams.get('to')});
        response.end(pathname == '/' ? '<!DOCTYPE html><body><canvas></canvas>' : 'hello');
    });
    Object.assign(server, {heard: [], sent: 0});
    server.listen(0, '127.0.0.1');
    await once(server, 'listening');
    t.after(() => { server.closeAllConnections(); server.close(); });
    server.address = `http://127.0.0.1:${server.address().port}`;
    return server;
}

const ask = (browser, address, {method = 'GET', secret = '', body = '', most = 1e6} = {}) => browser.ask(`(async () => {
    const request = new Module.Request(${JSON.stringify(method)}, ${JSON.stringify(address)}, ${most});
    ${secret && `request.addHeader('AuthorizationRequest', '${secret}');`}
    ${body && `request.setBody(new TextEncoder().encode('${body}'));`}
    request.send(5, 0);
    while (!request.isOver)
        await new Promise(resolve => setTimeout(resolve, 10));
    return {status: request.status || 0, text: new TextDecoder().decode(request.body || new Uint8Array()).slice(0, 9),
            isWrong: request.isWrong, sent: request.sent};
})()`);

test('whatever identifies a child is never redirected to another server', async t => {
    const [page, school, stranger] = [await openServer(t), await openServer(t), await openServer(t)];
    const browser = await Browser.open();
    t.after(() => browser.close());
    await browser.send('Page.enable');
    const loaded = new Promise(resolve => browser.on('Page.loadEventFired', resolve));
    await browser.send('Page.navigate', {url: page.address + '/'});
    await loaded;
    await browser.ask(`Module = {canvas: document.querySelector('canvas')}; ${fs.readFileSync('engine/net/web/request.js', 'utf8')}; 0`);

    const away = `${school.address}/there?to=${stranger.address}/taken`, near = `${school.address}/there?to=/here`;
    assert.equal((await ask(browser, away)).text, 'hello', 'pictures and films may lie elsewhere');
    stranger.heard.length = 0;
    for (const secrets of [{secret: 'D1GE57'}, {method: 'PUT', body: 'a voice'}, {method: 'POST', secret: 'D1GE57', body: 'a result'}]) {
        assert.equal((await ask(browser, away, secrets)).status, 0);
        assert.equal((await ask(browser, near, secrets)).text, 'hello');
        assert.equal(school.heard.at(-1).path, '/here');
        assert.equal(school.heard.at(-1).body, secrets.body || '');
    }
    assert.deepEqual(stranger.heard, []);
    // A hosting page may remove the iframes that send requests.
    await browser.ask(`document.querySelectorAll('iframe').forEach(frame => frame.remove())`);
    assert.equal((await ask(browser, near, {secret: 'D1GE57'})).text, 'hello');
    assert.equal((await ask(browser, away, {secret: 'D1GE57'})).status, 0);

    const endless = await ask(browser, `${school.address}/endless`);
    assert.ok(endless.isWrong && school.sent < 50e6, `${school.sent} bytes were taken`);
});
