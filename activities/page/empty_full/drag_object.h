#pragma once
#include "activities/page/empty_full/tilting_drag.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace empty_full {

class Speaking;
class TweenEffect2D;

/// A full bucket or jug. When the child has lifted it high enough, it pours out its contents, and the level ends.
class DragObject final : public TiltingDrag, public HearsDown {
public:
    void HearDown(const PointerEvent&) override;

private:
    enum class State { Untouched, Started, Poured };
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    bool MayBeDragged() const override { return _state == State::Started; }
    void Dragging() override;
    void EndDrag() override;
    Routine Pour();

    Point _finalPos;
    float _thresholdY = 180;
    Needed<Object> _outsideContent; // shows what has been poured out so far; grows in height
    Needed<Image> _bucketContent;
    Picture _waterTiltImage;
    Needed<Object> _pourAnim;
    Needed<Speaking> _speaker;
    std::vector<std::string> _dialogueTexts; // one text for before pouring, one for afterwards
    Needed<TweenEffect2D> _tutorial;         // an arrow at the place to which the child has to lift the bucket

    State _state = State::Untouched;

    DESCRIBE(DragObject, TiltingDrag, _finalPos, _thresholdY, _outsideContent, _bucketContent, _waterTiltImage,
             _pourAnim, _speaker, _dialogueTexts, _tutorial)
};

}
