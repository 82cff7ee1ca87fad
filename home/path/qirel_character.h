#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"

namespace engine {
class CanvasGroup;
class Image;
}

/// The mascot stands on the card that the child should play next. After a content it jumps there from the card before,
/// before the child's eyes.
class QirelCharacter final : public Component {
public:
    /// Onto a card of this lesson or book; `index` tells whether it lies above or below.
    void SetPosition(std::string_view contentId, Point cardPosition, int index);
    static void Reset() { *_last = {}; } // the next path begins afresh

private:
    void OnStart() override;
    Routine Jump(Point target);
    Routine QirelIdle();
    Routine QirelJump();

    std::vector<Picture> _animationFramesJump, _animationFramesIdle;
    Needed<Image> _image;
    Ref<Job> _animation;

    // It is still there when the child comes back.
    struct Place {
        std::string _contentId;
        Point _position;
    };
    static inline ThisChild<Place> _last;

    DESCRIBE(QirelCharacter, Component, _animationFramesJump, _animationFramesIdle, _image)
};
