#include "screen_webgl_recorder.h"

namespace engine {

COMPONENT(ScreenWebGLRecorder);

void ScreenWebGLRecorder::LoadRecorder(bool startsAtOnce, Object* place)
{
    Log("Load ScreenWebGLRecorder ******");
    if (ins)
        Log("The Screen Recorder is alreadu loaded ***");
    else {
        ins = &(place ? *place : Make("ScreenWebGLRecorder Object", nullptr)).Add<ScreenWebGLRecorder>();
        Log("Create ScreenWebGLRecorder Object ******");
    }
    ins->isStartRecorder = startsAtOnce;
}

void ScreenWebGLRecorder::OnCreate()
{
    constexpr int SoundBits = 32'000, PictureBits = 250'000; // bits per second
    ins = this;
    _recorder = Script("ScreenRecorder").new_(std::string("video/webm;codecs=vp9"), SoundBits, PictureBits);
}

static void Ask(const Js& recorder, const char* operation, std::string_view told)
{
    Log("{}() ******", told);
    recorder.call<void>(operation);
}
void ScreenWebGLRecorder::StartRecord() { Ask(_recorder, "start", "StartRecording"); }
void ScreenWebGLRecorder::PauseRecord() { Ask(_recorder, "pause", "PauseRecording"); }
void ScreenWebGLRecorder::ResumeRecord() { Ask(_recorder, "resume", "ResumeRecording"); }
void ScreenWebGLRecorder::Download() { Ask(_recorder, "save", "Download"); }
void ScreenWebGLRecorder::DiscardMedia() { Ask(_recorder, "discard", "Discard"); }
void ScreenWebGLRecorder::DestroyMedia() { Ask(_recorder, "destroy", "Destroy"); }

void ScreenWebGLRecorder::StopRecord()
{
    Ask(_recorder, "stop", "StopRecording");
    ClearRecorderClip();
}

void ScreenWebGLRecorder::GetRecordedByte()
{
    _isGettingBytes = true;
    _recorder.call<void>("getBytes");
}

// ---- what the browser tells ----

void ScreenWebGLRecorder::OnFrame()
{
    for (const Js& news : ItemsOf(_recorder.call<Js>("takeNews")))
        Hear(news["name"].as<std::string>(), news);
}

void ScreenWebGLRecorder::Hear(const std::string& what, const Js& news)
{
    constexpr std::pair<std::string_view, std::string_view> Lines[] = {
        {"started", "startClbk"}, {"paused", "PauseClbk"}, {"resumed", "ResumeClbk"}, {"stopped", "stopcallback"}};
    for (const auto& [name, line] : Lines)
        if (name == what)
            Log("{}() ******", line);

    if (what == "created") {
        const auto status = news["status"].as<std::string>();
        Log("createMediaRecorderCallback() :{} ******", status);
        isMediaRecorder = status == "Success";
        if (isMediaRecorder && isStartRecorder)
            StartRecord();
    } else if (what == "stopped" && isSaveRecordedClip) {
        _recorder.call<void>("save");
        GetRecordedByte();
    } else if (what == "bytes")
        TakeBytes(news["bytes"]);
}

void ScreenWebGLRecorder::TakeBytes(const Js& bytes)
{
    Log("recorderBytes Length = {}", bytes["length"].as<size_t>());
    clipByts = CopyOf<std::string>(bytes);
    _isGettingBytes = false;
    _recorder.call<void>("discard");
    Log("ScreenWebGLRecorder.clip Bytes Length = {}", clipByts.size());
}

// ---- the end ----

void ScreenWebGLRecorder::DestroyObject()
{
    Log("DestroyObject() ******");
    DiscardMedia();
    DestroyMedia();
    ins = nullptr;
    Remove();
}

void ScreenWebGLRecorder::End()
{
    ClearRecorderClip();
    if (ins)
        ins->Remove();
    ins = nullptr;
}

void ScreenWebGLRecorder::OnDestroy()
{
    _recorder.call<void>("destroy"); // the microphone must not stay open
    Log("ScreenRecorderWebGL Object is Destroyed ******");
}

}
