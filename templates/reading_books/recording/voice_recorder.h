#pragma once
#include "engine/sound/clip.h"
#include "templates/reading_books/recording/unsent_file.h"

namespace recording {

/// Records with the microphone, one recording at a time. Its destructor switches the microphone off.
class VoiceRecorder {
public:
    static constexpr int Frequency = 44100;

    VoiceRecorder() = default;
    VoiceRecorder(const VoiceRecorder&) = delete;
    ~VoiceRecorder() { End(); }

    [[nodiscard]] bool Begin(int mostSeconds); // returns false if there is no microphone
    Clip End();                                // returns an empty clip if nothing was being recorded
    bool IsRecording() const { return _isRecording; }
    double Seconds() const; // length of the recording so far
    /// Returns true if the microphone hasn't delivered any sound for some seconds. Call this in every frame of a
    /// recording.
    bool IsDeaf();

    /// Saves the recording as a WAV file and as an MP3 file. `path` has no extension. Returns the MP3 file, or null if
    /// the files can't be written.
    static Answer<HeldFile> Save(Clip clip, std::string path);

private:
    bool _isRecording = false;
    int _heard = 0;      // the number of samples that the microphone has delivered
    double _heardAt = 0; // when this number last changed
};

}
