// The pictures of a video element as the engine keeps pixels: the lowest row first.
Module.FilmPictures = class {
    constructor(video) {
        this.video = video;
        this.takenAt = -1;
        this.paper = document.createElement('canvas').getContext('2d', {willReadFrequently: true});
    }

    take() {
        const ShortestPicture = 1 / 32; // seconds
        const {videoWidth: width, videoHeight: height, currentTime: now} = this.video, paper = this.paper;
        if (this.video.readyState < 2 || this.video.seeking || !width || Math.abs(now - this.takenAt) < ShortestPicture)
            return null;
        this.takenAt = now;
        if (paper.canvas.width != width || paper.canvas.height != height)
            Object.assign(paper.canvas, {width, height});
        paper.setTransform(1, 0, 0, -1, 0, height);
        paper.drawImage(this.video, 0, 0);
        return paper.getImageData(0, 0, width, height);
    }
};

// A film from an address or a file. Its events have the names of VideoEvent.
Module.Film = class {
    constructor(address, isFile) {
        const video = this.video = document.createElement('video');
        Object.assign(video, {playsInline: true, crossOrigin: 'anonymous', preload: 'auto'});
        Object.assign(this, {events: [], isPlaying: false, volume: 1, pictures: new Module.FilmPictures(video)});
        this.listening = new AbortController();
        const on = (target, name, listener) => target.addEventListener(name, listener, {signal: this.listening.signal});
        on(video, 'loadedmetadata', () => this.tellOnce('Ready'));
        on(video, 'loadeddata', () => {
            this.tellOnce('FirstPicture');
            this.obey();
        });
        on(video, 'seeked', () => this.events.push('SeekDone'));
        on(video, 'waiting', () => video.seeking || this.setStalled(true));
        on(video, 'canplay', () => this.setStalled(false));
        on(video, 'ended', () => this.end('Finished'));
        on(video, 'error', () => this.end('Failed'));
        on(document, 'visibilitychange', () => this.obey());
        on(window, 'pointerup', () => this.mayBeHeard());
        if (isFile)
            this.copy = URL.createObjectURL(new Blob(FS.analyzePath(address).exists ? [FS.readFile(address)] : []));
        video.src = this.copy || address;
        video.load();
    }

    get position() { return this.video.currentTime; }
    get length() { return Number.isFinite(this.video.duration) ? this.video.duration : 0; }
    get error() { return this.video.error ? this.video.error.code : 0; }
    get buffered() {
        const parts = this.video.buffered;
        return parts.length && this.length ? parts.end(parts.length - 1) / this.length : 0;
    }

    takeEvents() { return this.events.splice(0); }

    tellOnce(event) {
        if (!this[`has${event}`])
            this.events.push(event);
        this[`has${event}`] = true;
    }

    setStalled(isStalled) {
        if (isStalled != Boolean(this.isStalled))
            this.events.push(isStalled ? 'Stalled' : 'GoingOn');
        this.isStalled = isStalled;
    }

    end(event) {
        this.isPlaying = this.isPlaying && event == 'Failed'; // it goes on when it is tried again
        this.events.push(event);
    }

    play() {
        if (this.video.ended)
            this.seek(0);
        this.isPlaying = true;
        this.obey();
    }

    pause() {
        this.isPlaying = false;
        this.obey();
    }

    seek(seconds) {
        if (this.video.error)
            this.video.load();
        this.video.currentTime = Math.max(seconds, 0);
        this.pictures.takenAt = -1;
        this.events.push('SeekBegun');
    }

    // In every frame: what its group of sounds says.
    follow(volume, isHeld) {
        Object.assign(this, {volume: Math.min(volume, 1), isHeld});
        this.obey();
    }

    // Before the first touch browsers play only silent films. Some tablets fetch no picture of a film that stands still: so
    // it runs, unheard, until the first one has come.
    obey() {
        const video = this.video, shallRun = !document.hidden && (this.isPlaying ? !this.isHeld : !this.hasFirstPicture);
        Object.assign(video, {volume: this.volume, muted: !this.volume || !this.isPlaying || Boolean(this.mustBeSilent)});
        if (!shallRun)
            video.paused || video.pause();
        else if (video.paused && !video.ended && !video.error)
            video.play().catch(refusal => this.mustBeSilent = this.mustBeSilent || refusal.name == 'NotAllowedError');
    }

    mayBeHeard() {
        this.mustBeSilent = false;
        this.obey();
    }

    close() {
        this.listening.abort();
        this.video.removeAttribute('src');
        this.video.load();
        URL.revokeObjectURL(this.copy);
    }
};
