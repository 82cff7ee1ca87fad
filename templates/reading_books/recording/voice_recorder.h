#pragma once
#include "engine/sound/clip.h"
#include "templates/reading_books/recording/unsent_file.h"

namespace recording {

/// Holds the microphone for one recording at a time; its destructor releases it.
class VoiceRecorder {
public:
    static constexpr int Frequency = 44100;

    VoiceRecorder() = default;
    VoiceRecorder(const VoiceRecorder&) = delete;
    ~VoiceRecorder() { End(); }

    [[nodiscard]] bool Begin(int mostSeconds); // returns false if there is no microphone
    Clip End();                                // returns an empty clip if nothing was being recorded
    bool IsRecording() const { return _isRecording; }
    double Seconds() const; // recorded so far
    bool IsDeaf();          // to be called every frame: true if the device has stopped delivering, or never began

    /// Writes a WAV file and an MP3 beside it; `path` has no extension. Null if they can't be written.
    static Answer<HeldFile> Save(Clip clip, std::string path);

private:
    bool _isRecording = false;
    int _heard = 0;      // samples
    double _heardAt = 0; // when the last of them came
};

}
