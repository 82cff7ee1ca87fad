#include "backend/requests/requests.h"
#include "backend/requests/response_cache.h"
#include "backend/tests/at_school.h"

namespace {

class CacheTest : public AtSchool {
protected:
    std::string _heard;

    /// Sends a request, which the school answers with this avatar and code. Returns what the caller hears, in order:
    /// the avatar of each answer, and "done" or "failed".
    std::string Ask(ResolutionMode mode, const char* avatar, int code = 200)
    {
        _heard.clear();
        _door.Say("avatar", "{\"_statusCode\":" + std::to_string(code) + ",\"_entity\":[\"" + avatar + "\"]}");
        PromiseInput<std::vector<std::string>> input{
            Requests::Content::GetAvatars(),
            [this](const auto& answer) { _heard += (answer._entity ? answer._entity->at(0) : "-") + " "; }, mode,
            [](const auto& answer) { return answer.IsGood(); }};
        QirelPromiseResolver::Resolve(input,
                                      [this](bool isGood, ErrorType) { _heard += isGood ? "done " : "failed "; });
        RunUntilAnswered();
        _door.Spoil(school::Fault::None);
        return _heard;
    }
};

}

TEST_F(CacheTest, EachModeWithAndWithoutKeptAnswer)
{
    using enum ResolutionMode;
    const struct {
        ResolutionMode mode;
        const char* second; // the first time it is always "a done "
    } cases[] = {
        {Network, "b done "},          {MemoryIfNoNetwork, "a done "}, {MemoryImmediate, "a done b "},
        {PrefsIfNoNetwork, "a done "}, {PrefsImmediate, "a done b "},  {MemoryImmediate | ReturnOnceOnly, "a done "},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(int(c.mode));
        QirelPromiseResolver::ClearData();
        _client->SetBuildType(BuildType::Staging);
        _client->SetBuildType(BuildType::Production); // forgets the settings
        EXPECT_EQ(Ask(c.mode, "a"), "a done ");
        EXPECT_EQ(Ask(c.mode, "b"), c.second);
    }
}

TEST_F(CacheTest, ARefusedAnswerIsHeardButNotKept)
{
    EXPECT_EQ(Ask(ResolutionMode::MemoryIfNoNetwork, "a", 400), "- failed ");
    EXPECT_EQ(Ask(ResolutionMode::MemoryIfNoNetwork, "b"), "b done ");
    EXPECT_EQ(Ask(ResolutionMode::MemoryImmediate, "c", 400), "b done - ");
    EXPECT_EQ(Ask(ResolutionMode::MemoryIfNoNetwork, "d"), "b done ");
}

/// Returns a request that always goes to the school. Each answer adds "answer " to `heard`.
template <class T>
static PromiseInput<T> Wish(RequestFor<T> request, std::string& heard)
{
    return {std::move(request), [&heard](const ResponseMessage<T>&) { heard += "answer "; }, ResolutionMode::Network,
            [](const ResponseMessage<T>& answer) { return answer.IsGood(); }};
}

TEST_F(CacheTest, SeveralAreDoneOnceAllHaveAnswered)
{
    for (const int firstCode : {200, 400}) {
        _heard.clear();
        _door.Say("avatar", "{\"_statusCode\":" + std::to_string(firstCode) + ",\"_entity\":[]}");
        _door.Say("rewards", "{\"_statusCode\":200,\"_entity\":{}}");
        QirelPromiseResolver::Resolve([this](bool isGood, ErrorType) { _heard += isGood ? "done" : "failed"; },
                                      Wish(Requests::Content::GetAvatars(), _heard),
                                      Wish(Requests::RewardSystem::GetRewards(1001), _heard));
        RunUntilAnswered();
        EXPECT_EQ(_heard, firstCode == 200 ? "answer answer done" : "answer answer failed");
    }
}
