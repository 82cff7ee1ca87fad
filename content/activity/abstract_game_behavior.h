#pragma once
#include "content/activity/abstract_activity.h"
#include "content/activity/game_controls.h"
#include "engine/scene/data.h"
#include "engine/storage/bundle.h"

namespace engine {
class LivePicture;
}

/// The part of AbstractGameBehavior that doesn't depend on the type of the input. It makes the game's world: all the
/// game's objects, which come in a bundle.
class GameActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;
    void OnCorrectAttempt(Action then = nullptr) override; // counts the attempt and shows the score
    void OnWrongAttempt(Action then = nullptr) override;

    Ref<GameControls> GameUI; // the game's control panel; set by the template

protected:
    void PrepareDownloadables() override; // asks for the bundle named after the content type
    void LoadBundle();                    // makes the game from that bundle
    void OnDestroy() override;

    /// The name of the bundle, and of the world in it. If a game has several worlds, the template sets this name, then
    /// calls AddBundleFromName.
    std::string _bundleName;
    Bundle _assetBundle;
    Ref<Object> _game; // made from the bundle's object named _bundleName, some time after LoadBundle()

private:
    void HideBackgrounds();
    void ShowWorldInWindow();
    /// Shows a live picture of the world if the game is opened over a film or book, which covers the world itself.
    Ref<LivePicture> _worldPicture;
    std::vector<Ref<Object>> _hiddenBackgrounds;

    DESCRIBE(GameActivity, ActivityBase, _worldPicture)
};

/// Base of the word games. Each brings a world of its own, in a bundle named after its content type.
template <class T>
class AbstractGameBehavior : public AbstractActivity<T, GameActivity> {
    using Activity = AbstractActivity<T, GameActivity>;
    DESCRIBE(AbstractGameBehavior, Activity)
};
