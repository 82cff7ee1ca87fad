#pragma once
#include "engine/scene/routine.h"
#include "mp4_writer.h"
#include <memory>

namespace engine {

/// Writes an MP4 file of pictures and sound while they come, on a thread of its own.
///
///     _recorder = std::make_unique<FilmRecorder>("Speaking/1.mp4", FilmSettings{._soundRate = 44100});
///     each frame: _recorder->AddPicture(_camera->Pixels(), _camera->Width(), _camera->Height(), seconds);
///                 _recorder->AddSound(Microphone::TakeNew());
///     const std::string path = co_await _recorder->Finish();
class FilmRecorder {
public:
    FilmRecorder(std::string path, const FilmSettings& settings);
    ~FilmRecorder(); // deletes a film that wasn't finished
    FilmRecorder(const FilmRecorder&) = delete;

    /// The picture can have any size: it is scaled to fill the film, and what sticks out is cut off. `seconds` count
    /// from the film's beginning.
    void AddPicture(std::vector<uint8_t> rgba, int width, int height, double seconds);
    void AddSound(std::vector<int16_t> samples);

    /// Takes a while. Answers with the path, or an empty one if it failed.
    Answer<std::string> Finish();

private:
    struct Work;
    static Answer<std::string> WaitFor(std::shared_ptr<Work> work);
    std::shared_ptr<Work> _work;
};

}
