#include "audio_manager.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/net/http.h"
#include "engine/net/test_server.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "voice_over_handler.h"
#include <algorithm>
#include <filesystem>
#include <gtest/gtest.h>
#include <optional>
#include <thread>
#include <unistd.h>

namespace {
std::string Recording(double seconds) { return ToWav({8000, 1, std::vector<int16_t>(size_t(seconds * 8000), 1000)}); }

struct VoiceOverTest : testing::Test {
    const std::string _folder =
        std::filesystem::temp_directory_path() / ("voice_over_test_" + std::to_string(getpid()));
    TestServer _school{[](const TestServer::Request& request) {
        if (request._path.find("missing") != std::string::npos)
            return TestServer::Answer(404, "<html>missing</html>");
        if (request._path.find("silent") != std::string::npos)
            std::this_thread::sleep_for(std::chrono::milliseconds(500)); // long, as the test's clock runs faster
        if (request._path.find("broken") != std::string::npos)
            return TestServer::Answer(200, "<html>no sound</html>");
        return TestServer::Answer(200, Recording(request._path.find("long") != std::string::npos ? 1 : 0.2));
    }};
    AudioManager* _audio;
    VoiceOverHandler* _voice;
    std::string _heard;

    VoiceOverTest()
    {
        SetDataFolder(_folder);
        ReopenSettings();
        _audio = &Make("AudioManager", nullptr).Add<AudioManager>();
        _voice = &Make("VoiceOver", nullptr).Add<VoiceOverHandler>();
    }
    ~VoiceOverTest() override
    {
        _voice->Owner().DestroyNow();
        _audio->Owner().DestroyNow();
        DeleteAllSettings();
        std::filesystem::remove_all(_folder);
    }
    Action Tell(std::string what)
    {
        return [this, what] { _heard += what + ", "; };
    }
    template <class F>
    static void WaitFor(F isDone)
    {
        for (int i = 0; i < 1000 && !isDone(); ++i) {
            Http::WaitForNews(0.01f);
            while (Workers::AreBusy())
                std::this_thread::yield();
            World::Frame(1 / 60.0);
        }
        EXPECT_TRUE(isDone());
    }
    size_t Fetched(const std::string& path) const
    {
        const auto requests = _school.Requests();
        return size_t(std::count_if(requests.begin(), requests.end(), [&](auto& r) { return r._path == path; }));
    }
};

TEST_F(VoiceOverTest, ACallerIsToldWhenAVoiceHasEndedOrFailed)
{
    _voice->PlayVO("", Tell("none"));
    EXPECT_EQ(_heard, "none, ");
    _voice->PlayVO(_school.Address("/word.wav"), Tell("word"));
    WaitFor([&] { return _audio->IsFeedbackSourcePlaying(); });
    WaitFor([&] { return _heard == "none, word, "; });

    for (const char* path : {"/missing.mp3", "/broken.mp3"}) {
        _heard.clear();
        _voice->PlayVO(_school.Address(path), Tell("failed"));
        WaitFor([&] { return _heard == "failed, "; });
    }
    EXPECT_EQ(Files::List("AudioCache").size(), 1u); // only the word, not the error pages

    _heard.clear();
    Http::PretendOffline = true;
    _voice->PlayWithAudioPlayer(_school.Address("/word.wav"), Tell("cached"), 0.1f);
    WaitFor([&] { return _heard == "cached, "; });
    Http::PretendOffline = false;
    EXPECT_EQ(Fetched("/word.wav"), 1u);
}

TEST_F(VoiceOverTest, ASilentLineHoldsNobodyUpForLong)
{
    const std::string address = _school.Address("/silent.wav");
    const double began = Time::Now();
    _voice->PlayVO(address, Tell("without"));
    while (_heard.empty() && Time::Now() < began + 60)
        World::Frame(1 / 60.0);
    EXPECT_EQ(_heard, "without, ");
    EXPECT_LT(Time::Now() - began, 8);
    const std::string file = "AudioCache/" + NoCrap(address);
    WaitFor([&] { return Files::Exists(file); });
    WaitFor([&] { return Http::UnderWay() == 0; });
    EXPECT_FALSE(_audio->IsFeedbackSourcePlaying());
    EXPECT_EQ(_heard, "without, ");
}

TEST_F(VoiceOverTest, EachRequestGetsItsOwnSound)
{
    Clip first, second;
    _voice->GetAudioClip(_school.Address("/long.wav"), [&](Clip clip) { first = clip; });
    _voice->GetAudioClip(_school.Address("/short.wav"), [&](Clip clip) { second = clip; });
    WaitFor([&] { return first && second; });
    EXPECT_EQ(first.Seconds(), 1);
    EXPECT_EQ(second.Seconds(), 0.2f);

    _voice->PlayVO(_school.Address("/a/long.wav"), Tell("replaced"));
    _voice->PlayVO(_school.Address("/b/short.wav"), Tell("latest"));
    WaitFor([&] { return _heard.size() > 17; });
    EXPECT_EQ(_heard, "replaced, latest, ");
}

TEST_F(VoiceOverTest, ACachedFileThatCantBePlayedIsFetchedAgain)
{
    const std::string address = _school.Address("/a b+c.wav"), name = NoCrap(address);
    AudiosResolver::SaveAudioFile(name, "<html>an error page</html>");
    Clip clip;
    _voice->GetAudioClip(address, [&](Clip got) { clip = got; });
    WaitFor([&] { return bool(clip); });
    std::string file;
    ASSERT_TRUE(Files::Read("AudioCache/" + name, file));
    EXPECT_TRUE(file == Recording(0.2));
}

TEST_F(VoiceOverTest, AFormerVoiceServesUntilTheNewOneHasCome)
{
    const auto secondsOf = [&](std::string_view version) {
        std::optional<float> seconds;
        _voice->GetAudioClip(_school.Address("/word.wav") + std::string(version),
                             [&](Clip clip) { seconds = clip ? clip.Seconds() : 0; });
        WaitFor([&] { return seconds.has_value(); });
        return *seconds;
    };
    EXPECT_EQ(secondsOf("?v=short"), 0.2f);
    Http::PretendOffline = true;
    EXPECT_EQ(secondsOf("?v=long"), 0.2f);
    Http::PretendOffline = false;
    EXPECT_EQ(secondsOf("?v=long"), 1);
    EXPECT_EQ(secondsOf(""), 1) << "an activity that knows no versions";
    EXPECT_EQ(_school.Requests().size(), 2u);
}

TEST_F(VoiceOverTest, PrefetchAnswersOnceForAll)
{
    std::vector<std::string> addresses;
    for (int i = 0; i < 120; ++i)
        addresses.push_back(_school.Address("/" + std::to_string(i) + ".wav"));
    int answers = 0, files = 0;
    bool success = false;
    ErrorType errors{};
    const auto listener = [&](bool all, ErrorType type) { ++answers, success = all, errors = type; };
    const uint32_t count = AudiosResolver::_onFileDownloaded.Add(_voice, [&](std::string_view) { ++files; });
    _voice->ResolveVOFromUrl(listener, addresses);
    _voice->ResolveVOFromUrl({}, {_school.Address("/instruction.wav")}); // a second request doesn't replace the first
    WaitFor([&] { return answers > 0; });
    EXPECT_TRUE(success);
    EXPECT_EQ(files, 121);

    std::optional<AudioResolverResponse> ahead;
    AudiosResolver::Prefetch(_voice, [&](const AudioResolverResponse& response) { ahead = response; }, {addresses[0]});
    WaitFor([&] { return ahead.has_value(); });
    EXPECT_TRUE(ahead->_status && ahead->_audioClips.empty());

    addresses[60] = _school.Address("/missing.wav");
    addresses[61] = _school.Address("/after it.wav");
    _voice->ResolveVOFromUrl(listener, addresses);
    WaitFor([&] { return answers > 1; });
    EXPECT_FALSE(success);
    EXPECT_TRUE(HasError(errors, ErrorType::HttpError));
    EXPECT_EQ(Fetched("/after%20it.wav"), 1u);
    AudiosResolver::_onFileDownloaded.Remove(count);
}
}

TEST_F(VoiceOverTest, FilesOfTheAppAndOfAnyPlace)
{
    std::vector<size_t> clips;
    const auto hear = [&](const AudioResolverResponse& response) { clips.push_back(response._audioClips.size()); };
    AudiosResolver::ResolveFromNames(_voice, hear, "", {"sounds/advance.ogg", "sounds/back.ogg"});
    WaitFor([&] { return clips.size() == 1; });
    AudiosResolver::ResolveFromNames(_voice, hear, _school.Address("/voices"), {"a.mp3", "missing.mp3", "b.mp3"});
    WaitFor([&] { return clips.size() == 2; });
    EXPECT_EQ(clips, (std::vector<size_t>{2, 1}));
}
