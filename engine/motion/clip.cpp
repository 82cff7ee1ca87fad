#include "clip.h"
#include "engine/scene/space.h"
#include "looks.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {
bool IsNumber(const ClipTrack& track) { return track._changes < Changes::Colour; }
bool IsAngle(Changes changes) { return changes >= Changes::Rotation && changes <= Changes::RotationY; }
float& AngleOf(Point3& angles, Changes axis)
{
    return axis == Changes::RotationX ? angles._x : axis == Changes::RotationY ? angles._y : angles._z;
}

float Value(const Object& o, Changes changes)
{
    switch (changes) {
    case Changes::X: return o.Position()._x;
    case Changes::Y: return o.Position()._y;
    case Changes::Z: return o.Position()._z;
    case Changes::Scale:
    case Changes::ScaleX: return o.Scale()._x;
    case Changes::ScaleY: return o.Scale()._y;
    case Changes::ScaleZ: return o.Scale()._z;
    case Changes::Width: return Looks::SizeOf(o)._x;
    case Changes::Height: return Looks::SizeOf(o)._y;
    case Changes::Opacity: return Looks::OpacityOf(o)._own;
    case Changes::Fill: return Looks::FillOf(o);
    case Changes::Shown: return o.IsOn();
    default: return 0;
    }
}

void SetValue(Object& o, Changes changes, float value)
{
    const Point3 p = o.Position(), s = o.Scale();
    switch (changes) {
    case Changes::X: return o.SetPosition({value, p._y, p._z});
    case Changes::Y: return o.SetPosition({p._x, value, p._z});
    case Changes::Z: return o.SetPosition({p._x, p._y, value});
    case Changes::Scale: return o.SetScale(value);
    case Changes::ScaleX: return o.SetScale({value, s._y, s._z});
    case Changes::ScaleY: return o.SetScale({s._x, value, s._z});
    case Changes::ScaleZ: return o.SetScale({s._x, s._y, value});
    case Changes::Width: return Looks::SetSize(o, {value, Looks::SizeOf(o)._y});
    case Changes::Height: return Looks::SetSize(o, {Looks::SizeOf(o)._x, value});
    case Changes::Opacity: return Looks::SetOpacity(o, value);
    case Changes::Fill: return Looks::SetFill(o, value);
    case Changes::Shown:
        if (o.IsOn() != (value > 0.5f))
            o.SetShown(value > 0.5f);
        return;
    default: return;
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

Picture PictureAt(const std::vector<ClipTrack::PictureKey>& keys, float time)
{
    const auto next = std::find_if(keys.begin() + 1, keys.end(), [time](const auto& key) { return key._at > time; });
    return (next - 1)->_picture;
}

void PoseLooks(const ClipTrack& track, Object& o, float time)
{
    if (track._changes == Changes::Colour && !track._colours.empty())
        Looks::SetTint(o, ColourAt(track._colours, time));
    else if (track._changes == Changes::Picture && !track._pictures.empty())
        Looks::SetPicture(o, PictureAt(track._pictures, time));
}

/// What is wrong with a track; null if nothing is.
const char* MistakeOf(const ClipTrack& track)
{
    const Object* o = track._of.Get();
    const Changes changes = track._changes;
    if (!o)
        return "\"of\" names no object";
    if (track._colours.empty() == (changes == Changes::Colour))
        return "\"colours\" and \"changes\": \"Colour\" go together";
    if (track._pictures.empty() == (changes == Changes::Picture))
        return "\"pictures\" and \"changes\": \"Picture\" go together";
    if (IsNumber(track) && !KindOf<Curve>._count(&track._curve))
        return "it has no \"curve\"";
    if ((changes == Changes::Colour && !Looks::HasTint(*o)) || (changes == Changes::Opacity && !Looks::HasOpacity(*o)))
        return "nothing is drawn at or below its object";
    if (changes == Changes::Picture && !Looks::HasPicture(*o))
        return "its object has no Image, Sprite or Solid";
    if (changes == Changes::Fill && !Looks::HasFill(*o))
        return "its object has no Image or RingSector";
    return nullptr;
}
}

void AnimationClip::FindMistakes(std::vector<std::string>& mistakes) const
{
    const std::string clip = _name == Name() ? "" : "\"" + std::string(_name.Text()) + "\", ";
    for (size_t i = 0; i < _tracks.size(); ++i)
        if (const char* mistake = MistakeOf(_tracks[i]))
            mistakes.push_back(clip + "track " + std::to_string(i + 1) + ": " + mistake);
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
            _before.push_back(FadesFrom(track));
}

float ClipPlayer::FadesFrom(const ClipTrack& track)
{
    if (!track._of || !IsAngle(track._changes))
        return track._of ? Value(*track._of, track._changes) : 0;
    const float goal = track._curve.At(Time());
    return goal + ShortestTurn(goal, AngleOf(AnglesOf(*track._of, track._changes), track._changes));
}

Point3& ClipPlayer::AnglesOf(Object& object, Changes axis)
{
    const auto isIt = [&object](const Turned& each) { return each._object.Get() == &object; };
    const auto known = std::find_if(_turned.begin(), _turned.end(), isIt);
    Point3& angles = (known != _turned.end() ? *known : _turned.emplace_back(Turned{&object, {}}))._angles;
    if (Turn::ByAngles(angles) != object.Rotation()) // other code has turned it
        angles = axis == Changes::RotationX ? AnglesForTipping(object) : object.Angles();
    return angles;
}

void ClipPlayer::SetAngle(Object& object, Changes axis, float degrees)
{
    Point3& angles = AnglesOf(object, axis);
    AngleOf(angles, axis) = degrees;
    object.SetAngles(angles);
}

float ClipPlayer::Passes() const { return _length > 0 ? float(_time / _length) : _clip ? 1 : 0; }

void ClipPlayer::Pose()
{
    if (!_clip)
        return;
    float time = float(_time);
    if (_clip->_loop && _length > 0)
        time = float(_time - std::floor(_time / _length) * _length);
    // If a track hides the object that plays the clip, the clip ends, and `_clip` becomes null.
    for (size_t i = 0; _clip && i < _clip->_tracks.size(); ++i) {
        const ClipTrack& track = _clip->_tracks[i];
        Object* o = track._of.Get();
        if (!o)
            continue;
        if (!IsNumber(track)) {
            PoseLooks(track, *o, time);
            continue;
        }
        float value = track._curve.At(time);
        if (_faded < _fade && i < _before.size())
            value = _before[i] + (value - _before[i]) * (_faded / _fade);
        if (IsAngle(track._changes))
            SetAngle(*o, track._changes, value);
        else
            SetValue(*o, track._changes, value);
    }
}

/// Makes the calls between two times, forwards or backwards: those at `to` are included, those at `from` are not.
void ClipPlayer::Call(double from, double to)
{
    const uint32_t run = _run;
    const bool isForward = to >= from;
    const double low = std::min(from, to), high = std::max(from, to);
    const int64_t first = _clip->_loop && _length > 0 ? int64_t(std::floor(low / _length)) : 0;
    const int64_t last = _clip->_loop && _length > 0 ? int64_t(std::floor(high / _length)) : 0;
    for (int64_t pass = first; _clip && pass <= last; ++pass)
        for (ClipCall& call : _clip->_calls) {
            const double at = double(call._at) + double(pass) * _length;
            const bool isPassed =
                isForward ? (at > from || (_callAtStart && at == from)) && at <= to : at < from && at >= to;
            if (!isPassed)
                continue;
            call._call.Raise();
            if (run != _run)
                return; // the call began another clip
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
    if (_clip && !_clip->_calls.empty())
        Call(from, _time);
    return isOver && run == _run;
}

}
