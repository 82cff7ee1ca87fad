#include "templates/reading_books/recording/voice_recorder.h"
#include "engine/capture/microphone.h"
#include "engine/capture/mp3.h"
#include "engine/storage/files.h"
#include <utility>

namespace recording {

bool VoiceRecorder::Begin(int mostSeconds)
{
    constexpr int ExtraLength = 5; // seconds, as the caller notices the limit only after it has been passed
    _heard = 0;
    _heardAt = Time::UnscaledNow();
    return _isRecording = Microphone::Begin(float(mostSeconds + ExtraLength), Frequency);
}

Clip VoiceRecorder::End()
{
    return std::exchange(_isRecording, false) ? Clip::FromSamples(Microphone::Finish()) : Clip();
}

double VoiceRecorder::Seconds() const { return _isRecording ? double(Microphone::Position()) / Frequency : 0; }

/// A slow device may keep losing parts of the sound: that is no reason to end a recording.
bool VoiceRecorder::IsDeaf()
{
    constexpr double Patience = 5;
    const double now = Time::UnscaledNow();
    if (const int heard = Microphone::Position(); std::exchange(_heard, heard) != heard)
        _heardAt = now;
    return _isRecording && now - _heardAt > Patience;
}

Answer<HeldFile> VoiceRecorder::Save(Clip clip, std::string path)
{
    return WriteFile(path + ".mp3", [samples = clip.GetSamples()](const UnsentFile& file) {
        if (!samples || !Files::Write(file.WavPath(), ToWav(*samples)))
            return false;
        const std::string mp3 = ToMp3(*samples);
        return !mp3.empty() && Files::Write(file.Path(), mp3);
    });
}

}
