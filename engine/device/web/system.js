// What the app asks of the device, as far as a browser lets a page do it.
Module.system = {
    freeSpace: 1024, // megabytes, until the browser has told

    facts() {
        return {
            model: navigator.platform,
            system: navigator.userAgent,
            language: (navigator.language || 'ar').slice(0, 2),
            memory: (navigator.deviceMemory || 2) * 1024,
            freeSpace: this.freeSpace,
        };
    },

    openAddress(address) {
        try {
            window.open(address, '_blank', 'noopener');
            return true;
        } catch (nonsense) {
            return false;
        }
    },

    download(content, name) {
        const link = Object.assign(document.createElement('a'), {href: URL.createObjectURL(content), download: name});
        link.click();
        setTimeout(() => URL.revokeObjectURL(link.href), 60000);
    },

    downloadFile(path) { this.download(new Blob([FS.readFile(path)]), PATH.basename(path)); },

    keepAwake(isAwake) {
        if (this.awake)
            this.awake.then(lock => lock && lock.release());
        this.awake = isAwake && navigator.wakeLock && navigator.wakeLock.request().catch(() => null);
    },

    // The dialog's returnValue is the number of the chosen text, or nothing.
    askChoice(texts) {
        const dialog = document.createElement('dialog');
        dialog.style.cssText = 'border:0; border-radius:24px; padding:16px';
        texts.forEach((text, number) => {
            const button = Object.assign(document.createElement('button'), {textContent: text, dir: 'auto'});
            button.style.cssText = 'display:block; width:240px; margin:8px; padding:16px; font-size:24px; border-radius:16px';
            button.onclick = () => dialog.close(number);
            dialog.append(button);
        });
        dialog.onclick = event => event.target == dialog && dialog.close();
        dialog.onclose = () => dialog.remove();
        Module.canvas.after(dialog);
        dialog.showModal();
        return dialog;
    },
};
if (navigator.storage && navigator.storage.estimate)
    navigator.storage.estimate().then(({quota, usage}) => Module.system.freeSpace = Math.floor((quota - usage) / 2 ** 20), () => {});

// The browser asks the parents when the camera or microphone is first opened, and remembers their answer.
Module.permissions = {
    Answer: {Granted: 0, Refused: 1, RefusedForGood: 2},
    granted: new Set(),

    isGranted(name) { return this.granted.has(name); },

    async stateOf(name) {
        try {
            return (await navigator.permissions.query({name})).state;
        } catch (unknown) {
            return 'prompt';
        }
    },

    async find(name) {
        const begun = performance.now();
        try {
            const stream = await navigator.mediaDevices.getUserMedia({[name == 'camera' ? 'video' : 'audio']: true});
            await Module.mediaDevices.count();
            stream.getTracks().forEach(track => track.stop());
        } catch (refusal) {
            const QuickestHand = 400; // milliseconds; if a refusal comes sooner, the browser hasn't asked anybody
            const wasAsked = performance.now() - begun > QuickestHand;
            if (refusal.name == 'NotAllowedError')
                return wasAsked && await this.stateOf(name) != 'denied' ? this.Answer.Refused : this.Answer.RefusedForGood;
        }
        this.granted.add(name); // a missing device is noticed when it is used
        return this.Answer.Granted;
    },

    ask(name) {
        const question = {answer: this.isGranted(name) ? this.Answer.Granted : null};
        if (question.answer === null)
            this.find(name).then(answer => question.answer = answer);
        return question;
    },
};
for (const name of ['camera', 'microphone'])
    Module.permissions.stateOf(name).then(state => state == 'granted' && Module.permissions.granted.add(name));
