#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// The voices that a scene's targets answer with when the child is right.
class DragTemplateSoundContainer final : public Component {
public:
    static inline Ref<DragTemplateSoundContainer> _instance; // the container made last
    void PlayAnswer(int id) const;

private:
    void OnCreate() override { _instance = this; }

    Clip _success;
    std::vector<Clip> _clipsSizeOrLength; // by the answer's id

    DESCRIBE(DragTemplateSoundContainer, Component, _success, _clipsSizeOrLength)
};
