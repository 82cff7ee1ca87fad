#include "tween.h"
#include "engine/draw/graphic.h"
#include "engine/scene/frame.h"
#include "engine/scene/random.h"
#include "engine/scene/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <cmath>
#include <memory>

namespace engine {

struct Movement;

/// What changes about the target: up to four numbers, read when the movement begins.
struct Change {
    int _count;
    void (*_read)(Movement&, float*);
    void (*_write)(Movement&, const float*);
};

struct Movement {
    uint64_t _serial = 0;
    const Change* _change = nullptr;
    Ref<Object> _target;
    Ref<Component> _part; // the picture or canvas group whose value changes, or the owner of a free value
    Ref<Object> _goal;    // read anew in every step
    float _from[4]{}, _to[4]{};
    bool _isRelative = false; // `_to` counts from the start value
    std::vector<Point3> _way;
    Function<void(float)> _set;

    Ease _ease = Ease::QuadOut;
    bool _easeNamed = false;
    std::vector<Curve> _free; // one at most
    float _seconds = 0, _speed = 0, _delay = 0;
    float _strength = 0, _elasticity = 0; // of punches and shakes
    int _vibrations = 0;
    int _passes = 1; // -1: for ever
    bool _back = false;
    bool _began = false, _paused = false, _ended = false;
    double _elapsed = 0;
    Action _first, _each, _then;

    static Tween Add(Object& target, const Change& change, float seconds);
    static Tween Add(Object& target, const Change& change, std::initializer_list<float> to, float seconds);
    static Movement* Of(const Tween& tween);
    static Movement& At(const Tween& tween);
    static void RunAll();

    void Begin();
    void Run();
    float Part() const;
    void Write(float part);
    bool IsOver() const { return _passes >= 0 && _elapsed >= double(_seconds) * _passes; }
};

namespace {
std::vector<std::unique_ptr<Movement>> movements; // in the order started, so serials only grow
uint64_t lastSerial = 0;
bool allPaused = false;
Movement idle; // takes the settings of a tween that has ended already

void WritePlace(Movement& m, const float* v) { m._target->SetPosition({v[0], v[1], v[2]}); }
void ReadPlace(Movement& m, float* v)
{
    const Point3 p = m._target->Position();
    v[0] = p._x, v[1] = p._y, v[2] = p._z;
}
constexpr Change PlaceInParent{3, ReadPlace, WritePlace};
constexpr Change PlaceFlat{
    2, ReadPlace, [](Movement& m, const float* v) { m._target->SetPosition({v[0], v[1], m._target->Position()._z}); }};
constexpr Change PlaceX{1, ReadPlace, [](Movement& m, const float* v) {
                            const Point3 p = m._target->Position();
                            m._target->SetPosition({v[0], p._y, p._z});
                        }};
constexpr Change PlaceY{1, [](Movement& m, float* v) { v[0] = m._target->Position()._y; },
                        [](Movement& m, const float* v) {
                            const Point3 p = m._target->Position();
                            m._target->SetPosition({p._x, v[0], p._z});
                        }};
constexpr Change WorldPlace{3,
                            [](Movement& m, float* v) {
                                const Point3 p = m._target->WorldPosition();
                                v[0] = p._x, v[1] = p._y, v[2] = p._z;
                            },
                            [](Movement& m, const float* v) { m._target->SetWorldPosition({v[0], v[1], v[2]}); }};
constexpr Change Anchored{2,
                          [](Movement& m, float* v) {
                              const Point p = m._target->Anchored();
                              v[0] = p._x, v[1] = p._y;
                          },
                          [](Movement& m, const float* v) { m._target->SetAnchored({v[0], v[1]}); }};
constexpr Change Size{2,
                      [](Movement& m, float* v) {
                          const Point p = m._target->Size();
                          v[0] = p._x, v[1] = p._y;
                      },
                      [](Movement& m, const float* v) { m._target->SetSize({v[0], v[1]}); }};

void ReadScale(Movement& m, float* v)
{
    const Point3 s = m._target->Scale();
    v[0] = s._x, v[1] = s._y, v[2] = s._z;
}
void WriteScale(Movement& m, const float* v) { m._target->SetScale({v[0], v[1], v[2]}); }
constexpr Change ScaleChange{3, ReadScale, WriteScale};

constexpr Change Angles{3,
                        [](Movement& m, float* v) {
                            const Point3 a = m._target->Angles();
                            v[0] = a._x, v[1] = a._y, v[2] = a._z;
                        },
                        [](Movement& m, const float* v) { m._target->SetAngles({v[0], v[1], v[2]}); }};
constexpr Change ShortWay{1,
                          [](Movement& m, float* v) {
                              v[0] = m._target->Angles()._z;
                              m._to[0] = v[0] + std::remainder(m._to[0] - v[0], 360.0f);
                          },
                          [](Movement& m, const float* v) { m._target->SetAngle(v[0]); }};

constexpr Change Tint{
    4,
    [](Movement& m, float* v) {
        const Colour c = static_cast<Graphic&>(*m._part).Tint();
        v[0] = c._r, v[1] = c._g, v[2] = c._b, v[3] = c._a;
    },
    [](Movement& m, const float* v) { static_cast<Graphic&>(*m._part).SetTint({v[0], v[1], v[2], v[3]}); }};
constexpr Change TintOpacity{1, [](Movement& m, float* v) { v[0] = static_cast<Graphic&>(*m._part).Opacity(); },
                             [](Movement& m, const float* v) { static_cast<Graphic&>(*m._part).SetOpacity(v[0]); }};
constexpr Change GroupOpacity{
    1, [](Movement& m, float* v) { v[0] = static_cast<CanvasGroup&>(*m._part)._opacity; },
    [](Movement& m, const float* v) { static_cast<CanvasGroup&>(*m._part).SetOpacity(v[0]); }};
constexpr Change Fill{1, [](Movement& m, float* v) { v[0] = static_cast<Image&>(*m._part).Fill(); },
                      [](Movement& m, const float* v) { static_cast<Image&>(*m._part).SetFill(v[0]); }};
constexpr Change Free{1, [](Movement& m, float* v) { v[0] = m._from[0]; },
                      [](Movement& m, const float* v) { m._set(v[0]); }};

// A jolt starts from what the target had before the first of those that overlap, so it can always put it back.
void ReadJolted(Movement& m, float* v, void (*read)(Movement&, float*))
{
    for (const auto& other : movements)
        if (other.get() != &m && !other->_ended && other->_began && other->_change == m._change &&
            other->_target == m._target)
            return void(std::copy_n(other->_from, 3, v));
    read(m, v);
}
constexpr Change PunchScale{3, [](Movement& m, float* v) { ReadJolted(m, v, ReadScale); }, WriteScale};
constexpr Change ShakePlace{3, [](Movement& m, float* v) { ReadJolted(m, v, ReadPlace); }, WritePlace};

/// Through all points of the way, smoothly.
void Along(const std::vector<Point3>& way, float part, float* v)
{
    const int last = int(way.size()) - 1;
    const float at = part * last;
    const int i = std::clamp(int(at), 0, std::max(last - 1, 0));
    const float t = at - i;
    const auto point = [&](int n) { return way[std::clamp(n, 0, last)]; };
    const Point3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
    const auto spline = [t](float a, float b, float c, float d) {
        return b + t * ((c - a) + t * ((2 * a - 5 * b + 4 * c - d) + t * (3 * (b - c) + d - a))) / 2;
    };
    v[0] = spline(a._x, b._x, c._x, d._x), v[1] = spline(a._y, b._y, c._y, d._y), v[2] = spline(a._z, b._z, c._z, d._z);
}

FramePart runTweens{Phase::Due, 10, &Movement::RunAll};
}

// ---- running ----

void Movement::Begin()
{
    _began = true;
    _change->_read(*this, _from);
    float distance = 0;
    for (int i = 0; i < _change->_count; ++i) {
        if (_isRelative)
            _to[i] += _from[i];
        distance = std::hypot(distance, _to[i] - _from[i]);
    }
    if (!_way.empty())
        _way.insert(_way.begin(), {_from[0], _from[1], _from[2]});
    if (_speed > 0)
        _seconds = distance / _speed;
    if (_first)
        _first();
}

float Movement::Part() const
{
    if (IsOver())
        return _back ? 0 : 1;
    const double passes = _elapsed / _seconds;
    const float part = float(passes - std::floor(passes));
    return _back && int64_t(passes) % 2 ? 1 - part : part;
}

void Movement::Write(float part)
{
    float v[4];
    if (_change == &PunchScale) {
        const float wave = std::sin(part * float(M_PI) * 2 * _vibrations) * (1 - part);
        for (int i = 0; i < 3; ++i)
            v[i] = _from[i] * (1 + _strength * (wave < 0 ? wave * _elasticity : wave));
        return _change->_write(*this, part == 1 ? _from : v);
    }
    if (_change == &ShakePlace) {
        const float reach = _strength * (1 - part);
        v[0] = _from[0] + reach * std::sin(part * float(M_PI) * 2 * _vibrations);
        v[1] = _from[1] + reach * std::sin(part * float(M_PI) * 3.1f * _vibrations) * _elasticity;
        v[2] = _from[2];
        return _change->_write(*this, part == 1 ? _from : v);
    }
    if (_goal) {
        const Point3 goal = _goal->WorldPosition();
        _to[0] = goal._x, _to[1] = goal._y, _to[2] = goal._z;
    }
    const float eased = _free.empty() ? Eased(_ease, part) : _free[0].At(part);
    if (!_way.empty())
        Along(_way, eased, v);
    else
        for (int i = 0; i < _change->_count; ++i)
            v[i] = eased == 1 ? _to[i] : _from[i] + (_to[i] - _from[i]) * eased;
    _change->_write(*this, v);
}

void Movement::Run()
{
    Object* target = _target.Get();
    if (!target || (_part.Id() != LifeId{} && !_part)) {
        _ended = true;
        return;
    }
    const float step = target->UsesRealTime() ? Time::UnscaledFrame() : Time::Frame();
    if (_delay > 0) {
        _delay -= step;
        if (_delay > 0)
            return;
        _elapsed = -_delay;
    } else
        _elapsed += step;
    if (!_began)
        Begin();
    // The first call may have stopped it or destroyed the target.
    if (_ended || !_target)
        return;
    _ended = IsOver();
    Write(Part());
    if (_each)
        _each();
    if (_ended && _then)
        _then();
}

void Movement::RunAll()
{
    if (allPaused)
        return;
    // Those started meanwhile first act in the next step.
    const size_t count = movements.size();
    for (size_t i = 0; i < count; ++i) {
        Movement& m = *movements[i];
        if (m._ended || m._paused)
            continue;
        try {
            m.Run();
        } catch (...) {
            m._ended = true;
            LogCaught();
        }
    }
    std::erase_if(movements, [](const auto& m) { return m->_ended; });
}

// ---- starting ----

Tween Movement::Add(Object& target, const Change& change, float seconds)
{
    auto movement = std::make_unique<Movement>();
    movement->_serial = ++lastSerial;
    movement->_target = &target;
    movement->_change = &change;
    movement->_seconds = std::max(seconds, 0.0f);
    movements.push_back(std::move(movement));
    Tween tween;
    tween._serial = lastSerial;
    return tween;
}
Tween Movement::Add(Object& target, const Change& change, std::initializer_list<float> to, float seconds)
{
    const Tween tween = Add(target, change, seconds);
    std::copy(to.begin(), to.end(), movements.back()->_to);
    return tween;
}

Movement* Movement::Of(const Tween& tween)
{
    const auto found = std::lower_bound(movements.begin(), movements.end(), tween._serial,
                                        [](const auto& m, uint64_t serial) { return m->_serial < serial; });
    const bool isRunning = found != movements.end() && (*found)->_serial == tween._serial && !(*found)->_ended;
    return isRunning ? found->get() : nullptr;
}
Movement& Movement::At(const Tween& tween)
{
    Movement* movement = Of(tween);
    return movement ? *movement : idle = Movement();
}

Tween Tween::MoveTo(Object& target, Point3 p, float seconds)
{
    return Movement::Add(target, PlaceInParent, {p._x, p._y, p._z}, seconds);
}
Tween Tween::MoveTo(Object& target, Point p, float seconds)
{
    return Movement::Add(target, PlaceFlat, {p._x, p._y}, seconds);
}
Tween Tween::MoveToWorld(Object& target, Point3 p, float seconds)
{
    return Movement::Add(target, WorldPlace, {p._x, p._y, p._z}, seconds);
}
Tween Tween::MoveAnchored(Object& target, Point p, float seconds)
{
    return Movement::Add(target, Anchored, {p._x, p._y}, seconds);
}
Tween Tween::MoveX(Object& target, float x, float seconds) { return Movement::Add(target, PlaceX, {x}, seconds); }
Tween Tween::MoveY(Object& target, float y, float seconds) { return Movement::Add(target, PlaceY, {y}, seconds); }
Tween Tween::MoveAlong(Object& target, std::vector<Point3> places, float seconds)
{
    const Tween tween = Movement::Add(target, PlaceInParent, seconds);
    movements.back()->_way = std::move(places);
    return tween;
}
Tween Tween::Follow(Object& target, Object& goal, float seconds)
{
    const Tween tween = Movement::Add(target, WorldPlace, seconds);
    movements.back()->_goal = &goal;
    return tween;
}
Tween Tween::ResizeTo(Object& target, Point size, float seconds)
{
    return Movement::Add(target, Size, {size._x, size._y}, seconds);
}
Tween Tween::ScaleTo(Object& target, Point3 s, float seconds)
{
    return Movement::Add(target, ScaleChange, {s._x, s._y, s._z}, seconds);
}
Tween Tween::TurnBy(Object& target, Point3 degrees, float seconds)
{
    const Tween tween = Movement::Add(target, Angles, {degrees._x, degrees._y, degrees._z}, seconds);
    movements.back()->_isRelative = true;
    return tween;
}
Tween Tween::TurnTo(Object& target, float degrees, float seconds)
{
    return Movement::Add(target, ShortWay, {degrees}, seconds);
}

/// Changes a value of one of the target's components; without one there is nothing to change.
static Tween ChangePart(Object& target, Component* part, const Change& change, std::initializer_list<float> to,
                        float seconds)
{
    const Tween tween = Movement::Add(target, change, to, seconds);
    movements.back()->_part = part;
    movements.back()->_ended = !part;
    return tween;
}
Tween Tween::ColourTo(Object& target, Colour c, float seconds)
{
    return ChangePart(target, target.Get<Graphic>(), Tint, {c._r, c._g, c._b, c._a}, seconds);
}
Tween Tween::FadeTo(Object& target, float opacity, float seconds)
{
    if (auto* group = target.Get<CanvasGroup>())
        return ChangePart(target, group, GroupOpacity, {opacity}, seconds);
    return ChangePart(target, target.Get<Graphic>(), TintOpacity, {opacity}, seconds);
}
Tween Tween::FillTo(Object& target, float amount, float seconds)
{
    return ChangePart(target, target.Get<Image>(), Fill, {amount}, seconds);
}
Tween Tween::Value(const Component& owner, float from, float to, float seconds, Function<void(float)> set)
{
    const Tween tween = ChangePart(owner.Owner(), const_cast<Component*>(&owner), Free, {to}, seconds);
    movements.back()->_from[0] = from;
    movements.back()->_set = std::move(set);
    return tween;
}

static Tween Jolt(Object& target, const Change& change, float strength, float seconds, int vibrations, float elasticity)
{
    const Tween tween = Movement::Add(target, change, seconds);
    Movement& m = *movements.back();
    m._strength = strength, m._vibrations = vibrations, m._elasticity = elasticity;
    return tween;
}
Tween Tween::Punch(Object& target, float strength, float seconds, int vibrations, float elasticity)
{
    return Jolt(target, PunchScale, strength, seconds, vibrations, elasticity);
}
Tween Tween::Shake(Object& target, float distance, float seconds, int vibrations)
{
    return Jolt(target, ShakePlace, distance, seconds, vibrations, 0.3f);
}

// ---- settings ----

Tween& Tween::Ease(engine::Ease ease)
{
    Movement& m = Movement::At(*this);
    m._ease = ease, m._easeNamed = true;
    return *this;
}
Tween& Tween::Ease(Curve curve)
{
    Movement::At(*this)._free.assign(1, std::move(curve));
    return *this;
}
Tween& Tween::Delay(float seconds)
{
    Movement::At(*this)._delay = seconds;
    return *this;
}
Tween& Tween::Speed(float unitsPerSecond)
{
    Movement::At(*this)._speed = unitsPerSecond;
    return *this;
}
Tween& Tween::Repeat(int times)
{
    Movement& m = Movement::At(*this);
    m._passes = times;
    if (m._change == &Angles && !m._easeNamed)
        m._ease = engine::Ease::Linear;
    return *this;
}
Tween& Tween::ThereAndBack(int trips)
{
    Movement& m = Movement::At(*this);
    m._back = true;
    m._passes = trips < 0 ? -1 : 2 * trips;
    return *this;
}
Tween& Tween::First(Action action)
{
    Movement::At(*this)._first = std::move(action);
    return *this;
}
Tween& Tween::Each(Action action)
{
    Movement::At(*this)._each = std::move(action);
    return *this;
}
Tween& Tween::Then(Action action)
{
    Movement::At(*this)._then = std::move(action);
    return *this;
}

bool Tween::IsRunning() const { return Movement::Of(*this); }
void Tween::Stop() { Movement::At(*this)._ended = true; }
void Tween::Pause() { Movement::At(*this)._paused = true; }
void Tween::Resume() { Movement::At(*this)._paused = false; }
void Tween::StopAll(const Object& target)
{
    for (const auto& m : movements)
        m->_ended |= m->_target.Get() == &target;
}
void Tween::StopEverything()
{
    for (const auto& m : movements)
        m->_ended = true;
}
void Tween::PauseEverything(bool paused) { allPaused = paused; }

}
