// Films the canvas, with the microphone. Each operation runs when the one before has ended, and then reports its name.
Module.ScreenRecorder = class {
    constructor(mimeType, audioBitsPerSecond, videoBitsPerSecond) {
        Object.assign(this, {pieces: [], news: [], last: Promise.resolve(), status: 'Success'});
        this.do('created', async () => {
            const microphone = await navigator.mediaDevices.getUserMedia({audio: true});
            this.stream = new MediaStream([...Module.canvas.captureStream().getTracks(), ...microphone.getTracks()]);
            // Some browsers want the sound's format, too, and some have no VP9.
            const type = [mimeType + ',opus', mimeType, 'video/webm', ''].find(each => MediaRecorder.isTypeSupported(each));
            this.recorder = new MediaRecorder(this.stream, {mimeType: type, audioBitsPerSecond, videoBitsPerSecond});
            this.recorder.ondataavailable = event => this.pieces.push(event.data);
        });
    }

    // Apple's browsers know WebM only since 2025.
    static get ending() { return MediaRecorder.isTypeSupported('video/webm') ? '.webm' : '.mp4'; }

    do(name, work) {
        this.last = this.last.then(work).catch(error => void (this.status = error.name))
            .then(bytes => this.news.push({name, status: this.status, bytes: bytes || new Uint8Array()}));
    }

    takeNews() { return this.news.splice(0); }

    start() { this.do('started', () => { this.pieces = []; this.recorder.start(); }); }
    pause() { this.do('paused', () => this.recorder.pause()); }
    resume() { this.do('resumed', () => this.recorder.resume()); }
    discard() { this.do('discarded', () => { this.pieces = []; }); }
    save() { this.do('saved', () => Module.system.download(new Blob(this.pieces), `recording${Module.ScreenRecorder.ending}`)); }
    getBytes() { this.do('bytes', async () => new Uint8Array(await new Blob(this.pieces).arrayBuffer())); }
    destroy() { this.do('destroyed', () => this.stream.getTracks().forEach(track => track.stop())); }

    stop() {
        this.do('stopped', () => this.recorder.state == 'inactive' ? null : new Promise(resolve => {
            this.recorder.onstop = () => resolve();
            this.recorder.stop();
        }));
    }
};
