#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// What the targets of a scene say to a right answer.
class DragTemplateSoundContainer final : public Component {
public:
    static inline Ref<DragTemplateSoundContainer> _instance; // the one made last
    void PlayAnswer(int id) const;

private:
    void OnCreate() override { _instance = this; }

    Clip _success;
    std::vector<Clip> _clipsSizeOrLength; // by the answer's id

    DESCRIBE(DragTemplateSoundContainer, Component, _success, _clipsSizeOrLength)
};
