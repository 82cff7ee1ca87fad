#include "content/activity/abstract_game_behavior.h"
#include "content/activity/tests/playing_activity.h"
#include "content/inputs/questions_inputs.h"

namespace {

/// A word game with nothing to play. It only loads its bundle and shows the score.
class GameTrial final : public AbstractGameBehavior<WordsGameInput> {
    void OnDataResolved() override
    {
        AbstractGameBehavior::OnDataResolved();
        GameUI = Find<GameControls>("Score");
        LoadBundle();
    }
    DESCRIBE(GameTrial, AbstractGameBehavior<WordsGameInput>)
};
COMPONENT(GameTrial);

}

TEST_F(PlayingActivity, WordGamesBringTheirWorldAndKeepScore)
{
    _template = "GameTrial";
    Pack("Prefabs/Templates/GameTrial", R"({ "rect": {}, "GameTrial": {}, "children": [
        { "name": "Score", "rect": [200, 100], "Text": { "text": "0" }, 
          "GameControls": { "hudScore": "." }, "HudScore": { "scoreObject": ".", "scoreTxt": "." } } ] })");
    Play(Content("WordsGames_1"));
    RunUntilReady();
    RunUntil([] { return FindObject("wordsgamesbundle") != nullptr; });
    const Object& scenery = *_canvases->_backgroundCanvas;
    EXPECT_FALSE(scenery.IsShown()) << "the world lies behind it";

    for (int i = 0; i < 3; ++i)
        _activity->OnCorrectAttempt();
    _activity->OnWrongAttempt();
    EXPECT_EQ(_activity->Progress().CorrectAttempts(), 3);
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 4);
    Run(0.3f);
    EXPECT_EQ(Seen("Score")->Get<Text>()->Written(), "0") << "it shrinks first";
    Run(0.4f);
    EXPECT_EQ(Seen("Score")->Get<Text>()->Written(), "3");

    _activity->Quit();
    Run(0.1f);
    EXPECT_FALSE(FindObject("wordsgamesbundle"));
    EXPECT_TRUE(scenery.IsShown());
}
