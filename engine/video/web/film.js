// The pictures of a video element.
Module.FilmPictures = class {
    constructor(video) {
        this.video = video;
        this.takenAt = -1;
    }

    get width() { return this.video.videoWidth; }
    get height() { return this.video.videoHeight; }

    // Returns true once for each picture, or again if the last one is still wanted.
    hasNew(isWanted) {
        const ShortestPicture = 1 / 32; // seconds
        const {readyState, seeking, currentTime: now} = this.video;
        if (readyState < 2 || seeking || !this.width || (!isWanted && Math.abs(now - this.takenAt) < ShortestPicture))
            return false;
        this.takenAt = now;
        return true;
    }

    // Copies the picture into a layer on the graphics card, the lowest row first. Browsers only do that quickly by way
    // of a flat texture; on any other way, or through memory, the page stands still for each picture.
    fill(name) {
        const gl = GLctx, flat = gl.createTexture(), frame = gl.createFramebuffer();
        gl.bindTexture(gl.TEXTURE_2D, flat);
        gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true);
        gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA8, gl.RGBA, gl.UNSIGNED_BYTE, this.video);
        gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, false);
        const readBefore = gl.getParameter(gl.READ_FRAMEBUFFER_BINDING);
        gl.bindFramebuffer(gl.READ_FRAMEBUFFER, frame);
        gl.framebufferTexture2D(gl.READ_FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, flat, 0);
        gl.bindTexture(gl.TEXTURE_2D_ARRAY, GL.textures[name]);
        gl.copyTexSubImage3D(gl.TEXTURE_2D_ARRAY, 0, 0, 0, 0, 0, 0, this.width, this.height);
        gl.bindFramebuffer(gl.READ_FRAMEBUFFER, readBefore);
        gl.deleteFramebuffer(frame);
        gl.deleteTexture(flat);
    }

    // For code that looks at the pixels; slow.
    read() {
        const {width, height} = this;
        this.paper = this.paper || document.createElement('canvas').getContext('2d', {willReadFrequently: true});
        if (this.paper.canvas.width != width || this.paper.canvas.height != height)
            Object.assign(this.paper.canvas, {width, height});
        this.paper.setTransform(1, 0, 0, -1, 0, height);
        this.paper.drawImage(this.video, 0, 0);
        return this.paper.getImageData(0, 0, width, height).data;
    }
};

// Safari lets a film be heard only if a touch has loaded its element, however long ago. So each touch loads the waiting
// elements, and a film leaves its own to the next one. There are two, as one film may begin before the last one closes.
Module.waitingVideos = ['one', 'another'].map(() => document.createElement('video'));
for (const name of ['pointerup', 'touchend', 'keydown'])
    addEventListener(name, () => Module.waitingVideos.forEach(video => video.load()), {capture: true, passive: true});

// A film from an address or a file. Its events have the names of VideoEvent.
Module.Film = class {
    constructor(address, isFile) {
        const video = this.video = Module.waitingVideos.pop() || document.createElement('video');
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

    // Called in every frame with what its sound group says.
    follow(volume, isHeld) {
        Object.assign(this, {volume: Math.min(volume, 1), isHeld});
        this.obey();
    }

    // Before the first touch, browsers play only silent films. Some tablets fetch no picture of a film that stands
    // still, so it runs unheard until the first one has come.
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
        Module.waitingVideos.push(this.video);
    }
};
