// Plays the mixer's pieces one after the other. A worklet would be no quicker, and a page without https has none.
Module.soundCard = {
    context: null,
    put: 0,      // the place of the next sample on the context's clock
    lead: 0,     // seconds that are mixed ahead
    lastAsked: 0,
    isPaused: false,

    // The page asks first, while the program is still on its way: some devices take a second.
    open(rate = 44100) {
        if (this.context && this.context.sampleRate == rate)
            return true;
        if (!window.AudioContext)
            return false;
        const context = this.context = new AudioContext({sampleRate: rate});
        this.output = new GainNode(context);
        this.output.connect(context.destination);
        for (const name of ['pointerup', 'touchend', 'keydown']) // sound is allowed once a touch has ended
            addEventListener(name, () => this.isPaused || context.resume(), {capture: true, passive: true});
        return true;
    },

    isRunning() { return Boolean(this.context) && this.context.state == 'running'; },

    pause(isPaused) {
        this.isPaused = isPaused;
        if (this.context)
            isPaused ? this.context.suspend() : this.context.resume();
    },

    // Slow frames get a longer lead, so that sound doesn't break; it shrinks again when they get quicker.
    wanted() {
        const Shortest = 0.06, Longest = 0.5, Margin = 0.01;
        if (!this.isRunning())
            return 0;
        const {currentTime: now, sampleRate: rate} = this.context;
        this.lead = Math.min(Math.max(Shortest, this.lead * 0.99, (now - this.lastAsked) * 1.5 + Margin), Longest);
        this.lastAsked = now;
        this.put = Math.max(this.put, Math.ceil((now + Margin) * rate));
        return Math.floor((now + this.lead) * rate) - this.put;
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
