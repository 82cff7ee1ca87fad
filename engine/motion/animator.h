#pragma once
#include "clip.h"
#include "engine/scene/checks_itself.h"

namespace engine {

/// A condition of a transition. Data files write "jump", "!onGround", "speed > 0.5" or "lives = 3".
struct Condition {
    enum class Test : uint8_t { Set, Unset, Above, Below, Equal };
    Name _value;
    Test _test{};
    float _limit = 0;
    bool FromText(std::string_view text);
};

/// Leads from one state to another once all its conditions hold. Triggers among them are then reset.
struct Transition {
    Name _to;
    std::vector<Condition> _when;
    bool _atEnd = false; // not before the clip has been played once
    float _fade = 0;     // seconds
    DESCRIBE_RECORD(Transition, _to, _when, _atEnd, _fade)
};

struct AnimatorState : AnimationClip {
    float _speed = 1;
    std::vector<Transition> _next;
    DESCRIBE_RECORD(AnimatorState, _speed, _next)
};

/// Moves an object through states, each with a clip, by values that the game sets. The first state is current at once,
/// and again whenever the animator is switched on or shown. Values that no transition uses do nothing, but can be read
/// back.
class Animator final : public Component, public ChecksItself {
public:
    void SetBool(Name name, bool value);
    void SetNumber(Name name, float value);
    void SetTrigger(Name name); // stays until a transition uses it
    void ResetTrigger(Name name);
    bool Bool(Name name) const { return Number(name) != 0; }
    float Number(Name name) const;

    void Trigger(Name name) { SetTrigger(name); } // for calls in data files

    void Play(Name state) { PlayFrom(state, 0); }
    void PlayFrom(Name state, float part); // from this part of its clip, 0 to 1
    Name State() const;
    float StatePasses() const { return _player.Passes(); } // 0.5: half of the clip has been played
    void SetSpeed(float speed) { _speed = speed; }         // 0 pauses, -1 runs back
    float Speed() const { return _speed; }
    void FindMistakes(std::vector<std::string>& mistakes) const override;

private:
    friend struct Animators;
    struct Value {
        Name _name;
        float _number = 0;
    };
    void OnEnable() override;
    void OnDisable() override;
    void Run(float seconds);
    void Enter(AnimatorState& state, float part, float fade);
    const Transition* FindOpen(size_t triggers) const;
    bool IsOpen(const Transition& transition, size_t triggers) const;
    bool UsesTrigger(const Transition& transition) const;
    bool Holds(const Condition& condition, size_t triggers) const;
    AnimatorState* Find(Name state);
    void UseTriggers(const Transition& transition);

    std::vector<AnimatorState> _states;
    std::vector<Transition> _anyState; // from every state, checked first; only a trigger can restart the current state
    float _speed = 1;
    std::vector<Value> _values;
    std::vector<Name> _triggers; // in the order they were set
    ClipPlayer _player;
    AnimatorState* _state = nullptr;

    DESCRIBE(Animator, Component, _states, _anyState, _speed, Trigger, ResetTrigger, Play, SetSpeed)
};

}
