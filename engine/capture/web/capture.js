// Camera and microphone. Browsers give them only to pages from https or from the same machine.
Module.mediaDevices = {
    cameras: 0,
    microphones: 0,

    async count() {
        const devices = navigator.mediaDevices ? await navigator.mediaDevices.enumerateDevices().catch(() => []) : [];
        this.cameras = devices.filter(device => device.kind == 'videoinput').length;
        this.microphones = devices.filter(device => device.kind == 'audioinput').length;
    },

    // Hands the stream to `use` when it has come. Returns a function that ends it, even before that.
    open(wish, use) {
        let isWanted = true;
        const coming = navigator.mediaDevices.getUserMedia(wish);
        coming.then(stream => isWanted && use(stream)).then(() => this.count(), error => console.warn(`${error}`));
        return () => {
            isWanted = false;
            coming.then(stream => stream.getTracks().forEach(track => track.stop()), () => {});
        };
    },
};
Module.mediaDevices.count();

Module.Camera = class {
    constructor(facingMode, width, height, frameRate) {
        const video = Object.assign(document.createElement('video'), {muted: true, playsInline: true});
        this.pictures = new Module.FilmPictures(video);
        this.close = Module.mediaDevices.open({video: {facingMode, width, height, frameRate}}, stream => {
            video.srcObject = stream;
            return video.play();
        });
    }
};

Module.SoundInlet = class {
    constructor(sampleRate) {
        this.heard = [];
        this.context = new AudioContext({sampleRate});
        this.endStream = Module.mediaDevices.open({audio: true}, stream => {
            this.ear = this.context.createScriptProcessor(4096, 1, 1);
            this.ear.onaudioprocess = event => this.heard.push(...event.inputBuffer.getChannelData(0));
            this.source = this.context.createMediaStreamSource(stream);
            this.source.connect(this.ear).connect(this.context.destination); // silent, but needed for `ear` to run
            return this.context.resume(); // some browsers let it begin only now
        });
    }

    take() { return Int16Array.from(this.heard.splice(0), sample => Math.max(-1, Math.min(sample, 1)) * 32767); }

    close() {
        this.endStream();
        this.context.close();
    }
};
