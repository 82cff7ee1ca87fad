// The school as the page's server. Other addresses of this machine stand in for the classroom's network.
import assert from 'node:assert/strict';
import {once} from 'node:events';
import http from 'node:http';
import {test} from 'node:test';
import {openSchool} from './browser.mjs';

test('a tablet in the classroom gets the page and parts of films, but neither codes nor the right to change things', async t => {
    const school = await openSchool('127.0.0.2');
    t.after(school.close);
    const ask = async (path, options = {}) => {
        const [answer] = await once(http.request(school.address + path, {localAddress: '127.0.0.3', ...options}).end(), 'response');
        return Object.assign(answer, {body: Buffer.concat(await answer.toArray())});
    };

    const servers = String((await ask('app/servers.json')).body);
    assert.deepEqual(JSON.parse(servers)._tokens, {}, 'a tablet must not get the keys of the tools');
    assert.ok(servers.includes(school.address) && !servers.includes('127.0.0.1'));
    assert.equal((await ask('app/?link=x')).headers['cache-control'], 'no-store', 'it holds a child\'s code');
    const program = String((await ask('app/start.js')).body).match(/\w+\.wasm/)[0];
    const {headers} = await ask(`app/files/${program}`, {headers: {'Accept-Encoding': 'gzip'}});
    assert.deepEqual([headers['content-type'], headers['content-encoding']], ['application/wasm', 'gzip']);
    assert.match(headers['cache-control'], /immutable/);
    const list = await ask('v1.4/contentmetadata', {headers: {'Accept-Encoding': 'gzip, br'}});
    assert.equal(list.headers['content-encoding'], 'gzip', 'brotli would take half a second at each start');
    assert.match(String((await ask('app/notices.html')).body), /Microsoft Corporation[^]*zbar[^]*GNU GENERAL PUBLIC LICENSE/);
    const part = await ask('bucket/videos/sun.mp4', {headers: {Range: 'bytes=100-199'}});
    assert.deepEqual([part.statusCode, part.body.length], [206, 100]);

    for (const [method, path, status] of [
        ['GET', '', 302], ['GET', new URL(school.codes).search, 302], ['POST', 'faults?kind=Slow', 403],
        ['PUT', 'api/templates/Books', 403], ['GET', 'app/files/..%2f..%2fapp.js', 404], ['GET', 'app/files/00', 404],
    ])
        assert.equal((await ask(path, {method})).statusCode, status, path);
    assert.match(String((await ask(new URL(school.codes).search, {localAddress: '127.0.0.2'})).body), /MARYAM000001/);
});
