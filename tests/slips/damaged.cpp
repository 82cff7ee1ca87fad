// A slip (a small mistake of an author) may only harm its own content, and must be reported. This test plays all
// contents that come with data of their own, with one slip at a time. Either the engine's check of the data must find
// the slip, or the child must be told that the content can't be played, or a child must still be able to finish it. To
// run the test:
//     build/damaged_test                                     tries some of the slips
//     SHARE=1/1 build/damaged_test                           all, which takes hours; SHARE=2/3 tries the second third
//     CONTENT=GP0018 SLIP="Image left out" build/damaged_test    only this one; LOG=1 shows the app's log
//     SLIP="to none" build/damaged_test                      all whose names end with this
#include "author.h"
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "engine/storage/bundle.h"
#include "engine/storage/files.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include "tests/driver/fidget.h"
#include "tests/driver/sample_play.h"
#include "tests/walks/learner.h"
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

std::string Chosen(const char* name, const char* usual = "")
{
    const char* value = std::getenv(name);
    return value ? value : usual;
}

/// What the author of a content hands in.
struct Handed {
    std::string _name, _text;
    Bundle _bundle;
};

Handed DataOf(const ContentMetadata& content)
{
    Handed data{"Prefabs/Templates/" + std::string(NameOfType(content._contentType)), {}, {}};
    if (!PlaysInTemplateScene(content._contentType)) {
        const std::string name = content.getBundleName(), version = content._hash();
        BundleCache::Take(std::filesystem::absolute("school/files/bundles/Android/" + name).string(), name, version);
        data._bundle = BundleCache::Open(name, version);
        data._name = std::filesystem::path(data._bundle.FindFile(name, ".json")).replace_extension().string();
    }
    if (!Files::Read(std::filesystem::absolute(AssetPath(data._name + ".json")).string(), data._text))
        data._text.clear();
    return data;
}

/// Plays as a child who knows the answers, for `patience` seconds at most. Returns what went wrong, or nothing: the
/// content could be finished, or the child was told that it can't be played and the log says why.
std::string Play(const ContentMetadata& content, double patience)
{
    using Handler = ContentPlayProgressHandler;
    const int errors = ErrorCount();
    std::string fault;
    if (content._contentType == ContentType::MiniGames) { // this test doesn't know how to win them
        Handler::GetHandler(content, {}, GamePlayParams{._contentId = content._id}).Play();
        SteppedClock::Wait(1);
        TapIfThere("Start");
    } else {
        SamplePlay::HandlerInLesson(content).Play();
        std::optional<double> delay;
        try {
            delay = Learner::Solve(patience);
        } catch (const std::exception&) { // the Learner didn't find something that it needs
        }
        const bool hasEnded = delay || !Handler::IsPlaying() || Learner::HasMessage();
        fault = delay == HUGE_VAL ? "it is won without a touch" : hasEnded ? "" : "it never comes to its end";
    }
    if ((!Handler::IsPlaying() || Learner::HasMessage()) && fault.empty() && errors == ErrorCount())
        fault = "it has closed without telling the child why";
    for (const double until = Time::UnscaledNow() + 3; Handler::IsPlaying() && Time::UnscaledNow() < until;)
        Fidget::Once(Fidget::WayOut::Avoided);

    UIManager::DestroyAllUIs(); // as if a push message led the child away
    SceneManager::_instance().PushScene(StudentScene());
    for (int frames = 0; Handler::IsPlaying() && frames < 600; ++frames)
        SteppedClock::Step();
    SteppedClock::Wait(0.1);
    return fault;
}

/// Turns endless loops and endless use of memory into crashes.
void LimitPlay()
{
    constexpr int Seconds = 20; // of the processor
    constexpr rlim_t Memory = rlim_t(2) << 30;
    const itimerval time{{}, {Seconds, 0}};
    const rlimit memory{Memory, Memory};
    setitimer(ITIMER_PROF, &time, nullptr);
    setrlimit(RLIMIT_DATA, &memory);
    alarm(10 * Seconds); // it may also wait for ever
    rusage used;
    getrusage(RUSAGE_SELF, &used);
    if (used.ru_maxrss > long(Memory >> 10) / 2)
        std::abort();
}

/// Plays the content with one slip after the other. Writes each slip to the pipe `told` before it plays, and the result
/// afterwards.
void PlayDamaged(const ContentMetadata& content, Author& author, int told)
{
    const Handed data = DataOf(content);
    static std::set<std::string> met;
    double patience = 0; // seconds: three times as long as without a slip, at least a minute and a half
    bool hasEnd = false; // whether this test can finish the content without a slip
    while (!met.contains(data._text)) {
        Object* packed = Pack(data._name, data._text);
        const std::string slip = packed ? author.SlipIn(*packed) : "";
        if (slip.empty())
            met.insert(data._text);
        else if (author.IsReported(*packed))
            continue; // the engine reports it before anybody plays
        else if (!patience) {
            author.Forget(slip);
            Pack(data._name, data._text);
            const double begin = Time::UnscaledNow();
            hasEnd = Play(content, 1200).empty();
            patience = hasEnd ? std::max(90.0, 3 * (Time::UnscaledNow() - begin)) : 10;
        } else {
            dprintf(told, "%s\t%s\t", content._id.c_str(), slip.c_str());
            const int errors = ErrorCount();
            const bool mayLast = slip.ends_with("ime 99"); // this slip makes the child wait for 99 seconds
            const std::string fault = Play(content, mayLast ? 1200 : patience);
            // With this slip, the content is a book that ends only when the child taps Back.
            const bool isLeftByBack = slip == "EBookPrefab.isAudioEbooks otherwise";
            // This slip changes the name of an object. The Learner finds objects by their names, so it may fail where a
            // child wouldn't.
            const bool onlyPupilMissesIt = slip.find(" without ") != slip.npos && errors == ErrorCount();
            dprintf(told, "%s\n",
                    hasEnd && !onlyPupilMissesIt && !isLeftByBack && !fault.empty() ? fault.c_str() : "fine");
            LimitPlay();
        }
    }
    Pack(data._name, data._text);
}

/// Runs in a process of its own, because the first crash ends it.
[[noreturn]] void PlayAll(OwnSchool& school, Author author, int told)
{
    const std::string only = Chosen("CONTENT");
    if (Chosen("LOG").empty())
        (void)!std::freopen("/dev/null", "w", stderr);
    // If the process before this one has crashed, another program may now use its port.
    Files::Delete(school.Folder() + "/port");
    if (!school.Open() || !MainLoop::Open(128, 96, false))
        _exit(1);
    Driver driver(&school.Door());
    driver.Do("scene \"" + Scenes::All()[0] + "\"");
    driver.Do("child MARYAM000001");
    LimitPlay();
    for (const ContentMetadata& content : Metadata()._allContentList()) {
        const ContentType type = content._contentType;
        const bool isWanted = only.empty() || only == content._id || only == NameOfType(type);
        const bool hasData = PlaysInTemplateScene(type) || !content._androidHash.empty();
        if (isWanted && hasData && SamplePlay::CanBePlayed(content) && !IsLesson(type) && !IsGuidedReading(type))
            PlayDamaged(content, author, told);
    }
    _exit(0);
}

}

TEST(Damaged, ASlipHarmsItsContentOnly)
{
    Author author(Chosen("SHARE", Chosen("SLIP").empty() ? "1/25" : "1/1"), Chosen("SLIP"));
    OwnSchool school;
    int count = 0;
    for (int end = 1; end;) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t child = fork();
        if (!child)
            PlayAll(school, author, pipes[1]);
        close(pipes[1]);
        FILE* told = fdopen(pipes[0], "r");
        char content[200], slip[1000] = "", outcome[100];
        for (; std::fscanf(told, "%199[^\t]\t%999[^\t]\t", content, slip) == 2; ++count) {
            author.Know(slip);
            if (std::fscanf(told, "%99[^\n]\n", outcome) == 1 && outcome != std::string("fine"))
                ADD_FAILURE() << content << ": " << slip << ": " << outcome;
        }
        std::fclose(told);
        waitpid(child, &end, 0);
        ASSERT_TRUE(!end || *slip) << "the app doesn't start";
        if (end)
            ADD_FAILURE() << "crashed with signal " << WTERMSIG(end) << " in " << content << ": " << slip;
        std::fflush(stdout);
    }
    std::printf("%d slips tried\n", count);
}
