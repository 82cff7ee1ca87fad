#pragma once
#include "engine/core.h"
#include "engine/scene/web/browser.h"

namespace engine {

/// Films the web page's screen, with the microphone, as WebM. There is one at a time. The browser takes a moment for
/// each operation, and carries them out in the order of the calls.
class ScreenWebGLRecorder final : public Component {
public:
    static inline Ref<ScreenWebGLRecorder> ins;
    static inline std::string clipByts; // the last clip

    static void LoadRecorder(bool startsAtOnce, Object* place = nullptr);
    static void End();
    static void ClearRecorderClip() { clipByts = {}; }

    void StartRecord();
    void StopRecord();
    void PauseRecord();
    void ResumeRecord();
    void GetRecordedByte(); // into clipByts, which stays empty if nothing could be filmed
    bool IsGettingBytes() const { return _isGettingBytes; }
    void Download();
    void DiscardMedia();
    void DestroyMedia();
    void DestroyObject();

    bool isMediaRecorder = false;   // the browser's recorder exists
    bool isStartRecorder = false;   // starts to film as soon as it exists
    bool isSaveRecordedClip = true; // stopping downloads the clip, and gets its bytes

private:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;
    void Hear(const std::string& what, const Js& news);
    void TakeBytes(const Js& bytes);

    Js _recorder = Js::null();
    bool _isGettingBytes = false;

    DESCRIBE(ScreenWebGLRecorder, Component, isSaveRecordedClip, StartRecord, StopRecord, PauseRecord, ResumeRecord,
             GetRecordedByte, Download, DiscardMedia, DestroyMedia, DestroyObject)
};

}
