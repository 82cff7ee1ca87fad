#pragma once
#include "engine/text/text.h"
#include "engine/ui/image.h"

namespace tracing {

/// Shows how long the child takes to write a numeral: a bar gets shorter, and at first three stars are lit, later two,
/// then one. The app neither saves these stars nor reports them to the school.
class Progress final : public Component {
public:
    void SetProgress(float seconds);

    int starsNumber = 3;

private:
    Picture starOn, starOff;
    std::vector<Ref<Image>> levelStars;
    Ref<Image> progressImage;

    DESCRIBE(Progress, Component, starOn, starOff, levelStars, progressImage)
};

class Timer final : public Component {
public:
    void Stop() { Component::Stop(_steps); }
    void Reset();

    int timeInSeconds = 0;

private:
    void OnCreate() override { Reset(); }
    void Step();

    Ref<Text> uiText;
    Ref<Progress> progress;
    float timeCounter = 0;
    Ref<Job> _steps;

    DESCRIBE(Timer, Component, uiText, progress)
};

}
