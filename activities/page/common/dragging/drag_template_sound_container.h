#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

/// The sounds that a scene's targets play for right answers: one common sound, and a voice for each answer.
class DragTemplateSoundContainer final : public Component {
public:
    static inline Ref<DragTemplateSoundContainer> _instance; // the container that was made last
    void PlayAnswer(int id) const;

private:
    void OnCreate() override { _instance = this; }

    Clip _success;
    std::vector<Clip> _clipsSizeOrLength; // the voices; the index is the answer's id

    DESCRIBE(DragTemplateSoundContainer, Component, _success, _clipsSizeOrLength)
};
