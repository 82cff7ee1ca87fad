// Chromium without a screen, steered through its debugging pipe, and a school of the tests' own.
import {spawn} from 'node:child_process';
import {once} from 'node:events';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

export const sleep = seconds => new Promise(resolve => setTimeout(resolve, seconds * 1000));
const newFolder = () => fs.mkdtempSync(path.join(os.tmpdir(), 'page-'));

async function end(program, folder) {
    if (program.exitCode === null && program.kill())
        await once(program, 'exit');
    await fs.promises.rm(folder, {recursive: true, force: true, maxRetries: 10}); // the browser's helpers end later
}

export async function openSchool(host = '127.0.0.1') {
    const kept = newFolder(), env = {...process.env, DATA_FOLDER: `${kept}/app`};
    const program = spawn('build/open_school', ['0', host, kept], {stdio: ['ignore', 'pipe', 'inherit'], env});
    const [lines] = await once(program.stdout, 'data');
    const [address, codes] = String(lines).match(/https?:\S+/g);
    return {address, codes, kept, close: () => end(program, kept)};
}

export class Browser {
    #folder = newFolder();
    #program;
    #sessions = new Map(); // of the tabs
    #asked = new Map();
    #listeners = [];
    #lastId = 0;

    constructor(options) {
        this.#program = spawn('chromium', [
            '--headless', '--no-sandbox', '--no-first-run', '--disable-background-networking', '--disable-component-update',
            '--disable-sync', '--disable-dev-shm-usage', '--no-proxy-server', '--remote-debugging-pipe',
            '--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader',
            '--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream',
            `--user-data-dir=${this.#folder}`, ...options, 'about:blank',
        ], {stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe']});
        let rest = '';
        this.#program.stdio[4].setEncoding('utf8').on('data', text => {
            const messages = (rest + text).split('\0');
            rest = messages.pop();
            messages.forEach(message => this.#hear(JSON.parse(message)));
        });
    }

    static async open(options = []) {
        const browser = new Browser(options);
        await browser.openTab();
        return browser;
    }

    /// Opens a new tab. All later calls are for this tab, until another one is shown.
    async openTab() {
        const {targetId} = await this.send('Target.createTarget', {url: 'about:blank'});
        this.#sessions.set(targetId, (await this.send('Target.attachToTarget', {targetId, flatten: true})).sessionId);
        this.tab = targetId;
    }

    showTab(targetId) {
        this.tab = targetId;
        return this.send('Target.activateTarget', {targetId});
    }

    #hear({id, method, params, result, error}) {
        if (!id)
            return this.#listeners.forEach(([name, listener]) => name == method && listener(params));
        const {resolve, reject} = this.#asked.get(id);
        this.#asked.delete(id);
        error ? reject(new Error(error.message)) : resolve(result);
    }

    on(name, listener) { this.#listeners.push([name, listener]); }

    send(method, params = {}) {
        const id = ++this.#lastId, sessionId = /^(Target|Browser)\./.test(method) ? undefined : this.#sessions.get(this.tab);
        this.#program.stdio[3].write(JSON.stringify({id, method, params, sessionId}) + '\0');
        return new Promise((resolve, reject) => this.#asked.set(id, {resolve, reject}));
    }

    /// Runs the expression in the page.
    async ask(expression) {
        const {result, exceptionDetails} =
            await this.send('Runtime.evaluate', {expression, awaitPromise: true, returnByValue: true});
        if (exceptionDetails)
            throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
        return result.value;
    }

    async close() {
        await Promise.race([this.send('Browser.close'), sleep(5)]);
        await end(this.#program, this.#folder);
    }
}
