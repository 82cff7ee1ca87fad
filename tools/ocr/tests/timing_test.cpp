#include "engine/capture/mp3.h"
#include "engine/sound/clip_source.h"
#include "engine/sound/speaker.h"
#include "engine/sound/test_media.h"
#include "engine/ui/devices/hand.h"
#include "tools/ocr/tests/at_book_desk.h"
#include <fmt/format.h>

using namespace ocr;
using testing::IsSubstring;

namespace {

/// Page 1 of the sample is open, with its six words and its voice.
class Timing : public BookTool {
protected:
    void SetUp() override
    {
        BookTool::SetUp();
        OpenScans();
        Narrate(1);
        Work("FindWords/ThisPage");
    }
    static std::vector<WordInfo> Words() { return Saved("duck").pages[1].words; }
    static Speaker& Voice() { return *Editor().Get<Speaker>(); }
};

}

TEST_F(Timing, TapsAtHalfSpeedAreSecondsOfTheClipAndMarkersChangeTheWords)
{
    Do("tap Speeds/Half\ntap Record\nwait 1\nexpect Marker1 gone\nkey Space\nwait 3\nkey Space\nwait 1\nkey "
       "Space\nwait 0.4");
    Picture("tapping");
    Do("until Marker1 showing");
    EXPECT_NEAR(Words()[0].t, 1.0, 0.06);
    EXPECT_NEAR(Words()[1].t, 1.5, 0.09);
    EXPECT_EQ(Words()[2].t, 0);
    EXPECT_EQ(Voice().Pitch(), 1);

    const auto agree = [](std::string_view button) {
        Do(fmt::format("tap {}\nwait 0.6\ntap First\nwait 0.6", button));
    };
    Do("tap Spread\nwait 0.6\ntap Second\nwait 0.6");
    EXPECT_NEAR(Words()[1].t, 1.5, 0.09) << "they were timed by hand";
    agree("Spread");
    const float length = Voice().GetClip().Seconds();
    const std::vector<WordInfo> spread = Words();
    EXPECT_FLOAT_EQ(spread[3].t, 0.5f + (length - 0.5f) / 2);
    Do("tap Controls/Play\nwait 0.2\ntap Player/Timeline\nwait 0.1");
    EXPECT_NEAR(Voice().Position(), length / 2, 0.3);
    Do("tap Controls/Stop");
    Do("drag Marker2 to Marker6");
    EXPECT_NEAR(Words()[1].t, spread[2].t, 0.02) << "a quarter of four steps";

    Do("keydown X\ntap Marker1\nkeyup X\nwait 0.6");
    Picture("question");
    Do("tap First\nwait 0.6\ntap Marker4");
    EXPECT_EQ(std::tuple(Words()[0].y, Words()[0].t, Words()[0].wrd),
              std::tuple(spread[3].y, spread[0].t, spread[0].wrd));
    Do("keydown D\ntap Marker5\nkeyup D\nwait 0.6\ntap First\nwait 0.6\nexpect Marker6 gone");
    EXPECT_EQ(Words()[4].x, spread[5].x);

    Do("keydown G\ntap Marker5\nkeyup G\ntap Across/MuchLess\ntap Width/More\ntap Down/More\ntap "
       "Height/MuchMore");
    Picture("box");
    Do("tap AddWord\ntap BoxEditor/Form/Done\nexpect Marker6 showing");
    EXPECT_EQ(Words()[4].x, spread[5].x - 10);
    EXPECT_EQ(Words()[4].w, spread[5].w + 1);
    EXPECT_EQ(Words()[4].y, spread[5].y + 1);
    EXPECT_EQ(Words()[4].h, spread[5].h + 10);

    Do("tap Marker6\nkeydown G\ntap Marker6\nkeyup G\ntap Number/Less");
    EXPECT_EQ(TextOf("BoxEditor/Form/Title"), "Box of word 5");
    EXPECT_EQ(Words()[5].x, spread[5].x - 10);
    EXPECT_GE(Words()[5].t, Words()[4].t);
    Do("tap Number/MuchMore\ntap BoxEditor/Form/Done");
    EXPECT_EQ(Words()[4].x, spread[5].x - 10);

    Do("tap ShowWords\nuntil CutOut showing\nwait 0.2");
    Picture("cut_out");
    Do("tap TimeWord\ntap Controls/Pause\nwait 0.3\nexpect silence\ntap Controls/Play\nuntil Flash showing");
    agree("Record");
    Do("tap Thumbnail2\nkey Space\nwait 0.3\nexpect silence\ntap Thumbnail1\nwait 0.2");
    agree("Spread");
    agree("Narration/Remove");
    Do("expect Timeline gone");
    EXPECT_EQ(Words()[3].t, 0);
}

TEST_F(Timing, ABoxIsDraggedToItsPlaceAndSizedByItsCorners)
{
    Do("tap Spread");
    const std::vector<WordInfo> found = Words();
    Do("drag Words/Word3 to Words/Word6");
    const WordInfo moved = Words()[2];
    EXPECT_NEAR(moved.x, found[5].x, 2);
    EXPECT_NEAR(moved.y, found[5].y, 2);
    EXPECT_EQ(std::tuple(moved.w, moved.h, moved.wrd), std::tuple(found[2].w, found[2].h, found[2].wrd));
    EXPECT_GT(moved.t, 0);
    EXPECT_EQ(moved.t, found[2].t) << "its time stays";
    EXPECT_EQ(TextOf("BoxEditor/Form/Title"), "Box of word 3");

    const Object& box = Seen("Words/Word3");
    const Point corner{3 - box.Size()._x / 2, 3 - box.Size()._y / 2}, way{-60, -40};
    Hand::Drag(Hand::PlaceOf(box, corner), Hand::PlaceOf(box, corner + way), 0.25f);
    Do("wait 0.1");
    Picture("sized");
    const WordInfo sized = Words()[2];
    EXPECT_NEAR(sized.w, moved.w + 60, 2);
    EXPECT_NEAR(sized.h, moved.h + 40, 2);
    EXPECT_NEAR(sized.x + sized.w / 2, moved.x + moved.w / 2, 2) << "the other corner stays";
    EXPECT_NEAR(sized.y - sized.h / 2, moved.y - moved.h / 2, 2);

    Do("drag Words/Word3 to BookName\ndrag Words/Word3 to Thumbnail0");
    EXPECT_EQ(Words()[2].y, sized.h / 2) << "none leaves the page";
    EXPECT_EQ(Words()[2].x, sized.w / 2);
}

TEST_F(Timing, AnActivityIsTurnedRoundAndTakenAwayAgain)
{
    const auto activity = [] { return Saved("duck").pages[1].activity; };
    Do("tap AddPopup\nuntil Right/Paper/Icon/Play showing");
    const bool wasLeft = activity().isLeft;
    Do("tap OnTheLeft");
    EXPECT_NE(activity().isLeft, wasLeft);
    EXPECT_EQ(activity().pos.x, 1);
    Do("tap Kind/Remove\nexpect Right/Paper/Icon/Play gone");
    EXPECT_EQ(activity().pos.x, 0);

    Do("tap Left/Side");
    EXPECT_EQ(Editor().PageNum(), 2);
    Do("tap Right/Side");
    EXPECT_EQ(Editor().PageNum(), 1);
}

TEST_F(Timing, APhonesRecordingBecomesAnMp3AndOtherFilesAreRefused)
{
    const std::string phones = DataFolder() + "memo.mp3", none = DataFolder() + "none.mp3";
    ASSERT_NO_FATAL_FAILURE(MakeMedia("-f lavfi -i sine=441:d=1 -f ipod " + phones));
    Files::Write(none, "<html>not found</html>");
    Do("tap Thumbnail2");
    Choose(none, "Attach");
    EXPECT_PRED_FORMAT2(IsSubstring, "no recording", Message());
    Choose(phones, "Attach");
    Do("until Timeline showing");
    EXPECT_TRUE(PlaysEverywhere(Content(Draft{"duck"}.File(NarrationName(2)))));
}

TEST_F(Timing, AMessageSaysWhatIsMissingForTheTimes)
{
    Do("tap Thumbnail2\ntap FindTimes/ThisPage");
    EXPECT_EQ(Message(), "This page has no narration yet");
    Narrate(2);
    Work("FindTimes/ThisPage");
    EXPECT_EQ(Message(), "Page 2 stayed unchanged: its words have to be found first");
}

TEST_F(Timing, TheVoiceTimesTheWordsUnlessItIsTooLong)
{
    Work("FindTimes/AllPages");
    const std::vector<WordInfo> timed = Words();
    for (size_t n = 1; n < timed.size(); ++n)
        EXPECT_GT(timed[n].t, timed[n - 1].t + 0.2) << n;
    Picture("timed");
    Do("tap FindWords/AllPages\nwait 0.6\ntap Second\nwait 0.6\nexpect Progress gone");
    EXPECT_EQ(Words()[3].t, timed[3].t);

    Do("tap ShowPreview\nwait 0.2");
    Picture("closed");
    Do("tap Forward\ntap Forward\nuntil Lit showing\nwait 2");
    EXPECT_GT(Seen("Page/Words").ChildCount(), 1u);
    EXPECT_GT(Seen("Page/Words").WorldPosition()._x, Seen("Stage").WorldPosition()._x);
    Picture("preview");
    Do("tap Backward\nwait 0.3\nexpect silence\ntap Backward\ntap Backward\nexpect Turning/Number text Cover\nkey "
       "Escape");
    Do("tap ShowReader\nwait 0.3\ntap Listen\nstroke 500 700 1800 700\nuntil WordBox showing\nwait 1");
    Picture("reader");
    Do("tap Reader/Back\nwait 0.3\nwait 0.3\nexpect silence");

    const auto agree = [] {
        Do("tap FindTimes/ThisPage\nwait 0.6\ntap First\nwait 0.7\nuntil Progress gone\nwait 0.1");
    };
    Do("tap FindTimes/ThisPage\nwait 0.6\ntap Second\nwait 0.6\ntap AddWord\ntap BoxEditor/Form/Done");
    agree();
    EXPECT_EQ(Message(), "Page 1 stayed unchanged: 6 of 7 words were heard");
    EXPECT_EQ(Words()[3].t, timed[3].t);

    Files::Write("Books/duck/page-1.mp3", ToMp3({8000, 1, std::vector<int16_t>(8000 * 60 + 80)}));
    agree();
    EXPECT_PRED_FORMAT2(IsSubstring, "1 minute limit", Message());
    EXPECT_EQ(Words()[3].t, timed[3].t);
    Do("forgive");
}
