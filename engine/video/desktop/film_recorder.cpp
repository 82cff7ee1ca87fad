#include "engine/video/film_recorder.h"
#include "engine/core.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include <atomic>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

namespace engine {

static std::atomic<int> finishing = 0; // films that are complete, but not yet written
static const Outside films([] { return finishing > 0; });

struct FilmRecorder::Work {
    /// Contains either a picture or sound. The other vector is empty.
    struct Piece {
        std::vector<uint8_t> _picture;
        std::vector<int16_t> _sound;
        double _at = 0;
        int _width = 0, _height = 0;
    };

    const std::string _path, _unfinished;
    const FilmSettings _settings;
    std::mutex _lock;
    std::condition_variable _changed;
    std::deque<Piece> _pieces;
    bool _complete = false; // no more will come
    std::atomic<bool> _dropped = false;
    std::atomic<bool> _ended = false;
    std::atomic<bool> _success = false;
    std::thread _thread;

    Work(std::string path, const FilmSettings& settings)
        : _path(std::move(path)), _unfinished(Files::UnfinishedPath(_path)), _settings(settings),
          _thread([this] { Run(); })
    {}
    ~Work()
    {
        _dropped = true;
        End();
        _thread.join();
    }

    void End()
    {
        const std::lock_guard guard(_lock);
        finishing += !std::exchange(_complete, true);
        _changed.notify_all();
    }
    void Add(Piece piece)
    {
        const std::lock_guard guard(_lock);
        _pieces.push_back(std::move(piece));
        _changed.notify_all();
    }

    void Run()
    {
        bool good;
        {
            Mp4Writer film(_unfinished, _settings);
            for (Piece piece; Next(piece);)
                if (piece._picture.empty())
                    film.AddSound(piece._sound);
                else
                    film.AddPicture(piece._picture.data(), piece._width, piece._height, piece._at);
            good = !_dropped && film.Finish();
        }
        _success = good && std::rename(_unfinished.c_str(), Files::SystemPath(_path).c_str()) == 0;
        if (!_success)
            std::remove(_unfinished.c_str());
        _ended = true;
        --finishing;
    }
    bool Next(Piece& piece)
    {
        std::unique_lock guard(_lock);
        _changed.wait(guard, [this] { return _complete || !_pieces.empty(); });
        if (_pieces.empty() || _dropped)
            return false;
        piece = std::move(_pieces.front());
        _pieces.pop_front();
        return true;
    }
};

FilmRecorder::FilmRecorder(std::string path, const FilmSettings& settings)
    : _work(std::make_shared<Work>(std::move(path), settings))
{}
FilmRecorder::~FilmRecorder() = default;

void FilmRecorder::AddPicture(std::vector<uint8_t> rgba, int width, int height, double seconds)
{
    if (rgba.empty())
        return; // the camera has no picture yet
    if (width < 1 || height < 1 || rgba.size() != size_t(width) * size_t(height) * 4)
        return LogError("{} bytes are no picture of {} x {}", rgba.size(), width, height);
    _work->Add({std::move(rgba), {}, seconds, width, height});
}
void FilmRecorder::AddSound(std::vector<int16_t> samples)
{
    if (!samples.empty())
        _work->Add({{}, std::move(samples)});
}

Answer<std::string> FilmRecorder::Finish()
{
    _work->End();
    return WaitFor(_work);
}

Answer<std::string> FilmRecorder::WaitFor(std::shared_ptr<Work> work)
{
    const Work* place = work.get();
    co_await Until([place] { return place->_ended.load(); });
    co_return work->_success ? work->_path : std::string();
}

}
