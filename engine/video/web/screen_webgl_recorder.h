#pragma once
#include "engine/core.h"
#include "engine/scene/web/browser.h"

namespace engine {

/// Films what the app shows in the web page, and records the microphone. The film is WebM, or MP4 if the browser can't
/// record WebM. There is only one recorder at a time, `ins`. The browser takes a moment for each operation, and carries
/// the operations out in the order of the calls.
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
    bool isStartRecorder = false;   // true: filming starts as soon as the browser's recorder exists
    bool isSaveRecordedClip = true; // true: after StopRecord(), the clip is downloaded, and also put into clipByts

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
