#include "animator.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace engine {

COMPONENT(Animator);

struct Animators {
    static void Run()
    {
        for (Animator& animator : All<Animator>())
            if (animator.IsOn() && animator._state)
                animator.Run(animator.Owner().UsesRealTime() ? Time::UnscaledFrame() : Time::Frame());
    }
};
static FramePart runAnimators{Phase::Due, 20, &Animators::Run};

bool Condition::FromText(std::string_view text)
{
    const auto trimmed = [](std::string_view part) {
        while (part.starts_with(' '))
            part.remove_prefix(1);
        while (part.ends_with(' '))
            part.remove_suffix(1);
        return part;
    };
    text = trimmed(text);
    const size_t sign = text.find_first_of("<>=");
    if (sign == std::string_view::npos) {
        _test = text.starts_with('!') ? Test::Unset : Test::Set;
        text.remove_prefix(_test == Test::Unset);
        _value = trimmed(text);
        return !text.empty();
    }
    _test = text[sign] == '<' ? Test::Below : text[sign] == '>' ? Test::Above : Test::Equal;
    _value = trimmed(text.substr(0, sign));
    const std::string limit(trimmed(text.substr(sign + 1)));
    char* end = nullptr;
    _limit = std::strtof(limit.c_str(), &end);
    return !limit.empty() && !*end && sign > 0;
}

// ---- values ----

float Animator::Number(Name name) const
{
    for (const Value& value : _values)
        if (value._name == name)
            return value._number;
    return std::find(_triggers.begin(), _triggers.end(), name) != _triggers.end();
}
void Animator::SetNumber(Name name, float number)
{
    if (number == 0)
        ResetTrigger(name);
    for (Value& value : _values)
        if (value._name == name)
            return void(value._number = number);
    _values.push_back({name, number});
}
void Animator::SetBool(Name name, bool value) { SetNumber(name, value); }
void Animator::SetTrigger(Name name)
{
    ResetTrigger(name);
    _triggers.push_back(name);
}
void Animator::ResetTrigger(Name name) { std::erase(_triggers, name); }

// ---- states ----

Name Animator::State() const { return _state ? _state->_name : Name(); }

AnimatorState* Animator::Find(Name name)
{
    const auto found = std::find_if(_states.begin(), _states.end(), [name](const auto& s) { return s._name == name; });
    return found == _states.end() ? nullptr : &*found;
}

void Animator::OnEnable()
{
    _triggers.clear();
    if (!_states.empty())
        Enter(_states[0], 0, 0);
}
void Animator::OnDisable()
{
    _state = nullptr;
    _player.End();
}

void Animator::PlayFrom(Name name, float part)
{
    AnimatorState* state = Find(name);
    if (!state)
        LogError("{}: its Animator has no state \"{}\"", PathOf(&Owner()), name);
    else if (_state)
        Enter(*state, part, 0);
}

void Animator::Enter(AnimatorState& state, float part, float fade)
{
    _state = &state;
    _player.Begin(state, part * state.Length(), fade);
}

bool Animator::Holds(const Condition& c, size_t triggers) const
{
    const auto last = _triggers.begin() + std::ptrdiff_t(triggers);
    switch (c._test) {
    case Condition::Test::Set:
        return std::find(_triggers.begin(), last, c._value) != last ||
               std::any_of(_values.begin(), _values.end(),
                           [&c](auto& v) { return v._name == c._value && v._number != 0; });
    case Condition::Test::Unset: return Number(c._value) == 0;
    case Condition::Test::Above: return Number(c._value) > c._limit;
    case Condition::Test::Below: return Number(c._value) < c._limit;
    case Condition::Test::Equal: return Number(c._value) == c._limit;
    }
    return false;
}

bool Animator::IsOpen(const Transition& t, size_t triggers) const
{
    return (!t._atEnd || _player.Passes() >= 1) &&
           std::all_of(t._when.begin(), t._when.end(), [&](const auto& c) { return Holds(c, triggers); });
}

bool Animator::UsesTrigger(const Transition& t) const
{
    return std::any_of(t._when.begin(), t._when.end(), [this](const Condition& c) {
        return c._test == Condition::Test::Set &&
               std::find(_triggers.begin(), _triggers.end(), c._value) != _triggers.end();
    });
}

const Transition* Animator::FindOpen(size_t triggers) const
{
    // True if the conditions of a transition to the present state are met. The transitions after it in `_anyState` then
    // need a trigger.
    bool isHeld = false;
    for (const Transition& t : _anyState) {
        if (!IsOpen(t, triggers))
            continue;
        if (UsesTrigger(t) || (!isHeld && t._to != _state->_name))
            return &t;
        isHeld |= !t._when.empty();
    }
    for (const Transition& t : _state->_next)
        if (IsOpen(t, triggers))
            return &t;
    return nullptr;
}

void Animator::UseTriggers(const Transition& transition)
{
    for (const Condition& c : transition._when)
        if (c._test == Condition::Test::Set)
            ResetTrigger(c._value);
}

void Animator::Run(float seconds)
{
    _player.Run(seconds * _speed * _state->_speed);
    // Triggers act in the order they were set: the first alone, then with the second, and so on.
    size_t seen = std::min<size_t>(_triggers.size(), 1);
    for (int steps = 0; _state && steps < 16; ++steps) {
        const Transition* open = FindOpen(seen);
        if (!open) {
            if (seen >= _triggers.size())
                return;
            ++seen;
            continue;
        }
        AnimatorState* next = Find(open->_to);
        const float fade = open->_fade;
        UseTriggers(*open);
        seen = std::min<size_t>(_triggers.size(), 1);
        if (!next)
            return;
        Enter(*next, 0, fade);
        _player.Run(0); // poses it at once, and makes the calls at its start
    }
}

void Animator::FindMistakes(std::vector<std::string>& mistakes) const
{
    const auto check = [&](const std::vector<Transition>& transitions) {
        for (const Transition& t : transitions)
            if (!const_cast<Animator*>(this)->Find(t._to))
                mistakes.push_back("there is no state \"" + std::string(t._to.Text()) + "\" to go to");
    };
    check(_anyState);
    for (const AnimatorState& state : _states) {
        state.FindMistakes(mistakes);
        check(state._next);
    }
}

}
