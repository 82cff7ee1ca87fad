// Browsers follow every redirect. Requests that tell who a child is must not end up at another server, so they are sent
// from iframes, each of which may only connect to one server.
Module.framesOfServers = {
    frames: new Map(),

    of(server) {
        let frame = this.frames.get(server);
        if (!frame || !frame.isConnected) { // the hosting page may have removed it
            frame = document.createElement('iframe');
            frame.hidden = true;
            document.body.append(frame);
            frame.contentDocument.open();
            frame.contentDocument.write(`<meta http-equiv="Content-Security-Policy" content="connect-src ${server}">`);
            frame.contentDocument.close();
            this.frames.set(server, frame);
        }
        return frame.contentWindow;
    },
};

// One request. A server that doesn't allow this page to ask (CORS) looks like no network: the browser tells no more.
Module.Request = class {
    static lastNews = 0; // of any request, in milliseconds

    // True until 1.5 s after the last news of any request, as each answer may lead to the next request.
    static isBusy() { return performance.now() - this.lastNews < 1500; }

    constructor(method, address, mostBytes) {
        Object.assign(this, {method, address, mostBytes});
        Object.assign(this, {sent: 0, received: 0, isOver: false, isWrong: false, error: ''});
        this.headers = [];
        this.body = null;
        this.line = null;
    }

    addHeader(name, value) {
        const isTheBrowsers = /^(user-agent|content-length|host|connection|accept-encoding|transfer-encoding|date)$/i.test(name);
        if (!isTheBrowsers && !/[\r\n]/.test(name + value))
            this.headers.push([name, unescape(encodeURIComponent(value))]); // one letter for each byte
    }

    addField(name, bytes, fileName, type) {
        this.body = this.body || new FormData();
        if (fileName)
            this.body.append(name, new Blob([bytes], {type}), fileName);
        else
            this.body.append(name, new TextDecoder().decode(bytes));
    }

    setBody(bytes) { this.body = bytes.slice(); }
    setBodyFile(path) { this.body = FS.readFile(path); }

    send(longestSilence, timeOut) {
        const listen = () => {
            Module.Request.lastNews = performance.now();
            clearTimeout(this.timer);
            this.timer = setTimeout(() => this.cancel(), longestSilence * 1000);
        };
        const follow = part => event => {
            this[part] = event.lengthComputable ? Math.min(event.loaded / event.total, 1) : 0;
            listen();
        };
        try {
            if (!/^https?:\/\//i.test(this.address))
                throw new Error('this is no web address');
            const isPrivate = this.body || this.headers.length;
            const from = isPrivate ? Module.framesOfServers.of(new URL(this.address).origin) : window;
            const line = this.line = new from.XMLHttpRequest();
            line.open(this.method, this.address);
            Object.assign(line, {responseType: 'arraybuffer', timeout: timeOut * 1000});
            for (const [name, value] of this.headers)
                line.setRequestHeader(name, value);
            line.onprogress = event => {
                follow('received')(event);
                this.isWrong = event.loaded > this.mostBytes;
                if (this.isWrong)
                    this.cancel();
            };
            if (this.body)
                line.upload.onprogress = follow('sent');
            line.onloadend = () => this.end();
            line.send(this.body);
            listen();
        } catch (error) {
            Object.assign(this, {isOver: true, isWrong: true, error: error.message});
        }
    }

    end() {
        const line = this.line;
        clearTimeout(this.timer);
        Module.Request.lastNews = performance.now();
        this.isOver = true;
        this.status = line.status;
        this.error = this.isWrong ? 'the answer is too long' : line.status ? '' : 'no answer';
        this.address = line.responseURL || this.address;
        this.body = new Uint8Array(line.response || 0);
        this.headers = Array.from(line.getAllResponseHeaders().matchAll(/^(.+?): (.*)$/gm), found => found.slice(1));
    }

    cancel() {
        if (this.line)
            this.line.abort();
    }
};
