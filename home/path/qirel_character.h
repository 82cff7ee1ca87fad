#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "shell/popups/this_child.h"

namespace engine {
class CanvasGroup;
class Image;
}

/// The mascot on a path. It stands on the card that the child should play next. When the child comes back from a
/// content, the mascot jumps to the next card.
class QirelCharacter final : public Component {
public:
    /// Puts the mascot on a card of the lesson or book `contentId`. Only the x of `cardPosition` is used. The height
    /// depends on the card's `index`: cards with an even index are in the upper row.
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

    /// The card on which the mascot stood last: its place, and the lesson or book to which it belongs.
    struct Place {
        std::string _contentId;
        Point _position;
    };
    static inline ThisChild<Place> _last;

    DESCRIBE(QirelCharacter, Component, _animationFramesJump, _animationFramesIdle, _image)
};
