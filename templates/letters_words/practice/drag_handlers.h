#pragma once
#include "engine/core.h"
#include "engine/scene/must_be_on.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace engine {
class Graphic;
class Speaker;
}

namespace practice {

class LetterPracticeInfo;

enum class Tashkeel : int32_t { Fattah = 1, Sukoon, Damma, Qasra };
DESCRIBE_ENUM(Tashkeel, Fattah, Sukoon, Damma, Qasra)

/// A piece that the child drags to _targetTransform. Near this target, the piece jumps onto it and stays there. If the
/// child lets go too early, the piece glides back.
class BasicDragHandler : public Component, public HearsDown, public HearsDrag, public TakenFromBeside, public MustBeOn {
public:
    void LockMovement() { _hasReachedTarget = true; }
    void StopDragging() { _isDragging = false; }
    bool IsPlaced() const { return _hasReachedTarget; }

    Ref<Object> _targetTransform;
    Action _targetReachListener; // called a moment after the piece was placed

    void HearDown(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

protected:
    void OnStart() override;
    void OnFrame() override;
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    virtual void OnReachedDestination();

private:
    Routine TellWhenQuiet();

    Needed<Speaker> _audioSource;
    int _minimumDistance = 100;
    int _returnSpeed = 3;
    Event<> _placed;
    bool _hasReachedTarget = false;
    bool _isDragging = false;
    Point3 _initialPosition;

    DESCRIBE(BasicDragHandler, Component, _audioSource, _targetTransform, _minimumDistance, _returnSpeed, _placed)
};

class LetterDragHandler final : public BasicDragHandler {
    DESCRIBE(LetterDragHandler, BasicDragHandler)
};

/// One of the four vowel marks from which the child chooses. The correct mark slowly turns red. This is a hint for a
/// child who hesitates; red doesn't mean "wrong" here.
class TashkeelDragHandler final : public BasicDragHandler {
public:
    static constexpr float PlacedScale = 0.9f;
    void SetLetterInfo(LetterPracticeInfo& info);

    Function<void(TashkeelDragHandler&)> _incorrectAnswerListener;

private:
    void OnStart() override;
    void OnFrame() override;
    void OnReachedDestination() override;
    bool IsRight() const;

    Tashkeel _tashkeel = Tashkeel::Fattah;
    Ref<Graphic> _image;
    Ref<LetterPracticeInfo> _letterInfo;

    DESCRIBE(TashkeelDragHandler, BasicDragHandler, _tashkeel)
};

}
