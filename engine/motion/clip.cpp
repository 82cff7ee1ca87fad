#include "clip.h"
#include "engine/draw/graphic.h"
#include "engine/scene/space.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {
float Value(const Object& o, Changes changes)
{
    switch (changes) {
    case Changes::X: return o.Position()._x;
    case Changes::Y: return o.Position()._y;
    case Changes::Z: return o.Position()._z;
    case Changes::Rotation: return o.Angles()._z;
    case Changes::RotationX: return o.Angles()._x;
    case Changes::RotationY: return o.Angles()._y;
    case Changes::Scale:
    case Changes::ScaleX: return o.Scale()._x;
    case Changes::ScaleY: return o.Scale()._y;
    case Changes::Width: return o.Size()._x;
    case Changes::Height: return o.Size()._y;
    case Changes::Opacity: {
        const auto* group = o.Get<CanvasGroup>();
        const auto* graphic = o.Get<Graphic>();
        return group ? group->_opacity : graphic ? graphic->Opacity() : 1;
    }
    case Changes::Fill: {
        const auto* image = o.Get<Image>();
        return image ? image->Fill() : 1;
    }
    case Changes::Shown: return o.IsOn();
    case Changes::Colour:
    case Changes::Picture: break;
    }
    return 0;
}

void SetOpacity(Object& o, float opacity)
{
    if (auto* group = o.Get<CanvasGroup>())
        group->SetOpacity(opacity);
    else if (auto* graphic = o.Get<Graphic>())
        graphic->SetOpacity(opacity);
}

void SetValue(Object& o, Changes changes, float value)
{
    Point3 p = o.Position(), s = o.Scale();
    switch (changes) {
    case Changes::X: return o.SetPosition({value, p._y, p._z});
    case Changes::Y: return o.SetPosition({p._x, value, p._z});
    case Changes::Z: return o.SetPosition({p._x, p._y, value});
    case Changes::Rotation: return o.SetAngles({o.Angles()._x, o.Angles()._y, value});
    case Changes::RotationX: return o.SetAngles({value, o.Angles()._y, o.Angles()._z});
    case Changes::RotationY: return o.SetAngles({o.Angles()._x, value, o.Angles()._z});
    case Changes::Scale: return o.SetScale({value, value, s._z});
    case Changes::ScaleX: return o.SetScale({value, s._y, s._z});
    case Changes::ScaleY: return o.SetScale({s._x, value, s._z});
    case Changes::Width: return o.SetSize({value, o.Size()._y});
    case Changes::Height: return o.SetSize({o.Size()._x, value});
    case Changes::Opacity: return SetOpacity(o, value);
    case Changes::Fill:
        if (auto* image = o.Get<Image>())
            image->SetFill(value);
        return;
    case Changes::Shown:
        if (o.IsOn() != (value > 0.5f))
            o.SetShown(value > 0.5f);
        return;
    case Changes::Colour:
    case Changes::Picture: return;
    }
}

Colour ColourAt(const std::vector<ClipTrack::ColourKey>& keys, float time)
{
    const auto next = std::find_if(keys.begin(), keys.end(), [time](const auto& key) { return key._at > time; });
    if (next == keys.begin())
        return next->_colour;
    const auto& last = *(next - 1);
    if (next == keys.end())
        return last._colour;
    const float part = (time - last._at) / (next->_at - last._at);
    return Lerp(last._colour, next->_colour, part);
}

void PoseTrack(const ClipTrack& track, Object& o, float time)
{
    if (track._changes == Changes::Colour && !track._colours.empty()) {
        if (auto* graphic = o.Get<Graphic>())
            graphic->SetTint(ColourAt(track._colours, time));
    } else if (track._changes == Changes::Picture) {
        const Picture* picture = nullptr;
        for (const auto& key : track._pictures)
            if (key._at <= time || !picture)
                picture = &key._picture;
        if (auto* image = o.Get<Image>(); image && picture && !(image->_picture._file == picture->_file))
            image->SetPicture(*picture);
    }
}
bool IsNumber(const ClipTrack& track) { return track._changes < Changes::Colour; }
}

float AnimationClip::Length() const
{
    if (_length > 0)
        return _length;
    float length = 0;
    for (const ClipTrack& track : _tracks) {
        length = std::max(length, track._curve.End());
        for (const auto& key : track._colours)
            length = std::max(length, key._at);
        for (const auto& key : track._pictures)
            length = std::max(length, key._at);
    }
    for (const ClipCall& call : _calls)
        length = std::max(length, call._at);
    return length;
}

void ClipPlayer::Begin(AnimationClip& clip, float from, float fade)
{
    ++_run;
    _clip = &clip;
    _length = clip.Length();
    _time = from;
    _fade = fade, _faded = 0;
    _callAtStart = true;
    _before.clear();
    if (fade > 0)
        for (const ClipTrack& track : clip._tracks)
            _before.push_back(track._of ? Value(*track._of, track._changes) : 0);
}

float ClipPlayer::Passes() const { return _length > 0 ? float(_time / _length) : _clip ? 1 : 0; }

void ClipPlayer::Pose()
{
    if (!_clip)
        return;
    float time = float(_time);
    if (_clip->_loop && _length > 0)
        time = float(_time - std::floor(_time / _length) * _length);
    for (size_t i = 0; i < _clip->_tracks.size(); ++i) {
        const ClipTrack& track = _clip->_tracks[i];
        Object* o = track._of.Get();
        if (!o)
            continue;
        if (!IsNumber(track)) {
            PoseTrack(track, *o, time);
            continue;
        }
        float value = track._curve.At(time);
        if (_faded < _fade && i < _before.size())
            value = _before[i] + (value - _before[i]) * (_faded / _fade);
        SetValue(*o, track._changes, value);
    }
}

/// Makes the calls after `from` up to and including `to`, or the other way round.
void ClipPlayer::Call(double from, double to)
{
    const uint32_t run = _run;
    const bool isForward = to >= from;
    const double low = std::min(from, to), high = std::max(from, to);
    const int64_t first = _clip->_loop && _length > 0 ? int64_t(std::floor(low / _length)) : 0;
    const int64_t last = _clip->_loop && _length > 0 ? int64_t(std::floor(high / _length)) : 0;
    for (int64_t pass = first; pass <= last; ++pass)
        for (ClipCall& call : _clip->_calls) {
            const double at = double(call._at) + double(pass) * _length;
            const bool isPassed =
                isForward ? (at > from || (_callAtStart && at == from)) && at <= to : at < from && at >= to;
            if (!isPassed)
                continue;
            call._call.Raise();
            if (run != _run)
                return; // it began something else
        }
    _callAtStart = false;
}

bool ClipPlayer::Run(float seconds)
{
    if (!_clip)
        return false;
    const uint32_t run = _run;
    const double from = _time;
    _time += double(seconds);
    _faded += std::abs(seconds);
    const bool isOver = !_clip->_loop && (seconds >= 0 ? _time >= double(_length) : _time <= 0);
    if (isOver)
        _time = seconds >= 0 ? double(_length) : 0;
    Pose();
    if (!_clip->_calls.empty())
        Call(from, _time);
    return isOver && run == _run;
}

}
