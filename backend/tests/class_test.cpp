#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/tests/at_school.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include <algorithm>
#include <fmt/format.h>

using namespace BackendResponse;
using enum BackendResponse::DeliverableStatus;

namespace {

/// A piece of work that is assigned to a child, and how far the child has got in it.
struct Card {
    std::string _content;
    DeliverableStatus _status = ASSIGNED;
    bool IsLike(const char* kind) const { return _content.starts_with(kind); }
};

/// A class of 25, as its tablets talk to the school. The second week repeats the first one.
class ClassOf25 : public AtSchool {
protected:
    ClassOf25()
    {
        const std::vector<std::string> week = {"Lesson_ba",    "Assessment_1", "Lesson_mim", "Assessment_3", "Lesson_3",
                                               "Assessment_4", "GRBook_1",     "GRBook_2",   "GRBook_3"};
        school::Student plan;
        plan._weeks = {{"new", week}, {"again", week}};
        Write("plans/class", ToJson(plan, {._leaveOutEmpty = true}));
        for (int child = 0; child < Children; ++child)
            Write(fmt::format("children/child{}", child), R"({"_learns": "class"})");
        std::vector<Card> cards;
        for (const std::string& content : plan.Assigned())
            cards.push_back({content});
        _cards.assign(Children, cards);
    }
    ~ClassOf25() override { Time::SetUtc(Time::UnscaledNow()); }
    void Write(const std::string& name, const std::string& text) const
    {
        school::WriteFile(_folder + "/kept/" + name + ".json", text);
    }

    /// The laptop and the tablets were switched off overnight.
    void BeginDay()
    {
        Time::SetUtc(Time::Utc() + 24 * 3600);
        const std::string address = _school._address;
        _school = school::School("school", _folder + "/kept");
        _school._address = address;
        ReopenSettings();
    }
    bool SignIn(int child)
    {
        for (const school::Account& account : _school.Accounts())
            if (account._file.ends_with(fmt::format("/child{}.json", child))) {
                _child = account._students[0]._studentId;
                SignInAs(_child);
                return true;
            }
        return false;
    }
    template <class T>
    T Ask(RequestFor<T> request)
    {
        std::optional<T> got;
        Backend::Dispatch(std::move(request), [&](const ResponseMessage<T>& answer) { got = answer._entity; });
        RunUntilAnswered();
        EXPECT_TRUE(got);
        return got.value_or(T());
    }

    /// Fetches the work for the home screen, and checks that it is exactly what is still to be done.
    std::vector<DeliverableDTO> ComeHome(const std::vector<Card>& cards)
    {
        std::vector<DeliverableDTO> found;
        for (const auto& week : Ask(Requests::Deliverables::GetDeliverables(_child))._incompleteDeliverables)
            found.insert(found.end(), week._contents.begin(), week._contents.end());
        std::vector<std::string> isThere, isMeant;
        for (const DeliverableDTO& card : found)
            isThere.push_back(fmt::format("{} {}", card._contentId, EnumName(card._deliverableStatus)));
        for (const Card& card : cards)
            if (card._status != FINISHED)
                isMeant.push_back(fmt::format("{} {}", card._content, EnumName(card._status)));
        EXPECT_EQ(isThere, isMeant);
        return found;
    }

    /// Plays the next `steps` items of a lesson or book, or answers the next `steps` questions of a test.
    void Work(const DeliverableDTO& task, Card& card, size_t steps)
    {
        const bool isTest = card.IsLike("Assessment"), isBook = card.IsLike("GRBook");
        const size_t before = card._status == STARTED ? 1 : 0;
        if (!before && isBook)
            Ask(Requests::Deliverables::PostGuidedReadingDeliverableStatus(STARTED, task._payload));
        else if (!before)
            Ask(Requests::Deliverables::PostNormalDeliverableStatus(STARTED, 0, task._payload));
        const size_t all = isTest ? Answer(card._content, before, steps) : Play(task, isBook, before, steps);
        card._status = before + steps < all ? STARTED : FINISHED;
        if (isTest)
            Ask(Requests::Deliverables::PostNormalDeliverableStatus(card._status, 60, task._payload));
    }
    size_t Play(const DeliverableDTO& task, bool isBook, size_t before, size_t steps)
    {
        const DeliverableEntity path = Ask(isBook ? Requests::Lessons::GetGRDeliverableActivities(_child, task)
                                                  : Requests::Lessons::GetNormalDeliverableActivities(_child, task));
        const std::vector<DeliverableContent>& items = path._deliverableContents;
        for (size_t i = 0; i < items.size(); ++i) {
            EXPECT_EQ(items[i]._status == ContentProgress::COMPLETED, i < before) << task._id << " item " << i;
            if (i < before || i >= before + steps)
                continue;
            if (items[i]._contentId.starts_with("Assessment"))
                Answer(items[i]._contentId, 0, 100);
            Ask(isBook ? Requests::Lessons::PutGuidedReadingDeliverableContentProgress(30, items[i]._payload)
                       : Requests::Lessons::PostNormalDeliverableContentProgress(items[i]._payload));
        }
        if (path._deliverableAssociatedEne)
            Ask(Requests::Lessons::PostEnEStatus({1, 1, "MemoryPun_1", std::to_string(_child)}));
        return items.size();
    }
    size_t Answer(const std::string& test, size_t before, size_t steps)
    {
        const auto questions =
            Ask(Requests::Lessons::GetAssessmentQuestions(_child, test, AssessmentType::BASE_LINE))._questions;
        for (size_t i = 0; i < questions.size(); ++i) {
            EXPECT_EQ(questions[i]._status == ContentProgress::COMPLETED, i < before) << test << " question " << i;
            if (i < before || i >= before + steps)
                continue;
            AssessmentQuestionsProgressEntity answer;
            answer._payload = questions[i]._payload;
            answer._isAnswerCorrect = true;
            answer._timeSpent = 10;
            Ask(Requests::Lessons::PostAssessmentQuestionsProgress({answer}));
        }
        return questions.size();
    }

    /// Plays one day: finishes the book and the test that were left unfinished the day before, does a whole lesson, and
    /// begins another book and another test.
    void Learn(std::vector<Card>& cards)
    {
        const std::vector<DeliverableDTO> found = ComeHome(cards);
        const size_t Whole = 100;
        const auto work = [&](auto isNext, size_t steps) {
            const auto card = std::ranges::find_if(cards, isNext);
            const auto isOpen = [](const Card& each) { return each._status != FINISHED; };
            if (card != cards.end())
                Work(found[size_t(std::count_if(_morning.begin(), _morning.begin() + (card - cards.begin()), isOpen))],
                     *card, steps);
        };
        _morning = cards;
        for (int i = 0; i < 2; ++i)
            work([](const Card& card) { return card._status == STARTED; }, Whole);
        for (const auto& [kind, steps] : {std::pair("Lesson", Whole), {"GRBook", 1}, {"Assessment", 1}})
            work([&](const Card& card) { return card._status == ASSIGNED && card.IsLike(kind); }, steps);
    }
    void ExpectExactRecord(const std::vector<Card>& cards)
    {
        const school::Kept kept = _school.KeptOf(_child);
        EXPECT_EQ(kept._tasks.Count(), cards.size());
        EXPECT_EQ(kept._assessments.Count(), 8u) << "six tests, and two in a lesson";
        for (const auto& [work, task] : kept._tasks) {
            const bool isTest = work.starts_with("Assessment");
            EXPECT_EQ(task._status, FINISHED) << work;
            EXPECT_EQ(task._enrichment.Count(), work.starts_with("Lesson_3")) << work;
            EXPECT_EQ(task._times, isTest) << work;
            EXPECT_EQ(task._seconds, isTest ? 120 : 0) << work;
            for (const auto& [id, item] : task._contents)
                EXPECT_EQ(item._times, 1) << work << " " << id;
        }
        for (const auto& [test, answers] : kept._assessments)
            for (const auto& [id, answer] : answers._questions)
                EXPECT_EQ(answer._seconds, 10) << test << " " << id;
    }

    static constexpr int Children = 25;
    std::vector<std::vector<Card>> _cards; // one list for each child
    std::vector<Card> _morning;
    int64_t _child = 0;
};

}

TEST_F(ClassOf25, FindsEachMorningWhatItsTeacherMeant)
{
    for (int day = 0; day < 10; ++day) {
        BeginDay();
        for (int child = 0; child < Children; ++child) {
            SCOPED_TRACE(fmt::format("day {}, child {}", day, child));
            const bool isIll = (child + day) % 7 == 0;
            if (isIll)
                continue;
            ASSERT_TRUE(SignIn(child));
            Learn(_cards[size_t(child)]);
            ASSERT_FALSE(HasFailure());
        }
    }
    for (int child = 0; child < Children; ++child) {
        SCOPED_TRACE(child);
        ASSERT_TRUE(SignIn(child));
        EXPECT_TRUE(ComeHome(_cards[size_t(child)]).empty());
        ExpectExactRecord(_cards[size_t(child)]);
    }
}
