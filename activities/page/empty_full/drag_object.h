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

/// A full bucket or jug. Lifted high enough, it pours itself out, and that ends its level.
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
    Needed<Object> _outsideContent; // what has been poured out; it grows in height
    Needed<Image> _bucketContent;
    Picture _waterTiltImage;
    Needed<Object> _pourAnim;
    Needed<Speaking> _speaker;
    std::vector<std::string> _dialogueTexts; // said before and after pouring
    Needed<TweenEffect2D> _tutorial;         // an arrow that shows the way

    State _state = State::Untouched;

    DESCRIBE(DragObject, TiltingDrag, _finalPos, _thresholdY, _outsideContent, _bucketContent, _waterTiltImage,
             _pourAnim, _speaker, _dialogueTexts, _tutorial)
};

}
