// A tablet that shows the page, and a child's finger. Objects are named as for build/drive.
import fs from 'node:fs';
import os from 'node:os';
import {Browser, sleep} from './browser.mjs';

/// How long to wait at most, in milliseconds: longer while other programs take the processor.
function patience(seconds) {
    return seconds * 1000 * (1 + os.loadavg()[0] / os.cpus().length);
}

export class Tablet {
    errors = []; // of the console
    log = [];

    static async open(school, {width = 480, height = 360, options = []} = {}) {
        const tablet = Object.assign(new Tablet(), {school, browser: await Browser.open(options)});
        const {browser, errors, log} = tablet;
        browser.on('Runtime.consoleAPICalled', ({type, args}) =>
            (type == 'error' ? errors : log).push(args.map(value => value.description ?? value.value).join(' ')));
        browser.on('Runtime.exceptionThrown', ({exceptionDetails: it}) => errors.push(it.exception?.description ?? it.text));
        browser.on('Log.entryAdded', ({entry}) => {
            const isError = entry.level == 'error' || /INVALID_/.test(entry.text);
            (isError ? errors : log).push(`${entry.text} ${entry.url ?? ''}`);
        });
        await tablet.#prepareTab(width, height);
        return tablet;
    }

    async #prepareTab(width, height) {
        for (const part of ['Runtime', 'Log', 'Page'])
            await this.browser.send(`${part}.enable`);
        await this.browser.send('Emulation.setTouchEmulationEnabled', {enabled: true, maxTouchPoints: 5});
        await this.setSize(width, height);
    }

    /// A new tab, such as the tablet's own camera opens for a code that it has read.
    async openTab() {
        await this.browser.openTab();
        await this.#prepareTab(this.width, this.height);
    }

    setSize(width, height) {
        Object.assign(this, {width, height});
        return this.browser.send('Emulation.setDeviceMetricsOverride', {width, height, deviceScaleFactor: 1, mobile: true});
    }

    /// Switches the network on or off. Errors while it is off are expected, so they are deleted afterwards.
    async setNetwork(isOn) {
        if (!isOn)
            this.errorsBefore = this.errors.length;
        await this.browser.send('Network.enable'); // otherwise the browser ignores the next line
        await this.browser.send('Network.emulateNetworkConditions',
                                {offline: !isOn, latency: 0, downloadThroughput: -1, uploadThroughput: -1});
        // The browser answers before the change applies to every request.
        await this.untilTrue(`fetch('servers.json', {cache: 'no-store'}).then(() => ${isOn}, () => ${!isOn})`);
        if (isOn)
            this.errors.length = this.errorsBefore;
    }

    async goBack() {
        const {entries, currentIndex} = await this.browser.send('Page.getNavigationHistory');
        await this.browser.send('Page.navigateToHistoryEntry', {entryId: entries[currentIndex - 1].id});
    }

    ask(expression) { return this.browser.ask(expression); }
    goTo(url) { return this.browser.send('Page.navigate', {url}); }
    close() { return this.browser.close(); }

    async visit(page = '') {
        await this.ask('window.app = null');
        await this.goTo(`${this.school.address}app/${page}`);
        await this.untilTrue('window.app?.inside?.frames?.isRunning');
    }

    /// Opens the page around the app, and waits until the app can be told what to play.
    async visitHost() {
        await this.visit('host.html');
        await this.untilTrue('events.includes("ready")');
    }

    /// Waits until the expression or function gives something true, and returns that.
    async untilTrue(question, seconds = 60) {
        for (const start = Date.now(); Date.now() < start + patience(seconds); await sleep(0.05)) {
            try {
                const answer = await (typeof question == 'string' ? this.ask(question) : question());
                if (answer)
                    return answer;
                if (await this.ask('Boolean(window.app?.inside?.hasStopped)'))
                    throw new Error(`the page has stopped: ${this.errors.join('\n')}`);
            } catch (error) { // the page can't be asked while another one follows it
                if (!/Not attached|context was destroyed|navigated/.test(error.message))
                    throw error;
            }
        }
        throw new Error(`this never became true: ${question}\n${this.errors.join('\n')}`);
    }

    // ---- looking ----

    look(name) { return this.ask(`app.inside.look(${JSON.stringify(name)})`); }
    until(name) { return this.untilTrue(`app.inside.look(${JSON.stringify(name)})`); }
    untilGone(name) { return this.untilTrue(`!app.inside.look(${JSON.stringify(name)})`); }

    /// Waits for seconds of the app's own clock.
    async wait(seconds) {
        const end = await this.ask('app.inside.seconds()') + seconds;
        await this.untilTrue(`app.inside.seconds() >= ${end}`);
    }

    async screenshot() { return (await this.browser.send('Page.captureScreenshot')).data; }

    async picture(path) {
        const bytes = Buffer.from(await this.screenshot(), 'base64');
        fs.mkdirSync('out', {recursive: true});
        if (path)
            fs.writeFileSync(path, bytes);
        return bytes;
    }

    /// From now on `loudest` in the page is the highest sample that has left it for the loudspeaker.
    listen() {
        return this.ask(`{
            const card = app.inside.soundCard, ear = new AnalyserNode(card.context, {fftSize: 32768});
            const samples = new Float32Array(ear.fftSize);
            card.output.connect(ear);
            window.loudest = 0;
            setInterval(() => (ear.getFloatTimeDomainData(samples), loudest = Math.max(loudest, ...samples)), 500);
        }`);
    }

    // ---- fingers and keys ----

    touch(type, ...touchPoints) { return this.browser.send('Input.dispatchTouchEvent', {type, touchPoints}); }

    async #pixelOf({x, y}, name = 'the finger') {
        const area = await this.ask('app.inside.canvas.getBoundingClientRect().toJSON()');
        const pixel = {x: area.left + x * area.width, y: area.top + y * area.height};
        if (pixel.x < 0 || pixel.x >= this.width || pixel.y < 0 || pixel.y >= this.height)
            throw new Error(`${name} is outside the window, at ${pixel.x.toFixed()}, ${pixel.y.toFixed()}`);
        return pixel;
    }

    /// Waits until a finger can reach the object, and it has stopped moving.
    async #placeOf(name) {
        const seen = await this.untilTrue(async () => {
            const before = await this.until(name);
            await this.wait(0.05);
            const now = await this.look(name);
            return now?.isInReach && Math.hypot(now.x - before.x, now.y - before.y) < 0.004 && now;
        }).catch(error => { throw new Error(`a finger can't reach "${name}": ${error.message}`); });
        return this.#pixelOf(seen, name);
    }

    async tap(name) {
        await this.touch('touchStart', await this.#placeOf(name));
        await this.touch('touchEnd');
        await this.wait(0.6); // what has appeared doesn't hear another tap at once
    }

    /// Drags from one place to another. Places are fractions of the canvas's width and height, from its upper left
    /// corner.
    async drag(from, to) {
        const [a, b] = [await this.#pixelOf(from), await this.#pixelOf(to)];
        await this.touch('touchStart', a);
        for (let part = 0.2; part < 1.01; part += 0.2) {
            await this.wait(0.03);
            await this.touch('touchMove', {x: a.x + (b.x - a.x) * part, y: a.y + (b.y - a.y) * part});
        }
        await this.wait(0.2);
        await this.touch('touchEnd');
    }

    /// Types like a keyboard on the screen, which presses no keys.
    async type(text) {
        for (const letter of text)
            await this.browser.send('Input.insertText', {text: letter});
        await this.untilTrue('!app.inside.devices.typed.length');
    }

    async erase() {
        for (const type of ['keyDown', 'keyUp'])
            await this.browser.send('Input.dispatchKeyEvent', {type, key: 'Backspace', windowsVirtualKeyCode: 8});
    }

    /// Waits for the button that loads the page again after it has failed, and taps it.
    async tapAgain() {
        const button = 'document.querySelector(".app-again:not([hidden])")', isRunning = 'window.app?.inside?.frames?.isRunning';
        while (!await this.ask(`Boolean(${button})`))
            await sleep(0.1);
        if (await this.ask(isRunning))
            throw new Error('the button to reload the page shows, although the app is running');
        const {x, y} = await this.ask(`${button}.getBoundingClientRect().toJSON()`);
        await this.touch('touchStart', {x: x + 60, y: y + 60});
        await this.touch('touchEnd');
        // While the page is being replaced, it can't be asked.
        while (!await this.ask(isRunning).catch(() => false))
            await sleep(0.1);
    }

    // ---- the hosting page ----

    /// Runs this call in the page, and returns the first of these events that follows.
    async call(call, ...events) {
        await this.ask(`events.length = 0; ${call}`);
        return this.untilTrue(`events.find(event => ${JSON.stringify(events)}.includes(event))`);
    }

    async play(contentId) {
        const event = await this.call(`app.play('${contentId}', true)`, 'started', 'failed', 'refused');
        if (event != 'started')
            throw new Error(`${contentId}: ${event}\n${this.errors.join('\n')}`);
        for (const picture of ['LoadingUI', 'ActivityDownloadProgress'])
            await this.untilGone(picture);
    }

    /// Leaves a game's title screen, if it has the usual one.
    async beginGame() {
        await this.wait(0.6);
        const hasTitle = (await this.look('Start'))?.isInReach;
        if (hasTitle)
            await this.tap('Start');
        return hasTitle;
    }

    closeContent() { return this.call('app.close()', 'closed'); }
}
