#include "film_recorder.h"
#include "engine/core.h"
#include "engine/storage/files.h"
#include <atomic>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

struct FilmRecorder::Work {
    struct Piece {
        std::vector<uint8_t> _picture; // or
        std::vector<int16_t> _sound;
        double _at = 0;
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
        _complete = true;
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
                    film.AddPicture(piece._picture.data(), piece._at);
            good = !_dropped && film.Finish();
        }
        _success = good && std::rename(_unfinished.c_str(), Files::SystemPath(_path).c_str()) == 0;
        if (!_success)
            std::remove(_unfinished.c_str());
        _ended = true;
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

void FilmRecorder::AddPicture(std::vector<uint8_t> rgba, double seconds)
{
    if (rgba.size() == size_t(_work->_settings._width) * size_t(_work->_settings._height) * 4)
        _work->Add({std::move(rgba), {}, seconds});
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
