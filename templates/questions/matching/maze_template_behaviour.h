#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace matching {

class MatchingOptionsTemplateBehaviour;

/// Plays a maze. If the child joins wrong items, a second maze follows. If the child makes mistakes there, too, the
/// right paths are shown.
class MazeTemplateBehaviour final : public Component {
public:
    bool CanPlay(const MatchingOptionsTemplateBehaviour& owner) const;
    Routine Play(Ref<MatchingOptionsTemplateBehaviour> owner); // `owner` gives the spoken feedback afterwards

private:
    Answer<bool> PlayBoard(); // returns true if all lines are right
    void OnPathFinished(bool isRight);
    Routine DrawAllPathsOneByOne();

    Needed<Object> _layout; // copied for each board
    Ref<Object> _board;
    Ref<MatchingOptionsTemplateBehaviour> _template;

    DESCRIBE(MazeTemplateBehaviour, Component, _layout)
};

}
