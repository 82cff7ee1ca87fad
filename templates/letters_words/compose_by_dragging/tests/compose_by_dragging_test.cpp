#include "content/activity/tests/playing_activity.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/playable_input.h"
#include <algorithm>

namespace {

class ComposeByDragging : public PlayingActivity {
protected:
    const DragPage& Page(size_t page) const { return _input._dragPages[page]; }
    void Put(std::string_view syllable, size_t place) const
    {
        Drag(*Seen(syllable), *Seen(std::to_string(place)));
        Run(0.3f);
    }
    int Correct() const { return _activity->Progress().CorrectAttempts(); }

    const ContentMetadata& _content = Content("CWDRAG_1"); // two pages of three words
    const ComposeWordsDragInput& _input = *PlayableInput<ComposeWordsDragInput>(_content);
};

}

TEST_F(ComposeByDragging, IsPlayedToTheEnd)
{
    Play(_content);
    RunUntilReady();
    for (size_t page = 0; page < _input._dragPages.size(); ++page) {
        Run(0.3f);
        EXPECT_EQ(_activity->Progress().ActivePage, int(page));
        const std::vector<std::string>& seconds = Page(page)._otherSyllable;
        for (size_t i = 0; i < seconds.size(); ++i) {
            Put("First", i);
            Put(seconds[i], i);
            EXPECT_EQ(Correct(), i + 1 == seconds.size() ? 1 : int(i + 1) * 2) << "a won page is one right answer";
        }
        for (int i = 0; i < 40 && !_reports && _activity->Progress().ActivePage == int(page); ++i)
            Run(0.5f);
    }
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(ComposeByDragging, OnlyWhatFitsStays)
{
    Play(_content);
    RunUntilReady();
    Run(0.3f);
    const std::string &one = Page(0)._otherSyllable[0], &other = Page(0)._otherSyllable[1];
    const struct {
        const char* _why;
        std::string _syllable;
        size_t _place;
        int _correct, _total;
    } cases[] = {
        {"a second syllable waits for the first one", one, 0, 0, 0},
        {"the first syllable begins a word", "First", 0, 1, 1},
        {"only once", "First", 0, 1, 2},
        {"an empty place takes no second syllable", one, 1, 1, 3},
        {"a word", one, 0, 2, 4},
        {"a full place takes nothing", other, 0, 2, 5},
        {"the next word is begun", "First", 1, 3, 6},
        {"a used syllable forms no other word", one, 1, 3, 7},
        {"another does", other, 1, 4, 8},
    };
    for (const auto& [why, syllable, place, correct, total] : cases) {
        Put(syllable, place);
        EXPECT_EQ(Correct(), correct) << why;
        EXPECT_EQ(_activity->Progress().TotalAttempts(), total) << why;
    }
}

TEST_F(ComposeByDragging, AChildWhoIsRefusedTwiceSeesWhichSyllableIsWanted)
{
    Play(_content);
    RunUntilReady();
    Run(0.3f);
    for (const bool beckons : {false, true}) {
        Drag(*Seen(Page(0)._otherSyllable[0]), *Seen("0"));
        float largest = 1;
        for (int frame = 0; frame < 60; ++frame, Run(1 / 60.f))
            largest = std::max(largest, Seen("First")->Scale()._x);
        EXPECT_EQ(largest > 1.05f, beckons);
    }
}
