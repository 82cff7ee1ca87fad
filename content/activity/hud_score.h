#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// The score of the word games.
class HudScore final : public Component {
public:
    void SetScoreWithEffect(std::string_view newTxt);

    Needed<Text> _scoreTxt;

private:
    Ref<Object> _scoreObject; // bounces once when the score changes
    float _scoreEffectDelay = 0.5f;

    DESCRIBE(HudScore, Component, _scoreObject, _scoreTxt, _scoreEffectDelay, SetScoreWithEffect)
};
