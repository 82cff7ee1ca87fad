#pragma once
#include "content/activity/abstract_activity.h"
#include "content/activity/hud_score.h"
#include "engine/scene/data.h"
#include "engine/storage/bundle.h"

/// What the word games have in common, whatever their input is.
class GameActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;
    void OnCorrectAttempt(IActivityOption* option, Action) override; // counts by itself and shows the score
    void OnWrongAttempt(IActivityOption* option, Action) override;

protected:
    void PrepareDownloadables() override;
    void LoadBundle(); // and makes the game from it
    void OnDestroy() override;

    Ref<HudScore> _score; // of the controls in use

private:
    std::string _bundleName;
    Bundle _assetBundle;
    Ref<Object> _game;

    DESCRIBE(GameActivity, ActivityBase)
};

/// Base of the game-like templates: they bring a world of their own in a bundle named after their content type.
template <class T>
class AbstractGameBehavior : public AbstractActivity<T, GameActivity> {
    using Activity = AbstractActivity<T, GameActivity>;
    DESCRIBE(AbstractGameBehavior, Activity)
};
