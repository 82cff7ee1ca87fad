#include "activities/page/common/tests/playing_pages.h"
#include "engine/draw/camera.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/sound/speaker.h"
#include "templates/tracing/letter_kit/writing_handler.h"
#include "templates/tracing/tests/wobbling.h"
#include <algorithm>

using namespace tracing;

class LetterKit : public PlayingPages {};

TEST_F(LetterKit, SpriteButtonsLeadThroughTheAlphabet)
{
    const std::string before(Scenes::Current());
    Scenes::Load("AlphabetMenu");
    Wait(0.5);
    Look("menu");
    for (const bool plays : {false, true}) {
        Tap("Music");
        Wait(0.1);
        EXPECT_EQ(General::instance()->Get<Speaker>()->IsPlaying(), plays);
    }
    Hand::Drag(Hand::Middle(Seen("Letter-0")), Hand::Middle(Seen("Letter-0")) + Point{0, 300});
    Wait(0.1);
    EXPECT_EQ(Scenes::Current(), "AlphabetMenu") << "sliding off cancels";

    Tap("Letter-1");
    Wait(0.2);
    EXPECT_EQ(The<WritingHandler>().Item().NameText(), "ba");
    Look("writing");
    Tap("Previous");
    Wait(0.1);
    const Object& alif = The<WritingHandler>().Item();
    Hand::Stroke({Hand::PlaceOf(alif, {0, 480, 0}), Hand::PlaceOf(alif, {0, -480, 0})});
    Wait(0.1);
    EXPECT_EQ(WritingHandler::currentLetterIndex, 1);
    Tap("Erase");
    for (int letter = 1; letter < 28; ++letter) {
        EXPECT_EQ(Scenes::Current(), "AlphabetWriting");
        Tap("Next");
        Wait(0.1);
    }
    EXPECT_EQ(Scenes::Current(), "AlphabetMenu");
    General::instance()->Destroy();
    Scenes::Load(before);
}

TEST_F(LetterKit, ThingsFitTheScreenAndTheBackKeyLeadsToTheMenu)
{
    const std::string before(Scenes::Current());
    Scenes::Load("AlphabetWriting");
    Wait(0.5);
    Pack("Kit/ByAspect", R"({ "place": [3, 3, 2], "tracing.Responsive": {} })");
    Pack("Kit/ByParts", R"({ "tracing.Responsive": { "scaleType": "PERCENTAGE", "responsiveMode": "UPDATE" } })");
    const Object &byAspect = Copy(*Packed("Kit/ByAspect"), nullptr), &byParts = Copy(*Packed("Kit/ByParts"), nullptr);
    Wait(0.1);
    EXPECT_LT(Distance(byAspect.WorldPosition(), Point3{0, 0, 2}), 0.01f);
    EXPECT_NEAR(byAspect.Scale()._y, Camera::Main()->Aspect(), 0.01);
    EXPECT_NEAR(byParts.Scale()._y, 0.768, 0.01);

    Seen("Letters").Find<Animator>("WinDialog")->SetBool("isFadingIn", true);
    Wait(0.2);
    Tap("Praise");
    Wait(0.2);
    EXPECT_FALSE(Shows("Praise"));

    Do("key Escape");
    Wait(0.2);
    EXPECT_EQ(Scenes::Current(), "AlphabetMenu");
    General::instance()->Destroy();
    Scenes::Load(before);
}

TEST_F(LetterKit, EveryLetterCanBeWrittenAgainAfterErasing)
{
    const std::string before(Scenes::Current());
    WritingHandler::currentLetterIndex = 0;
    Scenes::Load("AlphabetWriting");
    Wait(0.5);
    const auto write = [](const Object& letter, size_t part) {
        const Object& way = *letter.Find("Guide" + std::to_string(part) + "/Way");
        std::vector<Point> line;
        for (size_t i = 0; i < way.ChildCount(); ++i)
            line.push_back(Hand::Middle(way.Child(i)));
        line.erase(std::unique(line.begin(), line.end()), line.end());
        line.size() > 1 ? Hand::Stroke(line, Hasty) : Hand::Tap(line[0]);
        Wait(0.05);
    };
    for (int index = 0; index < 28; ++index) {
        ASSERT_EQ(WritingHandler::currentLetterIndex, index);
        const Object& letter = The<WritingHandler>().Item();
        const size_t parts = PartsOf(letter).size();
        for (size_t part = 0; part + 1 < parts; ++part)
            write(letter, part);
        Tap("Erase");
        Wait(0.05);
        EXPECT_EQ(Seen("Strokes").ChildCount(), 0u);
        for (size_t part = 0; part < parts; ++part)
            write(letter, part);
    }
    Wait(0.2);
    EXPECT_EQ(Scenes::Current(), "AlphabetMenu");
    General::instance()->Destroy();
    Scenes::Load(before);
}

TEST_F(LetterKit, AButtonWithoutAMessageOnlyWarnsAndTheBackKeySendsItsOwn)
{
    const std::string before(Scenes::Current());
    WritingHandler::currentLetterIndex = 0;
    Scenes::Load("AlphabetWriting");
    Wait(0.5);
    Pack("Kit/Mute", R"({ "tag": "UIButton", "place": [0, 7.2, 0], "Sprite": {}, "BoxCollider": { "size": [1, 1] },
        "tracing.Button_Tracing": {}, "tracing.InputsHandler": { "escapeEventName": "LoadTheNextLetter" } })");
    const Object& mute = Copy(*Packed("Kit/Mute"), nullptr);
    Wait(0.1);
    const int errors = ErrorCount();
    testing::internal::CaptureStderr();
    Hand::Tap(Hand::Middle(mute));
    Wait(0.1);
    EXPECT_NE(testing::internal::GetCapturedStderr().find("empty message on <i>Mute</i>click"), std::string::npos);
    EXPECT_EQ(ErrorCount(), errors) << "nothing is sent, so no receiver is missed";

    Do("key Escape");
    Wait(0.2);
    EXPECT_EQ(WritingHandler::currentLetterIndex, 1);
    General::instance()->Destroy();
    Scenes::Load(before);
}
