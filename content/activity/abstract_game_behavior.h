#pragma once
#include "content/activity/abstract_activity.h"
#include "content/activity/game_controls.h"
#include "engine/scene/data.h"
#include "engine/storage/bundle.h"

namespace engine {
class LivePicture;
}

/// What the word games have in common, whatever their input is.
class GameActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;
    void OnCorrectAttempt(Action then = nullptr) override; // counts by itself and shows the score
    void OnWrongAttempt(Action then = nullptr) override;

    Ref<GameControls> GameUI; // the panel in use; the template sets it

protected:
    void PrepareDownloadables() override; // the bundle that is named after the content type
    void LoadBundle();                    // and makes the game from it
    void OnDestroy() override;

    std::string _bundleName; // who has several worlds sets it and calls AddBundleFromName
    Bundle _assetBundle;
    Ref<Object> _game; // the bundle's object of that name; there some time after LoadBundle()

private:
    void HideBackgrounds();
    void ShowWorldInWindow();
    Ref<LivePicture> _worldPicture; // hidden; fills the activity where it is played in a window
    std::vector<Ref<Object>> _hiddenBackgrounds;

    DESCRIBE(GameActivity, ActivityBase, _worldPicture)
};

/// Base of the game-like templates: they bring a world of their own in a bundle named after their content type.
template <class T>
class AbstractGameBehavior : public AbstractActivity<T, GameActivity> {
    using Activity = AbstractActivity<T, GameActivity>;
    DESCRIBE(AbstractGameBehavior, Activity)
};
