#include "tween.h"
#include "engine/scene/frame.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "looks.h"
#include "measured_way.h"
#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <optional>

namespace engine {

struct Movement;
static void GoOver(Movement& movement, float part, float* values);

/// What changes about the target: up to eight numbers, read when the movement begins.
struct Change {
    int _count;
    void (*_read)(Movement&, float*);
    void (*_write)(Movement&, const float*);
    void (*_find)(Movement&, float part, float* values) = &GoOver; // the numbers after this part of the time
};

struct Movement {
    uint64_t _serial = 0;
    const Change* _change = nullptr;
    Ref<Object> _target;
    Ref<Component> _part; // only for Tween::Value(): the tween ends if this component is destroyed
    Ref<Object> _goal;    // read anew in every step
    float _from[8]{}, _to[8]{};
    bool _isRelative = false; // `_to` counts from the start value
    bool _inWorld = false;
    std::vector<Point3> _places; // made into `_way` when it begins
    MeasuredWay::Pieces _pieces = MeasuredWay::Pieces::Smooth;
    MeasuredWay _way;
    Function<void(float)> _set;

    Ease _ease = Ease::QuadOut;
    bool _easeNamed = false;
    std::optional<Curve> _free; // in place of the ease
    float _seconds = 0, _speed = 0, _delay = 0;
    float _strength = 0, _elasticity = 0; // of punches and shakes
    int _vibrations = 0;
    int _passes = 1; // -1: for ever
    bool _back = false;
    bool _began = false, _paused = false, _ended = false;
    bool _held = false; // paused with all others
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
Movement idle; // takes the settings of a tween that has ended already

Point3 PointOf(const float* v) { return {v[0], v[1], v[2]}; }
void Put(Point3 p, float* v) { v[0] = p._x, v[1] = p._y, v[2] = p._z; }

void ReadPlace(Movement& m, float* v) { Put(m._inWorld ? m._target->WorldPosition() : m._target->Position(), v); }
void WritePlace(Movement& m, const float* v)
{
    m._inWorld ? m._target->SetWorldPosition(PointOf(v)) : m._target->SetPosition(PointOf(v));
}
void ReadScale(Movement& m, float* v) { Put(m._target->Scale(), v); }
void WriteScale(Movement& m, const float* v) { m._target->SetScale(PointOf(v)); }
void ReadAngles(Movement& m, float* v) { Put(m._target->Angles(), v); }
void WriteAngles(Movement& m, const float* v) { m._target->SetAngles(PointOf(v)); }

/// Changes some of three numbers, and leaves the others to other code.
template <auto read, auto write, int first, int count = 1>
constexpr Change Some{count,
                      [](Movement& m, float* v) {
                          float all[3];
                          read(m, all);
                          std::copy_n(all + first, count, v);
                      },
                      [](Movement& m, const float* v) {
                          float all[3];
                          read(m, all);
                          std::copy_n(v, count, all + first);
                          write(m, all);
                      }};
template <int first, int count = 1>
constexpr const Change& PlaceAxes = Some<ReadPlace, WritePlace, first, count>;
template <int axis>
constexpr const Change& ScaleAxis = Some<ReadScale, WriteScale, axis>;

constexpr Change WholePlace{3, ReadPlace, WritePlace};
constexpr Change WholeScale{3, ReadScale, WriteScale};
constexpr Change Anchored{2,
                          [](Movement& m, float* v) {
                              const Point p = m._target->Anchored();
                              v[0] = p._x, v[1] = p._y;
                          },
                          [](Movement& m, const float* v) { m._target->SetAnchored({v[0], v[1]}); }};

constexpr Change Angles{
    3, [](Movement& m, float* v) { Put(m._to[0] != 0 ? AnglesForTipping(*m._target) : m._target->Angles(), v); },
    WriteAngles};
constexpr Change ShortWays{3,
                           [](Movement& m, float* v) {
                               Put(AnglesForTipping(*m._target), v);
                               for (int i = 0; i < 3; ++i)
                                   m._to[i] = v[i] + ShortestTurn(v[i], m._to[i]);
                           },
                           WriteAngles};
constexpr Change ShortWay{1,
                          [](Movement& m, float* v) {
                              v[0] = m._target->Angles()._z;
                              m._to[0] = v[0] + std::remainder(m._to[0] - v[0], 360.0f);
                          },
                          Some<ReadAngles, WriteAngles, 2>._write};

constexpr Change Tint{8,
                      [](Movement& m, float* v) {
                          const Looks::Tint tint = Looks::TintOf(*m._target);
                          std::memcpy(v, &tint, sizeof tint);
                      },
                      [](Movement& m, const float* v) {
                          Looks::SetTint(*m._target, Looks::Tint{{v[0], v[1], v[2], v[3]}, {v[4], v[5], v[6], v[7]}});
                      }};
constexpr Change Opacity{
    2,
    [](Movement& m, float* v) {
        const Looks::Opacity opacity = Looks::OpacityOf(*m._target);
        v[0] = opacity._own, v[1] = opacity._below;
    },
    [](Movement& m, const float* v) { Looks::SetOpacity(*m._target, Looks::Opacity{v[0], v[1]}); }};
constexpr Change Fill{1, [](Movement& m, float* v) { v[0] = Looks::FillOf(*m._target); },
                      [](Movement& m, const float* v) { Looks::SetFill(*m._target, v[0]); }};
constexpr Change Free{1, [](Movement& m, float* v) { v[0] = m._from[0]; },
                      [](Movement& m, const float* v) { m._set(v[0]); }};

// If punches or shakes overlap, each starts from the value before the first of them, so that this value is restored at
// the end.
void ReadJolted(Movement& m, float* v, void (*read)(Movement&, float*))
{
    for (const auto& other : movements)
        if (other.get() != &m && !other->_ended && other->_began && other->_change == m._change &&
            other->_target == m._target)
            return void(std::copy_n(other->_from, 3, v));
    read(m, v);
}
/// Returns how far a punched or shaken value is from its start value: a wave between -1 and 1 that fades to 0.
/// `quicker` makes the wave faster. Shake() uses this so that x and y don't move together.
float Jolted(const Movement& m, float part, float quicker = 1)
{
    return std::sin(part * float(M_PI) * 2 * quicker * float(m._vibrations)) * (1 - part);
}
void Punch(Movement& m, float part, float* v)
{
    const float wave = Jolted(m, part);
    for (int i = 0; i < 3; ++i)
        v[i] = m._from[i] * (1 + m._strength * (wave < 0 ? wave * m._elasticity : wave));
}
void Shake(Movement& m, float part, float* v)
{
    const Point3 away{Jolted(m, part), Jolted(m, part, 1.55f) * m._elasticity, 0};
    Put(PointOf(m._from) + away * m._strength, v);
}
void ShakeTurn(Movement& m, float part, float* v)
{
    Put(PointOf(m._from) + Point3{0, 0, m._strength * Jolted(m, part)}, v);
}
constexpr Change PunchScale{3, [](Movement& m, float* v) { ReadJolted(m, v, ReadScale); }, WriteScale, Punch};
constexpr Change ShakePlace{3, [](Movement& m, float* v) { ReadJolted(m, v, ReadPlace); }, WritePlace, Shake};
constexpr Change ShakeAngles{3, [](Movement& m, float* v) { ReadJolted(m, v, ReadAngles); }, WriteAngles, ShakeTurn};

const Restorable pausing{[]() -> Action { return [] { Tween::PauseAllInGame(false); }; }};
FramePart runTweens{Phase::Due, 10, &Movement::RunAll};
}

// ---- running ----

void Movement::Begin()
{
    _began = true;
    _change->_read(*this, _from);
    if (_goal)
        Put(_goal->WorldPosition(), _to);
    float distance = 0;
    for (int i = 0; i < _change->_count; ++i) {
        if (_isRelative)
            _to[i] += _from[i];
        distance = std::hypot(distance, _to[i] - _from[i]);
    }
    if (!_places.empty()) {
        _places.insert(_places.begin(), PointOf(_from));
        _way = MeasuredWay(_places, _pieces);
        distance = _way.Length();
    }
    // The second number is the opacity of the objects below. It changes at the same time, so it adds no distance.
    if (_change == &Opacity)
        distance = std::abs(_to[0] - _from[0]);
    if (_speed > 0)
        _seconds = distance / _speed;
    if (_first)
        _first();
}

float Movement::Part() const
{
    if (IsOver() || _seconds <= 0)
        return _back ? 0 : 1;
    const double passes = _elapsed / _seconds;
    const float part = float(passes - std::floor(passes));
    return _back && int64_t(passes) % 2 ? 1 - part : part;
}

static void GoOver(Movement& m, float part, float* values)
{
    if (m._goal)
        Put(m._goal->WorldPosition(), m._to);
    const float eased = m._free ? m._free->At(part) : Eased(m._ease, part);
    if (!m._places.empty())
        return Put(m._way.At(eased), values);
    for (int i = 0; i < m._change->_count; ++i)
        values[i] = eased == 1 ? m._to[i] : m._from[i] + (m._to[i] - m._from[i]) * eased;
}

void Movement::Write(float part)
{
    float values[8];
    _change->_find(*this, part, values);
    _change->_write(*this, values);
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
    // The action `_first` may have stopped the tween or destroyed the target.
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
    // Tweens that are started during this loop don't move until the next call of RunAll().
    const size_t count = movements.size();
    for (size_t i = 0; i < count; ++i) {
        Movement& m = *movements[i];
        if (m._ended || m._paused || m._held)
            continue;
        const Object* target = m._target.Get();
        const Acting acting(target ? target->Get<Component>() : nullptr);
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

static void Need(bool isThere, const Object& target, std::string_view tween, std::string_view what)
{
    if (!isThere)
        LogError("{}: {} finds no {}", PathOf(&target), tween, what);
}

Tween Tween::MoveTo(Object& target, Point3 p, float seconds)
{
    return Movement::Add(target, WholePlace, {p._x, p._y, p._z}, seconds);
}
Tween Tween::MoveTo(Object& target, Point p, float seconds)
{
    return Movement::Add(target, PlaceAxes<0, 2>, {p._x, p._y}, seconds);
}
Tween Tween::MoveToWorld(Object& target, Point3 p, float seconds) { return MoveTo(target, p, seconds).InWorld(); }
Tween Tween::MoveAnchored(Object& target, Point p, float seconds)
{
    Need(target.HasRect(), target, "MoveAnchored", "rectangle");
    return Movement::Add(target, Anchored, {p._x, p._y}, seconds);
}
Tween Tween::MoveX(Object& target, float x, float seconds) { return Movement::Add(target, PlaceAxes<0>, {x}, seconds); }
Tween Tween::MoveY(Object& target, float y, float seconds) { return Movement::Add(target, PlaceAxes<1>, {y}, seconds); }
Tween Tween::MoveZ(Object& target, float z, float seconds) { return Movement::Add(target, PlaceAxes<2>, {z}, seconds); }
Tween Tween::MoveAlong(Object& target, std::vector<Point3> places, float seconds)
{
    const Tween tween = Movement::Add(target, WholePlace, seconds);
    movements.back()->_isRelative = places.empty(); // it stays where it is
    movements.back()->_places = std::move(places);
    return tween;
}
Tween Tween::Follow(Object& target, Object& goal, float seconds)
{
    const Tween tween = MoveToWorld(target, goal.WorldPosition(), seconds);
    movements.back()->_goal = &goal;
    return tween;
}
Tween Tween::ScaleTo(Object& target, Point3 s, float seconds)
{
    return Movement::Add(target, WholeScale, {s._x, s._y, s._z}, seconds);
}
Tween Tween::ScaleX(Object& target, float x, float seconds)
{
    return Movement::Add(target, ScaleAxis<0>, {x}, seconds);
}
Tween Tween::ScaleY(Object& target, float y, float seconds)
{
    return Movement::Add(target, ScaleAxis<1>, {y}, seconds);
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
Tween Tween::TurnTo(Object& target, Point3 angles, float seconds)
{
    return Movement::Add(target, ShortWays, {angles._x, angles._y, angles._z}, seconds);
}

Tween Tween::ColourTo(Object& target, Colour c, float seconds)
{
    Need(Looks::HasTint(target), target, "ColourTo", "picture or solid");
    return Movement::Add(target, Tint, {c._r, c._g, c._b, c._a, c._r, c._g, c._b, c._a}, seconds);
}
Tween Tween::FadeTo(Object& target, float opacity, float seconds)
{
    Need(Looks::HasOpacity(target), target, "FadeTo", "picture, solid or canvas group");
    return Movement::Add(target, Opacity, {opacity, opacity}, seconds);
}
Tween Tween::FillTo(Object& target, float amount, float seconds)
{
    Need(Looks::HasFill(target), target, "FillTo", "image or ring sector");
    return Movement::Add(target, Fill, {amount}, seconds);
}
Tween Tween::Value(const Component& owner, float from, float to, float seconds, Function<void(float)> set)
{
    const Tween tween = Movement::Add(owner.Owner(), Free, {to}, seconds);
    movements.back()->_part = const_cast<Component*>(&owner);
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
Tween Tween::ShakeTurn(Object& target, float degrees, float seconds, int vibrations)
{
    return Jolt(target, ShakeAngles, degrees, seconds, vibrations, 0);
}

// ---- settings ----

Tween& Tween::InWorld()
{
    Movement::At(*this)._inWorld = true;
    return *this;
}
Tween& Tween::Straight()
{
    Movement::At(*this)._pieces = MeasuredWay::Pieces::Straight;
    return *this;
}
Tween& Tween::Ease(engine::Ease ease)
{
    Movement& m = Movement::At(*this);
    m._ease = ease, m._easeNamed = true;
    return *this;
}
Tween& Tween::Ease(Curve curve)
{
    Movement::At(*this)._free = std::move(curve);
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
void Tween::PauseAllInGame(bool paused)
{
    for (const auto& m : movements)
        m->_held = paused && m->_target && !m->_target->UsesRealTime();
}

}
