#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace matching {

class MatchingOptionsTemplateBehaviour;

/// Plays two mazes at most; if the second is solved wrongly too, its right paths are shown.
class MazeTemplateBehaviour final : public Component {
public:
    bool CanPlay(const MatchingOptionsTemplateBehaviour& owner) const;
    Routine Play(Ref<MatchingOptionsTemplateBehaviour> owner); // ends before the feedback

private:
    Answer<bool> PlayBoard(); // true if all lines are right
    void OnPathFinished(bool isRight);
    Routine DrawAllPathsOneByOne();

    Needed<Object> _layout; // copied for each board
    Ref<Object> _board;
    Ref<MatchingOptionsTemplateBehaviour> _template;

    DESCRIBE(MazeTemplateBehaviour, Component, _layout)
};

}
