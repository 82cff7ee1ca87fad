#include "activities/page/common/tests/playing_pages.h"
#include "engine/scene/scenes.h"
#include "engine/sound/speaker.h"
#include "templates/tracing/letter_kit/writing_handler.h"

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
