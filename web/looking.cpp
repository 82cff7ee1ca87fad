// Functions that the tests in web/tests call in the running page, mostly to see what it shows. Touches and keys aren't
// sent here: the tests send them through the browser.
#include "engine/device/device.h"
#include "engine/device/gallery.h"
#include "engine/draw/renderer/frame_times.h"
#include "engine/scene/frame.h"
#include "engine/scene/random.h"
#include "engine/scene/screen.h"
#include "engine/scene/web/browser.h"
#include "engine/sound/slow_speech.h"
#include "engine/ui/devices/hand.h"
#include "engine/video/web/screen_webgl_recorder.h"
#include "tests/driver/onlooker.h"
#include <algorithm>
#include <emscripten/bind.h>
#include <optional>

/// Returns the place of an object's middle, the object's text, and whether a finger can reach the object. The place is
/// given as fractions of the canvas's width and height, from the upper left corner. Returns null if no object with this
/// name is shown.
static Js Look(const std::string& path)
{
    const Object* found = Onlooker::Find(path);
    if (!found)
        return Js::null();
    const Point middle = Hand::Middle(*found);
    // The lower and upper edge of the whole canvas, including the bars above and below the app.
    const float low = Screen::At({0, 0})._y, high = Screen::At({0, 1})._y;
    Js seen = Js::object();
    seen.set("x", middle._x / Screen::Width());
    seen.set("y", (high - middle._y) / (high - low));
    seen.set("text", Onlooker::TextOf(*found));
    seen.set("isInReach", Hand::CanReach(*found));
    return seen;
}

/// The left channel of a packed sound. If `tempo` is 1, returns the samples as they are, at the sound's own rate.
/// Otherwise slows the sound down, and returns its samples at the mixer's rate.
static Js SamplesOf(const std::string& name, float tempo)
{
    Clip clip;
    clip.FromText(name);
    std::vector<float> left;
    if (tempo != 1) {
        const auto slow = SlowSpeech(clip, tempo, 0);
        for (float stereo[2]; slow && slow->Read(stereo, 1);)
            left.push_back(stereo[0]);
    } else if (const auto samples = clip.GetSamples())
        for (size_t i = 0; i < samples->Count(); ++i)
            left.push_back(float(samples->_values[i * size_t(samples->_channels)]) / 32768);
    return ViewOf(left.data(), left.size()).call<Js>("slice");
}

/// Calls one function of the screen recorder, so that tests can check the recorder without playing an exercise.
static void Record(const std::string& operation)
{
    using Recorder = ScreenWebGLRecorder;
    static constexpr std::pair<std::string_view, void (Recorder::*)()> Operations[] = {
        {"start", &Recorder::StartRecord}, {"pause", &Recorder::PauseRecord},   {"resume", &Recorder::ResumeRecord},
        {"stop", &Recorder::StopRecord},   {"get", &Recorder::GetRecordedByte}, {"download", &Recorder::Download}};
    if (operation == "load") {
        Recorder::LoadRecorder(false);
        // Otherwise "stop" would also download the clip and discard it. "download" and "get" would then find no clip.
        Recorder::ins->isSaveRecordedClip = false;
        return;
    }
    if (operation == "end")
        return Recorder::End();
    for (const auto& [name, run] : Operations)
        if (name == operation)
            (*Recorder::ins.*run)();
}
static int RecordedBytes() { return int(ScreenWebGLRecorder::clipByts.size()); }

/// In the browser, the next three functions download a file. The tests check these files.
static void Print(const std::string& address) { Device::Print(address); }
static void Share(const std::string& title, const std::string& text) { Device::Share(title, text); }
static void SaveToGallery(const std::string& picture) { Gallery::Save(picture, "picture", "", "png"); }

/// Seconds of game time: slow frames count for less than they took.
static double played = 0;
static const FramePart counting{Phase::End, 0,
                                [] { played += std::min<double>(Time::UnscaledFrame(), Time::MostInAFrame); }};
static double Played() { return played; }

static std::optional<FrameTimes> times;
static void BeginTimes() { times.emplace(); }
static std::string ReportTimes() { return times ? times->Report() : ""; }

EMSCRIPTEN_BINDINGS(looking)
{
    emscripten::function("look", &Look);
    emscripten::function("samplesOf", &SamplesOf);
    emscripten::function("tree", &Onlooker::Tree);
    emscripten::function("print", &Print);
    emscripten::function("share", &Share);
    emscripten::function("saveToGallery", &SaveToGallery);
    emscripten::function("record", &Record);
    emscripten::function("recordedBytes", &RecordedBytes);
    emscripten::function("seconds", &Played);
    emscripten::function("seed", +[](int seed) { Random::Seed(uint64_t(seed)); });
    emscripten::function("beginTimes", &BeginTimes);
    emscripten::function("reportTimes", &ReportTimes);
}
