// One request. A server that doesn't allow this page to ask (CORS) looks like no network: the browser tells no more.
Module.Request = class {
    constructor(method, address) {
        Object.assign(this, {method, address, sent: 0, received: 0, isOver: false, isWrong: false, error: ''});
        this.headers = [];
        this.body = null;
        this.line = new XMLHttpRequest();
    }

    addHeader(name, value) {
        const isTheBrowsers = /^(user-agent|content-length|host|connection|accept-encoding|transfer-encoding|date)$/i.test(name);
        if (!isTheBrowsers && !/[\r\n]/.test(name + value))
            this.headers.push([name, unescape(encodeURIComponent(value))]); // a byte a letter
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
        const line = this.line;
        const listen = () => {
            clearTimeout(this.timer);
            this.timer = setTimeout(() => line.abort(), longestSilence * 1000);
        };
        const follow = part => event => {
            this[part] = event.lengthComputable ? Math.min(event.loaded / event.total, 1) : 0;
            listen();
        };
        try {
            if (!/^https?:\/\//i.test(this.address))
                throw new Error('this is no web address');
            line.open(this.method, this.address);
            Object.assign(line, {responseType: 'arraybuffer', timeout: timeOut * 1000});
            for (const [name, value] of this.headers)
                line.setRequestHeader(name, value);
            line.onprogress = follow('received');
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
        this.isOver = true;
        this.status = line.status;
        this.error = line.status ? '' : 'no answer';
        this.address = line.responseURL || this.address;
        this.body = new Uint8Array(line.response || 0);
        this.headers = Array.from(line.getAllResponseHeaders().matchAll(/^(.+?): (.*)$/gm), found => found.slice(1));
    }

    cancel() { this.line.abort(); }
};
