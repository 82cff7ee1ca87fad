#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace matching {

class MatchingOptionsTemplateBehaviour;

/// Two mazes at most; if the second is wrong too, its right ways are shown.
class MazeTemplateBehaviour final : public Component {
public:
    bool CanPlay(const MatchingOptionsTemplateBehaviour& owner) const;
    Routine Play(Ref<MatchingOptionsTemplateBehaviour> owner); // up to the feedback

private:
    Answer<bool> PlayBoard(); // all lines right?
    void OnPathFinished(bool isRight);
    Routine DrawAllPathsOneByOne();

    Needed<Object> _layout; // copied for each board
    Ref<Object> _board;
    Ref<MatchingOptionsTemplateBehaviour> _template;

    DESCRIBE(MazeTemplateBehaviour, Component, _layout)
};

}
