#include "content/activity/hud_score.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"

COMPONENT(HudScore);

void HudScore::SetScoreWithEffect(std::string_view newTxt)
{
    Tween::ScaleTo(_scoreTxt->Owner(), 0.5f, _scoreEffectDelay).Then([this, text = std::string(newTxt)] {
        _scoreTxt->SetText(text);
        Tween::ScaleTo(_scoreTxt->Owner(), 1, _scoreEffectDelay);
        if (_scoreObject)
            Tween::Punch(*_scoreObject, 0.3f, 0.5f, 1, 1);
    });
}
