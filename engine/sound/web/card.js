// Plays the mixer's pieces one after the other. A worklet would be no quicker, and a page without https has none.
Module.soundCard = {
    context: null,
    put: 0,       // number of the next sample, by the context's clock
    lead: 0,      // how many seconds are mixed ahead
    lastAsked: 0,
    lastFrame: 0, // in milliseconds, like the next one
    stillFor: 0,  // how long the clock has stood still although it should run
    isPaused: false,

    // The page calls this first, while the program is still loading: some devices take a second.
    open(rate = 44100) {
        if (!window.AudioContext)
            return false;
        if (!this.context)
            for (const name of ['pointerup', 'touchend', 'keydown']) // sound is allowed once a touch has ended
                addEventListener(name, () => this.isPaused || this.begin(), {capture: true, passive: true});
        if (!this.context || this.context.sampleRate != rate)
            this.make(rate);
        return true;
    },

    make(sampleRate) {
        if (this.context)
            this.context.close();
        this.context = new AudioContext({sampleRate});
        this.output = new GainNode(this.context);
        this.output.connect(this.context.destination);
        Object.assign(this, {put: 0, lastAsked: 0, stillFor: 0});
    },

    // Called inside a touch.
    begin() {
        if (this.isStill())
            this.make(this.context.sampleRate);
        this.run(true);
    },

    // Errors don't matter: they only come once another call or context has taken over.
    run(isOn) { (isOn ? this.context.resume() : this.context.suspend()).catch(() => {}); },

    // After a call some tablets say "running" for good, though the clock stands still.
    isStill() { return this.stillFor > 500; },
    isRunning() { return Boolean(this.context) && this.context.state == 'running' && !this.isStill(); },

    pause(isPaused) {
        this.isPaused = isPaused;
        if (this.context)
            this.run(!isPaused);
    },

    // In every frame: how many samples to mix now. Slow frames get a longer lead, so that sound doesn't break; it
    // shrinks again when they get quicker.
    wanted() {
        const Shortest = 0.06, Longest = 0.5, Margin = 0.01;
        if (!this.context)
            return 0;
        const {currentTime: now, sampleRate: rate} = this.context;
        this.watch(now);
        if (!this.isRunning())
            return 0;
        this.lead = Math.min(Math.max(Shortest, this.lead * 0.99, (now - this.lastAsked) * 1.5 + Margin), Longest);
        this.lastAsked = now;
        this.put = Math.max(this.put, Math.ceil((now + Margin) * rate));
        return Math.floor((now + this.lead) * rate) - this.put;
    },

    // After a long frame the clock may be late, so a long frame counts as a short one.
    watch(now) {
        const Short = 100, frame = performance.now();
        const isStill = this.context.state == 'running' && now == this.lastAsked;
        this.stillFor = isStill ? this.stillFor + Math.min(frame - this.lastFrame, Short) : 0;
        this.lastFrame = frame;
    },

    play(stereo) {
        const length = stereo.length / 2, sampleRate = this.context.sampleRate, begin = this.put;
        this.put += length;
        if (stereo.every(sample => !sample))
            return;
        const buffer = new AudioBuffer({length, sampleRate, numberOfChannels: 2});
        for (const side of [0, 1]) {
            const samples = buffer.getChannelData(side);
            for (let i = 0; i < length; ++i)
                samples[i] = stereo[2 * i + side];
        }
        const source = new AudioBufferSourceNode(this.context, {buffer});
        source.connect(this.output);
        source.start(begin / sampleRate);
    },
};
