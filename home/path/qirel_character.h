#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"

namespace engine {
class CanvasGroup;
class Image;
}

/// The mascot, which stands on the next card to play. When the child comes back from a content, the mascot jumps there
/// from the previous card.
class QirelCharacter final : public Component {
public:
    /// Puts the mascot on card number `index` of this lesson or book. The number tells whether the card is in the upper
    /// or in the lower row.
    void SetPosition(std::string_view contentId, Point cardPosition, int index);
    static void Reset() { *_last = {}; } // forgets the previous card, so that the mascot doesn't jump next time

private:
    void OnStart() override;
    Routine Jump(Point target);
    Routine QirelIdle();
    Routine QirelJump();

    std::vector<Picture> _animationFramesJump, _animationFramesIdle;
    Needed<Image> _image;
    Ref<Job> _animation;

    // Where the mascot stood last.
    struct Place {
        std::string _contentId;
        Point _position;
    };
    static inline ThisChild<Place> _last;

    DESCRIBE(QirelCharacter, Component, _animationFramesJump, _animationFramesIdle, _image)
};
