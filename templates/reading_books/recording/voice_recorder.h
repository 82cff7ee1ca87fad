#pragma once
#include "engine/sound/clip.h"
#include "templates/reading_books/recording/unsent_file.h"

namespace recording {

/// Holds the microphone for one recording at a time, and lets go of it when it is destroyed.
class VoiceRecorder {
public:
    static constexpr int Frequency = 44100;

    VoiceRecorder() = default;
    VoiceRecorder(const VoiceRecorder&) = delete;
    ~VoiceRecorder() { End(); }

    [[nodiscard]] bool Begin(int mostSeconds); // no: there is no microphone
    Clip End();                                // none if nothing was being recorded
    bool IsRecording() const { return _isRecording; }
    double Seconds() const; // that have been heard
    bool IsDeaf();          // asked in every frame: the device has stopped delivering, or never began

    /// As a WAV file and an MP3 beside it; the path has no ending. None if they can't be written.
    static Answer<HeldFile> Save(Clip clip, std::string path);

private:
    bool _isRecording = false;
    int _heard = 0;      // samples
    double _heardAt = 0; // the last ones
};

}
