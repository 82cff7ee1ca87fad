#include "engine/video/film.h"
#include "engine/scene/workers/workers.h"
#include "engine/sound/card.h"
#include "engine/sound/desktop/ffmpeg.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {
constexpr size_t PacketBytes = 16 << 20; // read ahead at most
constexpr size_t PacketCount = 3000;
constexpr size_t SoundAhead = 2 * MixRate; // a second of stereo
constexpr size_t PicturesAhead = 6;
constexpr double OnePicture = 0.04; // how long the last one stays
constexpr double LongestGap = 30;   // seconds between two pieces; a damaged film may claim anything
constexpr int FadeLength = 256;

std::atomic<int> arriving = 0;
const Outside films([] { return arriving > 0; });
}

/// Call this with true when the film is being opened or a jump begins, and with false when the first picture is there
/// or can't come any more. In between, the clock of tests (SteppedClock) stands still.
void Film::SetArriving(bool arrives)
{
    if (std::exchange(_arriving, arrives) != arrives)
        arriving += arrives ? 1 : -1;
}

/// Returns how many real seconds a test's clock (SteppedClock) waits for the next piece of the film. After that, the
/// film stalls. Files get more time than network addresses, because a slow disk always answers in the end.
double Film::Patience() const { return _address.find("://") == _address.npos ? 10 : 2; }

Film::Film(std::string address, int screenLines) : _address(std::move(address)), _screenLines(screenLines)
{
    SetArriving(true);
    _reader = std::thread([this] { RunReader(); });
}

void Film::Close()
{
    {
        const Lock lock(_lock);
        _closed = true;
        _file.Interrupt(true);
    }
    _changed.notify_all();
    if (_reader.joinable())
        _reader.join();
    if (_decoder.joinable())
        _decoder.join();
    SetArriving(false);
}

// ---- reading ----

void Film::RunReader()
{
    int error = _file.Open(_address, _screenLines);
    {
        const Lock lock(_lock);
        _error = error;
        _length = _file.Length();
        _soundTrack._done = !_file.Sound();
        _open = error >= 0;
        _over = !_open;
        SetArriving(_open);
        Say(_open ? VideoEvent::Ready : VideoEvent::Failed);
        if (_open && !_closed)
            _decoder = std::thread([this] { RunDecoder(); });
    }
    _changed.notify_all();
    while (_open && !_closed)
        ReadOne();
}

bool Film::HasRoomToRead() const
{
    return _packetBytes < PacketBytes && _soundTrack._packets.size() + _pictureTrack._packets.size() < PacketCount;
}

void Film::ReadOne()
{
    double jumpTo;
    {
        Lock lock(_lock);
        _changed.wait(lock, [&] { return _closed || _jumpTo >= 0 || (!_allRead && HasRoomToRead()); });
        jumpTo = _jumpTo;
        _jumpTo = -1;
        if (_closed)
            return;
        if (jumpTo >= 0)
            _file.Interrupt(false);
    }
    if (jumpTo >= 0)
        return JumpTo(jumpTo);

    Packet packet;
    const int result = _file.Read(packet);
    const Lock lock(_lock);
    if (_jumpTo >= 0) // what was read is no longer wanted
        return;
    if (result < 0) {
        // A file that was cut off ends like a whole one: only the length tells.
        const bool isWhole = result == AVERROR_EOF && (_length <= 0 || _readTo > _length - 1);
        _error = isWhole ? 0 : result == AVERROR_EOF ? AVERROR_INVALIDDATA : result;
        _allRead = true;
    } else {
        const bool isSound = _file.IsSound(packet);
        const AVStream* stream = _file.StreamOf(packet->stream_index);
        if (packet->pts != AV_NOPTS_VALUE)
            _readTo =
                std::max(_readTo, double(packet->pts + packet->duration) * av_q2d(stream->time_base) - _file.Start());
        _packetBytes += size_t(packet->size);
        (isSound ? _soundTrack : _pictureTrack)._packets.push_back(std::move(packet));
    }
    _changed.notify_all();
}

void Film::JumpTo(double seconds)
{
    _file.Seek(seconds);
    const Lock lock(_lock);
    _jumping = _jumpTo >= 0;
    _changed.notify_all();
}

void Film::Seek(double seconds)
{
    const Lock lock(_lock);
    if (!_open)
        return;
    _from = std::clamp(seconds, 0.0, std::max(0.0, _length.load()));
    _jumpTo = _readTo = _from;
    ++_jumps;
    _jumping = _afterJump = true;
    SetArriving(true);
    _taken = _lastPiece = 0;
    _packetBytes = 0;
    _soundTrack._packets.clear();
    _pictureTrack._packets.clear();
    _soundTrack._done = !_file.Sound();
    _pictureTrack._done = _allRead = _over = _anyPicture = false;
    _sound.clear();
    _soundTo = -1;
    _pictures.clear();
    _gain = 0;
    _error = 0;
    _file.Interrupt(true);
    Say(VideoEvent::SeekBegun);
    _changed.notify_all();
}

// ---- decoding ----

bool Film::WantsSound() const
{
    return !_soundTrack._done && _sound.size() < SoundAhead && (_allRead || !_soundTrack._packets.empty());
}
bool Film::WantsPictures() const
{
    return !_pictureTrack._done && _pictures.size() < PicturesAhead && (_allRead || !_pictureTrack._packets.empty());
}

void Film::RunDecoder()
{
    PictureDecoder pictures(_file, _file.Pictures());
    std::unique_ptr<SoundDecoder> sound;
    if (_file.Sound())
        sound = std::make_unique<SoundDecoder>(_file, _file.Sound());

    Lock lock(_lock);
    for (int jumps = 0;;) {
        _changed.wait(lock,
                      [&] { return _closed || jumps != _jumps || (!_jumping && (WantsSound() || WantsPictures())); });
        if (_closed)
            return;
        if (jumps != _jumps) {
            jumps = _jumps;
            pictures.Restart();
            if (sound)
                sound->Restart();
        } else if (WantsSound())
            Decode(_soundTrack, *sound, lock);
        else
            Decode(_pictureTrack, pictures, lock);
    }
}

void Film::Decode(Track& track, TrackDecoder& decoder, Lock& lock)
{
    Packet packet;
    if (!track._packets.empty()) {
        packet = std::move(track._packets.front());
        track._packets.pop_front();
        _packetBytes -= size_t(packet->size);
    }
    const int jumps = _jumps;
    lock.unlock();
    _changed.notify_all(); // there is room for the reader
    decoder.Send(packet.get());
    TakeDecoded(decoder, &track == &_soundTrack, jumps, lock);
    if (!packet && jumps == _jumps)
        track._done = true;
    if (HasFirstPicture())
        SetArriving(false);
    _changed.notify_all();
}

/// Call this with `lock` unlocked; it returns with it locked.
void Film::TakeDecoded(TrackDecoder& decoder, bool isSound, int jumps, Lock& lock)
{
    const auto takeAll = [&](auto& typed, auto piece) {
        while (typed.Next(piece)) {
            lock.lock();
            if (jumps == _jumps)
                Add(piece);
            lock.unlock();
        }
    };
    if (isSound)
        takeAll(static_cast<SoundDecoder&>(decoder), FilmSound());
    else
        takeAll(static_cast<PictureDecoder&>(decoder), FilmPicture());
    lock.lock();
}

void Film::Add(FilmSound& sound)
{
    const auto count = long(sound._stereo.size() / 2);
    const bool isFirst = _soundTo < 0;
    const double expected = isFirst ? _from : _soundTo;
    if (sound._at > expected + LongestGap)
        sound._at = expected;
    const double gap = sound._at - expected;
    long skipped = 0;
    // FFmpeg silently leaves out missing pieces of a stream, and then all later sound would come too early.
    if (isFirst || std::fabs(gap) > 0.05) {
        skipped = std::clamp(std::lround(-gap * MixRate), 0L, count);
        if (isFirst && skipped == count)
            return;
        _sound.insert(_sound.end(), size_t(std::max(0L, std::lround(gap * MixRate))) * 2, 0.f);
    }
    _soundTo = sound._at + double(count) / MixRate;
    _sound.insert(_sound.end(), sound._stereo.begin() + skipped * 2, sound._stereo.end());
}

void Film::Add(FilmPicture& picture)
{
    const double before = std::max(_from, _pictures.empty() ? _lastPicture : _pictures.back()._at);
    if (_length > 0 ? picture._at > _length : picture._at > before + LongestGap)
        picture._at = before; // it would keep all later ones waiting
    // After a jump, decoding begins at a key frame, which may lie before the wanted place. Of the pictures up to that
    // place, only the last one is kept.
    if (!_pictures.empty() && picture._at <= _from)
        _pictures.clear();
    _pictures.push_back(std::move(picture));
}

// ---- playing ----

void Film::SetPlaying(bool playing)
{
    const Lock lock(_lock);
    _playing = playing;
}
bool Film::IsPlaying() const
{
    const Lock lock(_lock);
    return _playing && !_over;
}
bool Film::IsFinished() const
{
    const Lock lock(_lock);
    return _over && !_error;
}

/// Returns the film's time that is heard now. The sound card takes many samples at once and then plays them. Samples
/// that are still to be played don't count.
double Film::Now() const
{
    double unheard = 0;
    if (_lastPiece && SoundCard::IsOpen())
        unheard = _lastPiece - std::clamp(SoundCard::SinceLastPiece() * MixRate, 0.0, double(_lastPiece));
    return _from + (double(_taken) - unheard) / MixRate;
}
double Film::Position() const
{
    const Lock lock(_lock);
    return Now();
}
double Film::Buffered() const
{
    const Lock lock(_lock);
    return _length > 0 ? std::min(1.0, _readTo / _length) : 0;
}

bool Film::HasEnough(int count) const
{
    if (!_open || _jumping)
        return false;
    const double to = _from + double(_taken + count) / MixRate;
    // In a damaged film, the buffers may be full of pictures while the next sound hasn't been read yet, or the other
    // way round. Then the film must play on to make room.
    const bool isJammed = !WantsSound() && !WantsPictures() && !HasRoomToRead();
    return (_soundTrack._done || _sound.size() >= size_t(count) * 2 ||
            (isJammed && _pictures.size() >= PicturesAhead)) &&
           (_pictureTrack._done || _pictures.size() >= PicturesAhead || isJammed ||
            (!_pictures.empty() && _pictures.back()._at > to));
}

/// Makes the clock of tests (SteppedClock) wait until enough is decoded. The film stalls only if the decoder has
/// nothing left to do and no data has come for Patience() seconds.
void Film::WaitForDecoder(Lock& lock, int count)
{
    const auto isBusy = [&] {
        const bool hasWork =
            _open && !_jumping && (_allRead || _soundTrack._packets.size() + _pictureTrack._packets.size() > 8);
        return hasWork || _file.SecondsWaited() < Patience();
    };
    const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!_closed && !_over && !HasEnough(count) && isBusy()) {
        _changed.wait_for(lock, std::chrono::milliseconds(20));
        if (std::chrono::steady_clock::now() < giveUp)
            continue;
        _error = AVERROR_INVALIDDATA;
        _over = true;
        Say(VideoEvent::Failed);
    }
}

int Film::Read(float* stereo, int count)
{
    std::fill_n(stereo, count * 2, 0.f);
    Lock lock(_lock);
    if (_closed)
        return 0;
    if (!_playing || _over) {
        FadeOut(stereo, count);
        return count;
    }
    const bool isStepped = !SoundCard::WasOpened();
    if (isStepped)
        WaitForDecoder(lock, count);
    if (_over)
        return count;
    // With a sound card, a stalled film goes on only when half a second of sound is decoded. Otherwise, it would soon
    // stall again.
    if (!HasEnough(_stalled && !isStepped && !_allRead ? MixRate / 2 : count)) {
        if (!_stalled && !_jumping && _open) {
            _stalled = true;
            Say(VideoEvent::Stalled);
        }
        return count;
    }
    if (std::exchange(_stalled, false))
        Say(VideoEvent::GoingOn);

    const int heard = std::min(count, int(_sound.size() / 2));
    for (int i = 0; i < heard * 2; ++i) {
        _gain = std::min(1.f, _gain + 0.5f / FadeLength);
        stereo[i] = _muted ? 0 : _gain * _sound[size_t(i)];
    }
    _sound.erase(_sound.begin(), _sound.begin() + heard * 2);
    _taken += count;
    _lastPiece = count;
    FinishIfOver();
    _changed.notify_all();
    return count;
}

/// Lets the next sounds fade out when the film pauses. They are played again once it goes on.
void Film::FadeOut(float* stereo, int count)
{
    _lastPiece = 0;
    const int heard = std::min({count, int(_sound.size() / 2), FadeLength});
    for (int i = 0; i < heard * 2 && _gain > 0; ++i) {
        _gain -= 0.5f / FadeLength;
        stereo[i] = _muted ? 0 : std::max(0.f, _gain) * _sound[size_t(i)];
    }
    _gain = 0;
}

void Film::FinishIfOver()
{
    if (!_soundTrack._done || !_pictureTrack._done || !_sound.empty())
        return;
    const double pictures = (_pictures.empty() ? _lastPicture : _pictures.back()._at) + OnePicture;
    const double end = _length > 0 ? std::min(pictures, _length.load()) : pictures;
    if (_from + double(_taken) / MixRate < end)
        return;
    _over = true;
    if (!_error && _length > 0) {
        _from = _length;
        _taken = _lastPiece = 0;
    }
    Say(_error ? VideoEvent::Failed : VideoEvent::Finished);
}

/// After a jump, pictures before the wanted place don't count: they are only on the way to it.
bool Film::HasFirstPicture() const
{
    return _pictureTrack._done || (!_pictures.empty() && _pictures.back()._at >= _from - 1e-4);
}

bool Film::TakePicture(FilmPicture& picture)
{
    Lock lock(_lock);
    if (!SoundCard::WasOpened() && !_anyPicture)
        while (!_closed && !_over && !HasFirstPicture() && _file.SecondsWaited() < Patience())
            _changed.wait_for(lock, std::chrono::milliseconds(20));
    const double now = Now() + 1e-4;
    bool isNew = false;
    while (!_pictures.empty() && (_anyPicture ? _pictures.front()._at <= now : HasFirstPicture())) {
        picture = std::move(_pictures.front());
        _pictures.pop_front();
        _lastPicture = picture._at;
        isNew = true;
        if (!std::exchange(_anyPicture, true))
            Say(std::exchange(_afterJump, false) ? VideoEvent::SeekDone : VideoEvent::FirstPicture);
    }
    if (isNew)
        _changed.notify_all();
    return isNew;
}

std::vector<VideoEvent> Film::TakeEvents()
{
    const Lock lock(_lock);
    return std::exchange(_events, {});
}

}
