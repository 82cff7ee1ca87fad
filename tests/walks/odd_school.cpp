// Plays a child's day at many schools. Each of them leaves out one member of its answers, or sends something odd in its
// place, such as a number instead of a text. SHARE=2/4 visits every fourth school, ONLY=_status only those where this
// member is odd.
#include "backend/records/assessments.h"
#include "backend/records/free_play.h"
#include "backend/records/login.h"
#include "engine/scene/errors.h"
#include "engine/storage/json_names.h"
#include "engine/storage/one_of.h"
#include "tests/driver/share.h"
#include "tests/walks/walk.h"
#include <filesystem>
#include <unistd.h>

namespace {

namespace fs = std::filesystem;

/// A copy of the sample school, but with its own manners.json. This file changes what the school sends to the app (see
/// school/server/manners.h). Create the copy before the school opens.
struct MannersFolder {
    const fs::path _folder = fs::temp_directory_path() / ("odd" + std::to_string(getpid()));
    MannersFolder()
    {
        fs::create_directories(_folder);
        for (const auto& entry : fs::directory_iterator("school"))
            fs::create_symlink(fs::absolute(entry.path()), _folder / entry.path().filename());
        setenv("SCHOOL", _folder.c_str(), 1);
    }
    ~MannersFolder() { fs::remove_all(_folder); }
};

struct Oddity {
    std::string _member, _value; // what is sent as this member; if empty, the member is left out
};

class OddSchool : private MannersFolder, public Walk {
protected:
    void Take(const school::Manners& manners) const
    {
        school::WriteFile(_folder / "manners.json", ToJson(manners, {._leaveOutEmpty = false}));
    }

    /// Odd values for a member of this kind, such as another number.
    static std::vector<std::string> OddValues(const Kind& kind)
    {
        switch (kind._sort) {
        case Sort::Bool: return {"1"};
        case Sort::Int: return {"\"3\"", "-1", "7"};
        case Sort::Text:
        case Sort::Enum: return {"7"};
        case Sort::Optional: return OddValues(*kind._element);
        default: return {};
        }
    }
    void Add(const Kind& kind)
    {
        if (!kind._members)
            return kind._element && !IsOneOf(kind) ? Add(*kind._element) : void();
        for (const Member& member : kind._members()) {
            const auto isKnown = [&](const Oddity& odd) { return odd._member == member._name; };
            if (!member._kind || std::ranges::any_of(_oddities, isKnown))
                continue;
            std::vector<std::string> values = OddValues(*member._kind);
            values.insert(values.begin(), {"", "null"});
            for (std::string& value : values)
                _oddities.push_back({std::string(member._name), std::move(value)});
            Add(*member._kind);
        }
    }

    /// A part of the child's day, as commands for the driver. `_needed` names the members without which the app can't
    /// know what to show, such as the list of a lesson's contents. If one of them is odd, the commands may fail, but
    /// the app must not break.
    struct Part {
        std::vector<std::string> _commands, _needed;
    };
    const std::vector<Part> _day = {
        {{"until Card/Next showing", "wait 1", "tap Card", "until \"Content 0/Next\" showing", "wait 1",
          "tap \"Content 0\"", "until \"Content 0\" gone"},
         {"_contents", "_contentId", "_incompleteDeliverables"}},
        {{"until Qirelora showing", "wait 1", "tap Qirelora", "until Count/Number showing"}, {"_category"}},
        {{"until Play showing", "wait 1", "tap Play", "until Games/Path/Way/Term1/Game1 showing",
          "until LoadingUI gone", "wait 1", "tap Games/Path/Way/Term1/Game1", "until SplashHeader showing"},
         // A game without a status is locked. All games are locked until the hour "_endTime".
         {"_allTermGames", "_games", "_gameId", "_availableScreenTime", "_status", "_endTime"}},
        {{"play Assessment_1", "until Begin showing", "wait 2", "tap Begin", "until LTRS0625 showing"}, {}},
    };
    void Live(const Part& part, const std::string& odd)
    {
        constexpr std::string_view WhoItIs[] = {"_user", "_authToken", "_profiles", "_studentId"};
        try {
            Do({"link MARYAM000001", "wait 1"});
            for (const std::string& command : part._commands)
                Do({command});
        } catch (const std::runtime_error& fault) {
            EXPECT_TRUE(std::ranges::count(part._needed, odd) || std::ranges::count(WhoItIs, odd)) << fault.what();
        }
    }
    void Try(const Oddity& odd)
    {
        SCOPED_TRACE(odd._member + " is " + (odd._value.empty() ? "left out" : odd._value));
        const int errors = CaughtErrors();
        school::Manners manners;
        manners._members[odd._member] = odd._value;
        Take(manners);
        for (const Part& part : _day)
            Live(part, odd._member);
        EXPECT_EQ(CaughtErrors(), errors);
        Take({});
        Do({"child MARYAM000001", "forgive"});
    }

    std::vector<Oddity> _oddities;
};

TEST_F(OddSchool, ALackingOrOddMemberHoldsNoChild)
{
    Add(KindOf<LoginInfo>);
    Add(KindOf<BackendResponse::Deliverables>);
    Add(KindOf<BackendResponse::DeliverableEntity>);
    Add(KindOf<BackendResponse::Rewards>);
    Add(KindOf<qirelora::games::rewards::AllGames>);
    Add(KindOf<qirelora::games::rewards::AllowedScreenTime>);
    Add(KindOf<qirelora::content::freeplay::FreePlayDTO>);
    Add(KindOf<BackendResponse::ABAssessment>);
    Add(KindOf<BackendResponse::AssessmentEntity>);
    const char *only = std::getenv("ONLY"), *share = std::getenv("SHARE");
    Share(share ? share : "all").Deal(_oddities);
    for (const Oddity& odd : _oddities)
        if ((!only || odd._member == only) && odd._member != "_statusCode")
            Try(odd);
}

}
