#pragma once
#include "clip.h"
#include "engine/scene/checks_itself.h"

namespace engine {

/// A condition of a transition. Data files write it as "jump", "!onGround", "speed > 0.5" or "lives = 3".
struct Condition {
    enum class Test : uint8_t { Set, Unset, Above, Below, Equal };
    Name _value;
    Test _test{};
    float _limit = 0;
    bool FromText(std::string_view text);
};

/// Leads from one state of an Animator (below) to another, as soon as all its conditions are true. A condition can name
/// a trigger: a value that is true from the call of Animator::SetTrigger() until a transition uses it.
struct Transition {
    Name _to;
    std::vector<Condition> _when;
    bool _atEnd = false; // true: waits until the clip has been played once
    float _fade = 0;     // seconds
    DESCRIBE_RECORD(Transition, _to, _when, _atEnd, _fade)
};

struct AnimatorState : AnimationClip {
    float _speed = 1;
    std::vector<Transition> _next;
    DESCRIBE_RECORD(AnimatorState, _speed, _next)
};

/// Plays one clip after another. Each state has a clip, and transitions lead from state to state, depending on values
/// that the game sets. The animator begins with its first state each time it is switched on or shown. You can also set
/// and read values that no transition uses.
class Animator final : public Component, public ChecksItself {
public:
    void SetBool(Name name, bool value);
    void SetNumber(Name name, float value);
    void SetTrigger(Name name); // the trigger stays set until a transition uses it
    void ResetTrigger(Name name);
    bool Bool(Name name) const { return Number(name) != 0; }
    float Number(Name name) const;

    void Trigger(Name name) { SetTrigger(name); } // the name by which data files call SetTrigger()

    void Play(Name state) { PlayFrom(state, 0); }
    void PlayFrom(Name state, float part); // begins at this part of the state's clip, 0 to 1
    Name State() const;
    float StatePasses() const { return _player.Passes(); } // how often its clip has been played; 0.5: half of it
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
    /// Transitions that are possible in every state. They are checked first. A transition to the present state restarts
    /// that state only if the transition uses a trigger. Other conditions can stay true for long, and would restart the
    /// state in every frame.
    std::vector<Transition> _anyState;
    float _speed = 1;
    std::vector<Value> _values;
    std::vector<Name> _triggers; // in the order they were set
    ClipPlayer _player;
    AnimatorState* _state = nullptr;

    DESCRIBE(Animator, Component, _states, _anyState, _speed, Trigger, ResetTrigger, Play, SetSpeed)
};

}
