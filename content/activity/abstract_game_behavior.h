#pragma once
#include "content/activity/abstract_activity.h"
#include "content/activity/game_controls.h"
#include "engine/scene/data.h"
#include "engine/storage/bundle.h"

namespace engine {
class LivePicture;
}

/// What all word games share. It loads the game's world, that is all objects of the game, from a bundle, and counts the
/// attempts. Derive a game from AbstractGameBehavior below, which also reads the game's input.
class GameActivity : public ActivityBase {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;
    void OnCorrectAttempt(Action then = nullptr) override; // counts the attempt and shows the score
    void OnWrongAttempt(Action then = nullptr) override;

    Ref<GameControls> GameUI; // the game's control panel; set by the derived class

protected:
    /// Adds the bundle to the files that are fetched. The bundle is named after the content type.
    void PrepareDownloadables() override;
    void LoadBundle(); // copies the game's world from the bundle into _game; call this in OnDataResolved()
    void OnDestroy() override;

    /// The name of the bundle, and also of the object in the bundle that is the game's world.
    ///
    /// PrepareDownloadables() sets this name. If your game has several worlds, each in its own bundle, override that
    /// function. Don't call the base class's version: set _bundleName and call AddBundleFromName(_bundleName) instead.
    std::string _bundleName;
    Bundle _assetBundle;
    Ref<Object> _game; // the game's world; null until LoadBundle() has made it, which takes a while

private:
    void HideBackgrounds();
    void ShowWorldInWindow();
    /// A live picture of the game's world. This picture is shown only if an interactive film or book has opened the
    /// game in a window. The film or book then covers the world itself, so the window shows this picture instead.
    Ref<LivePicture> _worldPicture;
    std::vector<Ref<Object>> _hiddenBackgrounds;

    DESCRIBE(GameActivity, ActivityBase, _worldPicture)
};

/// Base of the word games. T is the type of the game's input. Each game has a world of its own, in a bundle named after
/// its content type.
template <class T>
class AbstractGameBehavior : public AbstractActivity<T, GameActivity> {
    using Activity = AbstractActivity<T, GameActivity>;
    DESCRIBE(AbstractGameBehavior, Activity)
};
