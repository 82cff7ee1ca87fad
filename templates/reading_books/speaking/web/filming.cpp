#include "templates/reading_books/speaking/filming.h"
#include "engine/storage/files.h"
#include "engine/video/web/screen_webgl_recorder.h"

namespace speaking {

namespace {

class ScreenFilming final : public Filming {
public:
    explicit ScreenFilming(std::string path) : _path(std::move(path))
    {
        ScreenWebGLRecorder::LoadRecorder(true);
        _recorder = ScreenWebGLRecorder::ins;
        // The film is only for the school: don't save it in the tablet's downloads.
        _recorder->isSaveRecordedClip = false;
    }
    ~ScreenFilming() override
    {
        ScreenWebGLRecorder::ClearRecorderClip();
        if (!_recorder)
            return;
        Object& place = _recorder->Owner();
        _recorder->DestroyObject();
        place.Destroy();
    }

    Answer<bool> Finish() override
    {
        _recorder->StopRecord();
        _recorder->GetRecordedByte();
        co_await Until([this] { return !_recorder || !_recorder->IsGettingBytes(); });
        co_return !ScreenWebGLRecorder::clipByts.empty() && Files::Write(_path, ScreenWebGLRecorder::clipByts);
    }

private:
    std::string _path;
    Ref<ScreenWebGLRecorder> _recorder;
};

}

std::string Filming::Ending() { return Script("ScreenRecorder")["ending"].as<std::string>(); }
std::unique_ptr<Filming> Filming::Begin(const std::string& path) { return std::make_unique<ScreenFilming>(path); }

}
