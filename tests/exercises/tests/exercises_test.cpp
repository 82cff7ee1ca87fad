#include "activities/page/common/tests/playing_pages.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_base.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/scene/data.h"
#include "templates/letters_words/composing/tests/pupil.h"

namespace {

const ContentMetadata& ContentOf(std::string_view id)
{
    const ContentMetadata* content = Metadata().GetContentMetadata(id);
    return content ? *content : throw std::runtime_error("the school has no " + std::string(id));
}

void Stroke(const Object& from, const Object& to)
{
    &from == &to ? Hand::Tap(Hand::Middle(from)) : Hand::Drag(Hand::Middle(from), Hand::Middle(to));
}

class Exercise : public PlayingPages, public testing::WithParamInterface<const char*> {};
class FromTheLibrary : public Exercise {};
class AsHomework : public Exercise {};

const auto ById = [](const auto& info) { return std::string(info.param); };

}

TEST_P(FromTheLibrary, OpensByFingerAndIsLeftByBack)
{
    const ContentType type = ContentOf(GetParam())._contentType;
    Open(GetParam(), type == ContentType::DabitStartWith ? ShelfOfLetters
                     : type == ContentType::WordsGames   ? ShelfOfGames
                                                         : ShelfOfActivities);
    const ActivityBase &opened = The<ActivityBase>(),
                       &wanted = *Packed("Prefabs/Templates/" + std::string(NameOfType(type)))->Get<ActivityBase>();
    EXPECT_TRUE(typeid(opened) == typeid(wanted));
    Wait(10);
    Tap("Back");
    WaitUntil([] { return !ContentPlayProgressHandler::IsPlaying(); });
}

INSTANTIATE_TEST_SUITE_P(, FromTheLibrary,
                         testing::Values("ComposeWords_2", "AnalyzeWords_2", "WritingSentence_2", "Dash_3",
                                         "DashShortSound_2", "ShapeEndLetter_29", "Emphasis_7", "LetterSelection_41",
                                         "DabIt_1", "DabitStartWith_1", "AdjectiveDab_1", "MasFem_1",
                                         "PronounSelection_1", "MatchingOptions_2", "WordsGames_1", "MCQ_Types",
                                         "MemoryPun_3", "Sorting_2", "PictureOrdering_2"),
                         ById);

TEST_P(AsHomework, IsDoneAtSchoolAfterAFewMistakes)
{
    OpenAsHomework(GetParam());
    const Ref<ActivityBase> activity = &The<ActivityBase>();
    Wait(3); // until its first page shows
    Pupil pupil(*activity, ContentOf(GetParam()), &Stroke);
    for (int move = 0; move < 900 && activity; ++move) {
        pupil._isRight = move > 8;
        pupil.Move();
        Wait(0.5);
    }
    WaitUntil([] { return IsDoneAtSchool(GetParam()); });
}

INSTANTIATE_TEST_SUITE_P(, AsHomework,
                         testing::Values("ComposeWords_1", "AnalyzeWords_1", "WritingSentence_1", "Dash_1",
                                         "DashShortSound_1", "ShapeEndLetter_1", "Emphasis_1", "LetterSelection_1",
                                         "DabIt_1", "DabitStartWith_1", "AdjectiveDab_1", "MasFem_1",
                                         "PronounSelection_1"),
                         ById);
