#include "content/activity/activity_option.h"
#include "content/activity/activity_template.h"
#include "content/activity/template_canvases.h"
#include "content/feedback/reading_popup.h"
#include "content/inputs/questions_inputs.h"
#include "content/inputs/template_progress.h"
#include "content/progress/assessment.h"
#include "content/progress/vain_tries.h"
#include "content/tests/at_home.h"
#include "core/pictures/image_download_handler.h"
#include "engine/net/http.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/second_tap.h"
#include "engine/ui/slider.h"
#include "shell/boot/app_launcher.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/scene_manager.h"
#include "templates/letters_words/composing/tests/pupil.h"
#include "templates/questions/matching/tests/joining.h"
#include "templates/questions/memory/memory_game_card.h"
#include <fmt/format.h>

namespace {

class Assessment : public AtHome {
protected:
    Assessment() : _audio(&Copy(*Packed("core/audio/AudioManager"), nullptr)), _pictures(&Make("Pictures", nullptr))
    {
        _pictures->Add<ImageDownloadHandler>();
    }
    ~Assessment() override
    {
        Http::PretendOffline = false;
        AppLauncher::AssessmentBankAssessment.reset();
        _audio->Destroy();
        _pictures->Destroy();
    }

    static const ContentMetadata& Content(std::string_view id) { return *Metadata().GetContentMetadata(id); }
    void Open(const std::string& id)
    {
        if (id == "Assessment_1") { // assigned directly, not as a part of a lesson
            BackendResponse::DeliverableDTO assigned = Lesson();
            assigned._contentId = id;
            Handler::GetHandler(assigned, {}).Play();
        } else if (id == "Assessment_4")
            Handler::GetSummativeHandler(Content(id), {}).Play();
        else if (id.starts_with("AB-")) {
            const auto picked = std::make_shared<BackendResponse::Assessment>();
            picked->_assessmentId = id;
            AppLauncher::AssessmentBankAssessment = picked;
            Handler::GetAssessmentBankHandler(id, {}).Play();
        } else
            Handler::GetHandler(Lesson(), Item(id), {}).Play();
        RunUntilIn("TemplateScene");
        _answered = nullptr;
    }
    /// Ends the play like a crash: nothing of it is left, and nobody is told.
    void Kill()
    {
        SceneManager::_instance().PushScene(StudentScene());
        RunUntilIn("DeliverablesScene");
    }

    // ---- what the child sees ----

    static Object* Layers()
    {
        return AppLauncher::runningObject ? AppLauncher::runningObject->Parent()->Parent() : nullptr;
    }
    static Object* Seen(std::string_view name)
    {
        if (const Object* layers = Layers())
            for (const Graphic* graphic : layers->GetAllBelow<Graphic>())
                if (graphic->Owner().NameText() == name)
                    return &graphic->Owner();
        return nullptr;
    }
    static IActivityTemplate* Question()
    {
        const auto inner = Layers() ? Layers()->Child(1).Get<TemplateCanvases>() : nullptr;
        return inner ? inner->_contentCanvas->GetBelow<IActivityTemplate>() : nullptr;
    }
    static std::string Pages() { return std::string(Seen("Pages")->Get<Text>()->Written()); }
    std::string Message() const
    {
        RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
        return Says("Message");
    }

    // ---- what the child does ----

    static void Stroke(const Object& from, const Object& to)
    {
        const Point start{from.WorldPosition()._x, from.WorldPosition()._y};
        const Point end{to.WorldPosition()._x, to.WorldPosition()._y};
        while (!SecondTap::IsHeardAt(start)) // a tap too soon after another one would be ignored
            Run(0.02f);
        Input::InjectDown(start);
        for (int step = 1; step <= 4; ++step) {
            Run(0.02f);
            Input::InjectMove(Lerp(start, end, float(step) / 4));
        }
        Run(0.02f);
        Input::InjectUp();
        Run(0.05f);
    }
    static void Press(std::string_view name)
    {
        RunUntil([name] { return Seen(name); });
        Run(0.3f);
        Stroke(*Seen(name), *Seen(name));
    }
    void AwaitQuestion()
    {
        RunUntil([this] { return Question() && Question() != _answered.Get(); });
        RunUntilAnswered();
        Run(2.5f);
        if (Seen("Begin"))
            Press("Begin");
    }
    static void Drop(bool isRight)
    {
        for (const Ref<IActivityOption>& option : Question()->ActivityOptions())
            if (option && option->IsCorrect == isRight)
                return Stroke(dynamic_cast<Component&>(*option).Owner(), *Seen("Slot"));
    }
    /// Templates other than multiple choice are played in their own tests; here they just end with a right answer.
    bool Answer(bool isRight)
    {
        if (Seen("ListenFirst")) {
            Press("Play");
            RunUntil([] { return !Seen("ListenFirst"); });
        }
        _answered = Question();
        if (dynamic_cast<Component*>(Question())->Owner().NameText() != "MCQ")
            return Question()->Finish(), true;
        const auto isOver = [] { return Question()->Progress().PlayStatus == GameplayProgress::Complete; };
        while (!isOver() && !HasFailure()) {
            Drop(isRight);
            RunUntil([&] { return isOver() || CanvasGroup::TakesTouches(*Seen("Shelf")); });
        }
        return isRight;
    }
    void RetryOnline()
    {
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        Run(0.5f);
        Http::PretendOffline = false;
        Tap("Retry");
        RunUntil([] { return !UIManager::IsShowingUI<NoInternetPopup>(); });
    }
    static void RunUntilEnded()
    {
        RunUntil([] { return !Handler::IsPlaying(); });
    }

    /// Checks that the school learns that the assessment is done. The app reports this together with its next request,
    /// so this function makes one.
    void ExpectDone(const std::string& id)
    {
        Http::PretendOffline = false;
        Run(0.1f);
        School().GetDeliverables();
        RunUntilAnswered();
        EXPECT_TRUE(Kept()._contents.Has(id));
    }

    /// Returns the answers that the school has received, in their order, for example "Assessment_1.1 right;".
    std::string AtTheSchool(const std::string& id) const
    {
        std::string told;
        const school::Kept kept = _school.KeptOf(Maryam);
        if (const auto answers = kept._assessments.Find(id))
            for (const auto& [question, answer] : answers->_questions)
                told += Told(question, answer._right);
        return told;
    }
    static std::string Told(const std::string& question, bool isRight)
    {
        return question + (isRight ? " right;" : " wrong;");
    }

    Ref<IActivityTemplate> _answered;

private:
    Ref<Object> _audio, _pictures;
};

struct Sample {
    const char* _id;
    bool _goesOn; // resumes where it was left
    bool _hasFinishButton;
};
class EveryKind : public Assessment, public testing::WithParamInterface<Sample> {
protected:
    static bool IsLast()
    {
        bool isLast = false;
        const auto& id = IAssessment::_currentQuestionId;
        const auto check = [&](const AssessmentInput* input) {
            isLast = input->_assesmentQuestions.back()._questionId == id;
        };
        if (const auto assessment = AppLauncher::AssessmentBankAssessment.get()) {
            bool isThere = false;
            Metadata().GetTemplateMetadata(assessment,
                                           [&](const AssessmentInput* input) { check(input), isThere = true; });
            RunUntil([&] { return isThere; });
        } else
            check(Metadata().GetTemplateMetadata<AssessmentInput>(Content(GetParam()._id)));
        return isLast;
    }
};

}

TEST_P(EveryKind, TheSchoolHasExactlyTheAnswersWhateverHappensBetween)
{
    const auto [id, goesOn, hasFinishButton] = GetParam();
    Open(id);
    AwaitQuestion();
    const std::string first = IAssessment::_currentQuestionId;
    std::string given = Told(first, Answer(false));
    AwaitQuestion();
    Kill();
    EXPECT_EQ(AtTheSchool(id), given);

    Open(id);
    if (!goesOn)
        given.clear();
    for (int n = goesOn, isLast = false; !isLast && !HasFailure(); ++n) {
        AwaitQuestion();
        const std::string question = IAssessment::_currentQuestionId;
        EXPECT_EQ(question == first, n == 0);
        if (hasFinishButton) {
            EXPECT_TRUE(Pages().starts_with(std::to_string(n + 1) + "/")) << Pages();
        }
        isLast = IsLast();
        // Every second answer can't be sent. For the others, the school's reply is lost.
        if (n % 2)
            Http::PretendOffline = true;
        else
            _door.Spoil(school::Fault::Cut, "progress");
        given += Told(question, Answer(n % 3 != 2));
        RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
        Run(3);
        EXPECT_EQ(Question(), _answered.Get()) << "it waits for the school";
        RetryOnline();
    }
    if (hasFinishButton) {
        RunUntil([] { return Seen("AllAnswered"); });
        Http::PretendOffline = true; // all answers have been sent; the report that the assessment is done can wait
        Press("Finish");
        RunUntilEnded();
        Run(1);
        if (UIManager::IsShowingUI<NoInternetPopup>())
            RetryOnline();
        Http::PretendOffline = false;
    }
    RunUntilEnded();
    RunUntilAnswered();
    EXPECT_EQ(AtTheSchool(id), given);
}

INSTANTIATE_TEST_SUITE_P(Samples, EveryKind,
                         testing::Values(Sample{"Assessment_1", true, true}, Sample{"Assessment_2", false, true},
                                         Sample{"Assessment_3", false, false}, Sample{"Assessment_4", true, true},
                                         Sample{"AB-1", true, true}, Sample{"AB-2", true, true}));

TEST_F(Assessment, ASharedRecordingIsHeardOnceAndToItsEnd)
{
    Open("Assessment_1");
    for (int i = 0; i < 3; ++i) {
        AwaitQuestion();
        EXPECT_FALSE(Seen("Play") || Seen("ListenFirst") || Seen("Back"));
        Answer(true);
    }
    AwaitQuestion();
    Press("Play");
    Run(2);
    Press("Play");
    Drop(true);
    EXPECT_EQ(Question()->Progress().TotalAttempts(), 0);
    EXPECT_FALSE(Seen("Player")->GetBelow<Slider>()->_usable);
    Answer(true);

    AwaitQuestion();
    EXPECT_FALSE(Seen("ListenFirst"));
    Press("Play");
    EXPECT_TRUE(Seen("ListenFirst"));
    Press("Play");
    EXPECT_FALSE(Seen("ListenFirst"));
}

TEST_F(Assessment, AnOrderMadeByFingerReachesTheSchool)
{
    const auto askOnly = [this](const std::string& id, ContentType type) {
        auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content(id))->_assesmentQuestions;
        std::erase_if(questions, [type](const auto& asked) { return asked._assessmentQuestionType != type; });
        Handler::GetSummativeHandler(Content(id), {}).Play();
        AwaitQuestion();
        return questions.at(0)._questionId;
    };
    const auto allOf = [](std::string_view name) {
        auto found = Layers()->GetAllBelow<Graphic>();
        std::erase_if(found, [name](const Graphic* graphic) { return graphic->Owner().NameText() != name; });
        return found;
    };

    const std::string sentence = askOnly("Assessment_4", ContentType::Sorting);
    const auto* words = Metadata().GetTemplateMetadata<SortingTemplateInput>(Content("Sorting_Question"));
    Stroke(allOf("Place")[0]->Owner(), allOf("Place")[1]->Owner()); // Submit works only after a drag
    Run(0.8f);
    size_t place = 0;
    for (const std::string& key : words->_sortingInputItems[0]._sortingOptions) {
        const auto word = *std::ranges::find(Question()->ActivityOptions(), key, &IActivityOption::OptionKey);
        Stroke(dynamic_cast<Component&>(*word).Owner(), allOf("Place")[place++]->Owner());
        Run(0.8f);
    }
    Press("Submit");
    RunUntil([] { return Seen("AllAnswered"); });
    EXPECT_EQ(AtTheSchool("Assessment_4"), Told(sentence, true));
    Kill();

    const std::string story = askOnly("Assessment_5", ContentType::PictureOrdering);
    const auto* pictures = Metadata().GetTemplateMetadata<PictureOrderingInput>(Content("PictureOrdering_1"));
    place = allOf("Target").size();
    for (const std::string& key : pictures->_inputItems[0]._sortingOptions) { // from the end to the beginning
        Stroke(*Seen(key), allOf("Target")[--place]->Owner());
        Run(0.6f);
    }
    RunUntil([] { return Seen("AllAnswered"); });
    EXPECT_EQ(AtTheSchool("Assessment_5"), Told(story, false));
}

TEST_F(Assessment, PairsJoinedByFingerReachTheSchool)
{
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_3"))->_assesmentQuestions;
    std::erase_if(questions, [](const auto& q) { return q._assessmentQuestionType != ContentType::MatchingOptions; });
    const std::string lines = questions.at(0)._questionId, maze = questions.at(1)._questionId;
    const auto awaitBoard = [] {
        Run(0.2f);
        RunUntil([] { return !Seen("Blocker"); });
    };
    for (const bool endsRight : {false, true}) { // a wrong board has some right lines, too
        Open("Assessment_3");
        AwaitQuestion();
        _answered = Question();
        matching::JoinDots({0, 1, 3, 2});
        awaitBoard();
        matching::JoinDots(endsRight ? matching::Partners{0, 1, 2, 3} : matching::Partners{1, 0, 2, 3});
        AwaitQuestion();
        matching::WalkMaze({0, 2, 1});
        awaitBoard();
        matching::WalkMaze(endsRight ? matching::Partners{0, 1, 2} : matching::Partners{1, 0, 2});
        RunUntilEnded();
        RunUntilAnswered();
        EXPECT_EQ(AtTheSchool("Assessment_3"), Told(lines, endsRight) + Told(maze, endsRight));
        Run(1);
    }
}

TEST_F(Assessment, CardsTurnedByFingerReachTheSchool)
{
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_5"))->_assesmentQuestions;
    std::erase_if(questions, [](const auto& q) { return q._assessmentQuestionType != ContentType::MemoryOpposite; });
    Handler::GetSummativeHandler(Content("Assessment_5"), {}).Play();
    AwaitQuestion();
    auto cards = Layers()->GetAllBelow<memory::MemoryGameCard>();
    std::ranges::stable_sort(cards, {}, &memory::MemoryGameCard::Pair);
    for (const size_t card : {0u, 2u, 0u, 1u, 2u, 3u, 4u, 5u}) {
        RunUntil([&] { return Hand::CanReach(cards[card]->Owner()); });
        Hand::Tap(Hand::Middle(cards[card]->Owner()));
    }
    RunUntil([] { return Seen("AllAnswered"); });
    EXPECT_EQ(AtTheSchool("Assessment_5"), Told(questions.at(0)._questionId, true));
    const school::Kept kept = _school.KeptOf(Maryam);
    EXPECT_EQ(kept._assessments.Find("Assessment_5")->_questions.Find(questions[0]._questionId)->_attempts, 4);
}

TEST_F(Assessment, DoneBeforeGoesOnAfterAQuestionThatIsAnsweredOnlyOnce)
{
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_4"))->_assesmentQuestions;
    std::erase_if(questions, [](const auto& q) { return q._assessmentQuestionType != ContentType::ScanPhoto; });
    questions.push_back(questions[0]);
    Handler::GetHandler(Content("Assessment_4"), {}).Play();
    AwaitQuestion();
    EXPECT_EQ(Pages(), "1/2");
    _answered = Question();
    Press("Back");
    EXPECT_EQ(_answered->Progress().CorrectAttempts(), 1) << "the teacher has its photo";
    AwaitQuestion();
    EXPECT_EQ(Pages(), "2/2");
}

TEST_F(Assessment, OfTheBankWaitsForTheNetworkToOpen)
{
    Http::PretendOffline = true;
    Open("AB-1");
    RetryOnline();
    AwaitQuestion();
    const std::string first = IAssessment::_currentQuestionId;
    Answer(true);
    AwaitQuestion();
    EXPECT_EQ(AtTheSchool("AB-1"), Told(first, true));
}

TEST_F(Assessment, LettersAndWordsAnsweredByFingerReachTheSchool)
{
    using enum ContentType;
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_5"))->_assesmentQuestions;
    std::erase_if(questions,
                  [](const auto& asked) { return !std::ranges::count(Pupil::Known, asked._assessmentQuestionType); });
    ASSERT_EQ(questions.size(), 13u);
    Handler::GetSummativeHandler(Content("Assessment_5"), {}).Play();
    std::string given;
    for (const auto& asked : questions) {
        SCOPED_TRACE(NameOfType(asked._assessmentQuestionType));
        AwaitQuestion();
        _answered = Question();
        Pupil pupil(*Question(),
                    Content(Metadata().GetAssessmentQuestion(asked._questionStatmentId)._contentMetadataId), Stroke);
        pupil._isRight = !IsOneOf(asked._assessmentQuestionType, AnalyzeWords, ShapeEndLetter);
        for (int moves = 0; _answered && _answered->Progress().PlayStatus != GameplayProgress::Complete; ++moves) {
            ASSERT_LT(moves, 300);
            pupil.Move();
            Run(0.5f);
        }
        given += Told(asked._questionId, pupil._isRight);
    }
    Press("Finish");
    RunUntilEnded();
    EXPECT_EQ(AtTheSchool("Assessment_5"), given);
}

TEST_F(Assessment, IsNotPlayedWithoutTheSchoolsRecords)
{
    for (const auto& [code, key] : {std::pair{312, "KEY_API_ISSUE"}, {471, "KEY_ASSESSMENT_COMPLETED_ALREADY"}}) {
        _door.Say("/questions", fmt::format(R"({{"_statusCode": {}}})", code));
        Open("Assessment_4");
        EXPECT_EQ(Message(), Localized(key));
        EXPECT_FALSE(Question());
        Run(0.5f);
        Tap("Ok");
        RunUntilIn("DeliverableContentsScene");
        Run(0.5f);
    }

    Http::PretendOffline = true; // its files are on the device by now
    Open("Assessment_4");
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    EXPECT_FALSE(Question());
    RetryOnline();
    AwaitQuestion();
}

TEST_F(Assessment, OpensWhateverNumberTheSchoolGivesIt)
{
    _door.Say("/questions", R"({"_statusCode": 200, "_entity": {"_assessmentId": "77"}})");
    Open("Assessment_2");
    AwaitQuestion();
}

TEST_F(Assessment, LeftFromInsideAQuestionReportsNoAnswer)
{
    Open("Assessment_3");
    AwaitQuestion();
    Press("Back");
    RunUntilIn("DeliverableContentsScene");
    EXPECT_EQ(AtTheSchool("Assessment_3"), "");
    EXPECT_FALSE(Kept()._contents.Has("Assessment_3"));
}

TEST_F(Assessment, ThatNobodyReportsStillComesToItsEnd)
{
    Handler::GetHandler(Content("Assessment_2"), {}).Play();
    for (int i = 0; i < 4; ++i) {
        AwaitQuestion();
        Answer(true);
    }
    Press("Finish");
    RunUntilEnded();
    EXPECT_EQ(AtTheSchool("Assessment_2"), "");
}

TEST_F(Assessment, IsPlayedWithoutAChild)
{
    School()._currentStudent.reset();
    Handler::GetHandler(Content("Assessment_2"), {}).Play();
    AwaitQuestion();
    Answer(true);
    AwaitQuestion();
    EXPECT_TRUE(Pages().starts_with("2/"));
}

TEST_F(Assessment, NamesAQuestionThatTheSchoolDidNotListByItsPage)
{
    _door.Say("/questions", R"({"_statusCode": 200, "_entity": {}})");
    Open("Assessment_2");
    AwaitQuestion();
    IAssessment::QuestionsProgress sent;
    AppLauncher::runningObject->Get<IAssessment>()->_assessmentProgressListener.Add(
        nullptr, [&](const IAssessment::QuestionsProgress* answers, bool) { sent = *answers; });
    Answer(false);
    RunUntil([&] { return !sent.empty(); });
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]._contentId, "Assessment_2_0");
    EXPECT_EQ(sent[0]._attemptCount, 2);
    EXPECT_FALSE(sent[0]._isAnswerCorrect);
}

TEST_F(Assessment, StepsAsideForAQuestionThatRecordsTheChild)
{
    const auto speakers = [] {
        return std::ranges::count(Layers()->GetAllBelow<Graphic>(), "Instruction",
                                  [](const Graphic* graphic) { return graphic->Owner().NameText(); });
    };
    const auto openWithReading = [&](const std::string& id) {
        auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content(id))->_assesmentQuestions;
        questions[0]._assessmentQuestionType = ContentType::Reading;
        questions[0]._questionStatmentId = "Assessment_4_3";
        Open(id);
        AwaitQuestion();
        EXPECT_TRUE(Seen("Back")) << "of its own header, in " << id;
        EXPECT_EQ(speakers(), 1) << id;
        EXPECT_TRUE(Pages().starts_with("1/")) << id;
    };
    openWithReading("Assessment_2"); // a formative assessment; Assessment_4 is summative
    Kill();
    openWithReading("Assessment_4");
    Answer(true);

    AwaitQuestion();
    EXPECT_FALSE(Seen("Back"));
    EXPECT_EQ(speakers(), 1);
    EXPECT_TRUE(Pages().starts_with("2/"));
    Press("Reading");
    EXPECT_TRUE(Layers()->GetBelow<ReadingPopup>()) << "this one has a text to read";
}

TEST_F(Assessment, EndsWithAPopupWhereAQuestionCantBePlayedOrThereIsNone)
{
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_2"))->_assesmentQuestions;
    questions[0]._questionStatmentId = "lost";
    ++_errorsExpected;
    for (int times = 0; times < 2; ++times) {
        Open("Assessment_2");
        EXPECT_EQ(Message(), Localized("KEY_DATA_ISSUE"));
        Run(0.5f);
        Tap("Ok");
        RunUntilIn("DeliverableContentsScene");
        EXPECT_FALSE(Kept()._contents.Has("Assessment_2"));
        questions.clear();
    }
}

TEST_F(Assessment, CountsInItsLessonWithTheLastAnswer)
{
    for (const auto& [id, isOnline] : {std::pair{"Assessment_2", true}, {"Assessment_zah", false}}) {
        SCOPED_TRACE(id);
        auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content(id))->_assesmentQuestions;
        questions.resize(1);
        Open(id);
        AwaitQuestion();
        Http::PretendOffline = !isOnline;
        Answer(true);
        RunUntil([&] { return Seen("AllAnswered") || UIManager::IsShowingUI<NoInternetPopup>(); });
        EXPECT_FALSE(Kept()._contents.Has(id));
        Kill();
        ExpectDone(id);
        EXPECT_EQ(AtTheSchool(id), Told(questions[0]._questionId, true));
    }
}

TEST_F(Assessment, ThatTheSchoolTakesForDoneHoldsNoLesson)
{
    for (const auto& [id, refused] :
         {std::pair{"Assessment_2", "/questions"}, {"Assessment_zah", "assessment-question"}}) {
        SCOPED_TRACE(refused);
        _door.Say(refused, R"({"_statusCode": 471})");
        Open(id);
        if (*refused != '/') {
            AwaitQuestion();
            Answer(true);
        }
        EXPECT_EQ(Message(), Localized("KEY_ASSESSMENT_COMPLETED_ALREADY"));
        Run(0.5f);
        Tap("Ok");
        RunUntilEnded();
        ExpectDone(id);
    }
}

TEST_F(Assessment, WithAnUnknownQuestionHoldsNoLesson)
{
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_4"))->_assesmentQuestions;
    questions.back()._questionStatmentId = "unknown";
    Handler::GetHandler(Lesson(), Item("Assessment_4"), {}).Play();
    EXPECT_EQ(Message(), Localized("KEY_DATA_ISSUE"));
    Run(0.5f);
    Tap("Ok");
    RunUntilIn("DeliverableContentsScene");
    RunUntil([] { return VainTries(Lesson()._id, "Assessment_4").AreEnough(); });
}

TEST_F(Assessment, EndedEarlyStaysOpenAndCanBeDoneWhole)
{
    const auto end = [this](const char* answer) {
        Press("EndEarly");
        RunUntil([] { return UIManager::IsShowingUI<TwoButtonPopup>(); });
        Run(0.5f);
        Tap(answer);
        Run(0.5f);
    };
    auto& questions = Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_3"))->_assesmentQuestions;
    questions.resize(3);
    Open("Assessment_3");
    AwaitQuestion();
    end("First");
    EXPECT_TRUE(Question()) << "a tap by mistake";
    std::string given = Told(IAssessment::_currentQuestionId, Answer(true));
    AwaitQuestion();
    end("Second");
    RunUntilEnded();
    RunUntilAnswered();
    EXPECT_EQ(AtTheSchool("Assessment_3"), given);
    EXPECT_FALSE(Kept()._contents.Has("Assessment_3"));

    Open("Assessment_3");
    for (int n = 0; n < 3; ++n) {
        AwaitQuestion();
        if (n == 0) // a strict school keeps the first answer
            _door.Say("assessment-question", R"({"_statusCode": 473})");
        const std::string answer = Told(IAssessment::_currentQuestionId, Answer(true));
        given += n ? answer : "";
    }
    RunUntilEnded();
    EXPECT_FALSE(UIManager::IsShowingUI<OneButtonPopup>());
    RunUntilAnswered();
    EXPECT_EQ(AtTheSchool("Assessment_3"), given);
    EXPECT_TRUE(Kept()._contents.Has("Assessment_3"));
}

TEST_F(Assessment, AsksWithEveryTemplateThatMayBeAQuestion)
{
    std::string given;
    Handler::GetSummativeHandler(Content("Assessment_5"), {}).Play();
    for (const auto& asked :
         Metadata().GetTemplateMetadata<AssessmentInput>(Content("Assessment_5"))->_assesmentQuestions) {
        SCOPED_TRACE(NameOfType(asked._assessmentQuestionType));
        AwaitQuestion();
        ASSERT_FALSE(HasFailure() || UIManager::IsShowingUI<OneButtonPopup>());
        EXPECT_EQ(IAssessment::_currentQuestionId, asked._questionId);
        given += Told(asked._questionId, Answer(true));
    }
    Press("Finish");
    RunUntilEnded();
    EXPECT_EQ(AtTheSchool("Assessment_5"), given);
}
