#pragma once
#include "engine/sound/mixer.h"
#include "film_decoder.h"
#include "video_event.h"
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

/// Brings one film from its file to the screen and the loudspeaker. While the film plays, its clock counts the sound
/// samples that the mixer takes. This keeps pictures and sound together. In a silent film, all samples are 0. One
/// thread reads the file. Another thread decodes in advance: a few pictures, and sound for one second.
class Film final : public SoundStream {
public:
    Film(std::string address, int screenLines);
    ~Film() override { Close(); }
    void Close(); // ends the threads; the mixer then stops playing this film

    void SetPlaying(bool playing);
    bool IsPlaying() const; // false if the film is paused, has ended or has failed
    bool IsFinished() const;
    bool IsOver() const override { return _closed; }
    void SetMuted(bool muted) { _muted = muted; }

    void Seek(double seconds) override;
    double Position() const override;
    double Length() const { return _length; }
    double Buffered() const; // how much of the length has been read, 0 to 1
    int Error() const { return _error; }

    std::vector<VideoEvent> TakeEvents();
    bool TakePicture(FilmPicture& picture); // the one to show now; false: it hasn't changed
    int Read(float* stereo, int count) override;

private:
    using Lock = std::unique_lock<std::mutex>;
    struct Track {
        std::deque<Packet> _packets;
        bool _done = false; // true once all packets are decoded
    };

    double Patience() const;
    void SetArriving(bool arrives);
    void RunReader();
    bool HasRoomToRead() const;
    void ReadOne();
    void JumpTo(double seconds);
    void RunDecoder();
    void Decode(Track& track, TrackDecoder& decoder, Lock& lock);
    void TakeDecoded(TrackDecoder& decoder, bool isSound, int jump, Lock& lock);
    void Add(FilmSound& sound);
    void Add(FilmPicture& picture);

    bool WantsSound() const;
    bool WantsPictures() const;
    bool HasEnough(int count) const;
    bool HasFirstPicture() const;
    void WaitForDecoder(Lock& lock, int count);
    void FadeOut(float* stereo, int count);
    void FinishIfOver();
    double Now() const;
    void Say(VideoEvent event) { _events.push_back(event); }

    const std::string _address;
    const int _screenLines;
    FilmFile _file;
    std::thread _reader, _decoder;

    mutable std::mutex _lock; // guards all below
    std::condition_variable _changed;
    std::atomic<bool> _closed = false;
    std::atomic<bool> _muted = false;
    bool _open = false;
    bool _arriving = false; // waits for its first picture, or the first after a jump
    bool _playing = false;
    bool _stalled = false;
    bool _over = false;
    std::atomic<int> _error = 0;
    std::atomic<double> _length = 0;
    std::vector<VideoEvent> _events;

    Track _soundTrack, _pictureTrack;
    size_t _packetBytes = 0;
    bool _allRead = false;
    double _readTo = 0;

    int _jumps = 0;
    double _jumpTo = -1;   // where the reader still has to jump; -1: nowhere
    bool _jumping = false; // true from Seek() until the jump is done; _jumpTo is -1 again as soon as the jump begins
    bool _afterJump = false;
    bool _anyPicture = false; // since opening or the last jump

    double _from = 0;   // the film's time when the clock began to count
    int64_t _taken = 0; // samples that the mixer has taken since then
    int _lastPiece = 0;
    float _gain = 0; // fades the sound in and out
    std::deque<float> _sound;
    double _soundTo = -1; // the film's time at which the decoded sound ends; -1: no sound is decoded yet
    std::deque<FilmPicture> _pictures;
    double _lastPicture = 0;
};

}
