#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "games/hexa_puzzle/block_shape.h"
#include "games/hexa_puzzle/localization.h"
#include "games/hexa_puzzle/profile.h"
#include "games/hexa_puzzle/ui_controller.h"

namespace hexa_puzzle {

/// Two steps on a small board of its own, each with a marked line and the shapes that fill it.
class Tutorial final : public Component {
    void OnStart() override
    {
        _tray->OnShapePlacedEvent.Add(this, [this](int lines, int) { OnShapePlaced(lines); });
        // If no shape fits and no line is complete, the child can't go on. Then the step begins again.
        _tray->OnNothingFits.Add(this, [this] {
            if (_tray->_takesShapes)
                BeginStep(true);
        });
        BeginStep(true);
    }
    void BeginStep(bool onANewBoard)
    {
        const GameModeSettings& settings = GamePlaySettings::Read().tutorialModeSettings;
        GamePlay& board = *_tray->_board;
        const bool isFirst = tutorialStep == 1;
        if (onANewBoard)
            board.GenerateBoard(settings);
        for (Block* cell : board.allCells)
            cell->SetHighlight((isFirst ? cell->ColumnIdL : cell->RowId) == 3);
        boardHighlightImage->SetAngle(isFirst ? 60 : 0);
        _tray->PrepareShapeContainer(settings, isFirst ? tutorialBlockShapes_1 : tutorialBlockShapes_2, false);
        txtTutorialText2->SetText("");
        txtTutorialText2->Owner().Hide(); // the first text is alone in the middle
        FadeIn(*txtTutorialText1, isFirst ? "txtTutorial1" : "txtTutorial3");
        if (isFirst)
            After(1, [this] { _showsHand = true; });
    }
    void OnFrame() override { shapeDragHandImage->SetShown(_showsHand && !_tray->_held); }
    void FadeIn(Text& text, std::string_view tag)
    {
        SetTextWithTag(text, tag);
        text.SetOpacity(0);
        Tween::FadeTo(text.Owner(), 1, 0.3f);
        Stop(_speaking);
        _speaking = Start(SayWhenSeen(std::string(tag)));
    }
    Routine SayWhenSeen(std::string tag)
    {
        // Half a second after the start, the popup with the daily gems may open in front of the tutorial.
        co_await Seconds(0.6f);
        co_await Until([this] { return UIController::Instance().Peek() == Owner()._name; });
        UIController::Instance().Say(tag);
    }
    void OnShapePlaced(int lines)
    {
        constexpr float Clearing = 4 * 0.03f;
        _showsHand = false;
        if (tutorialStep == 1 && txtTutorialText2->Written().empty()) {
            txtTutorialText2->Owner().Show();
            FadeIn(*txtTutorialText2, "txtTutorial2");
        }
        if (lines == 0)
            return;
        _tray->_takesShapes = false;
        After(Clearing + 1, [this] { TutorialStepCompleted(); });
    }
    void TutorialStepCompleted()
    {
        if (++tutorialStep == 2)
            return BeginStep(false);
        Stop(_speaking);
        _lesson->Hide();
        tutorialCompletePopup->Show();
        GameStore::Set("tutorialShown", 1);
        UIController::Instance().Say("txtTutorialDone");
    }
    void Continue()
    {
        if (TakePress())
            UIController::Instance().LoadGamePlay(UIController::Instance().cachedSelectedMode);
    }

    Needed<BlockShapesController> _tray;
    std::vector<ShapeInfo> tutorialBlockShapes_1, tutorialBlockShapes_2;
    Needed<Object> _lesson, boardHighlightImage, shapeDragHandImage, tutorialCompletePopup;
    Needed<Text> txtTutorialText1, txtTutorialText2;
    int tutorialStep = 1;
    bool _showsHand = false; // until the first shape is placed
    Ref<Job> _speaking;

    DESCRIBE(Tutorial, Component, _tray, tutorialBlockShapes_1, tutorialBlockShapes_2, _lesson, boardHighlightImage,
             shapeDragHandImage, tutorialCompletePopup, txtTutorialText1, txtTutorialText2, Continue)
};

COMPONENT(Tutorial);

}
