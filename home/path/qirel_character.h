#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"

namespace engine {
class CanvasGroup;
class Image;
}

/// The mascot stands on the card that the child should play next. When the child comes back from a content, it sees the
/// mascot jump there from the card before.
class QirelCharacter final : public Component {
public:
    /// Puts the mascot on a card of this lesson or book. `index` tells whether the card is above or below the path.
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

    // Kept for when the child comes back.
    struct Place {
        std::string _contentId;
        Point _position;
    };
    static inline ThisChild<Place> _last;

    DESCRIBE(QirelCharacter, Component, _animationFramesJump, _animationFramesIdle, _image)
};
