#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "games/draw_to_feed/drawing_manager.h"
#include "games/draw_to_feed/level.h"
#include "games/draw_to_feed/records.h"
#include "games/host/store/game_constants.h"

namespace HLPConstant {
inline constexpr int TOTAL_LEVEL = 10;
inline ThisSitting<int> CURRENT_LEVEL; // counts from 0
}

namespace draw_to_feed {

using namespace HLPConstant;

inline ThisSitting<int> HintedLevel; // the number of the level that is played with its hint; 0: none

/// A line of text that disappears by itself.
class Toast final : public Component {
public:
    void Say(std::string_view text);

private:
    Needed<Text> _infoText;
    DESCRIBE(Toast, Component, _infoText)
};

/// Plays one level, from loading it to the popup at its end.
class GameController final : public Singleton<GameController> {
public:
    int LevelNumber() const { return _levelNumber; } // counts from 1, as in records.h and HintedLevel
    Level& CurrentLevel() const { return *_currentLevel; }
    float UsedInkFraction() const { return InkHelper::Fraction(_usedInk, _limitInk); }

    void getHint();
    void setHintAndReload(); // doesn't reload the level, but shows the hint when the level starts the next time
    void screenShotAni();
    void showToast(std::string_view text) { _toast->Say(text); }

private:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void loadLevel();
    void LayOutField();
    Routine ServeFood();
    bool MayHaveHint();
    void showTutorial();
    void onTouchMove();
    void onTouchUp();
    void ShowInk(float left);
    void onCharacterMeetTarget();
    void onCharacterMeetEdges();
    void showWinDialog();
    void Lose(int reportedLevel);
    Object& PlayEffect(const Object& effect, Point3 at);

    std::vector<Ref<Object>> _levels;
    Needed<DrawingManager> _drawingManager;
    Needed<CharacterTrigger> _edges;
    Needed<Object> _effectTargetShow, _effectTargetShow2, _effectTargetHide, _effectTargetBomb, _effectCharacterBomb;
    Needed<Text> _levelText, _inkNumber;
    Needed<Slider> _inkBar;
    Needed<Object> _highLightHint;
    Needed<Toast> _toast;

    Ref<Level> _currentLevel;
    int _levelNumber = 1;
    int _limitInk = 100, _usedInk = 0, _inkWithStroke = 0;
    bool _isReleased = false, _isDecided = false;

    DESCRIBE(GameController, Singleton<GameController>, _levels, _drawingManager, _edges, _effectTargetShow,
             _effectTargetShow2, _effectTargetHide, _effectTargetBomb, _effectCharacterBomb, _levelText, _inkNumber,
             _inkBar, _highLightHint, _toast, getHint, setHintAndReload, screenShotAni)
};

}
