#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace matching {

class MatchingOptionsTemplateBehaviour;

/// Lets the child join items in a maze. If the child joins wrong items, a second maze follows. If the child makes
/// mistakes in the second maze, too, the right ways are shown.
class MazeTemplateBehaviour final : public Component {
public:
    bool CanPlay(const MatchingOptionsTemplateBehaviour& owner) const;
    /// Plays the game to its end, and stores the result in owner->Progress().
    Routine Play(Ref<MatchingOptionsTemplateBehaviour> owner);

private:
    Answer<bool> PlayBoard(); // returns true if all lines are right
    void OnPathFinished(bool isRight);
    Routine DrawAllPathsOneByOne();

    Needed<Object> _layout; // a maze's layout; each new maze is a copy of it
    Ref<Object> _board;
    Ref<MatchingOptionsTemplateBehaviour> _template;

    DESCRIBE(MazeTemplateBehaviour, Component, _layout)
};

}
