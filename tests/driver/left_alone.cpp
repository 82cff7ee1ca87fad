#include "left_alone.h"
#include "backend/services/metadata_service.h"
#include "content/hints/hint_hand_controller.h"
#include "content/hints/hint_manager.h"
#include "content/hints/reminder.h"
#include "core/extensions/collections.h"
#include "driver.h"
#include "ear.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/image.h"
#include "sample_play.h"
#include <algorithm>
#include <cstdio>
#include <fmt/format.h>
#include <stdexcept>

namespace {

constexpr double Opening = 20;  // seconds that may pass until a scene has introduced itself
constexpr double Patience = 30; // ... and then until it comes back to the child

/// What has gone on since the last word.
double Silence(const Ear& ear)
{
    double spoken = 0;
    for (const Ear::Sound& sound : ear.Heard())
        if (sound.IsSpoken())
            spoken = std::max(spoken, sound._ends);
    return ear.Now() - spoken;
}

bool IsHandShown()
{
    for (const Image& image : All<Image>())
        if (image._picture.ToText().find("backhand-index-pointing-up") != std::string_view::npos)
            return true;
    return false;
}

/// Answers when it was told again.
double WaitForHelp(Ear& ear)
{
    constexpr double Pause = 8, Together = 5;
    double pause = 0, told = 0, shown = -Together;
    while (ear.Now() < Opening + Patience) {
        ear.ListenFor(0.1);
        const double silence = Silence(ear);
        if (silence < pause && pause > Pause)
            told = ear.Now();
        pause = silence;
        if (IsHandShown())
            shown = ear.Now();
        if (told && shown > told - Together)
            return told;
        if (told && ear.Now() > told + Together)
            throw std::runtime_error(fmt::format("after {:.0f} s it says what to do, but doesn't show it", told));
    }
    throw std::runtime_error("it doesn't say again what to do");
}

/// What was shown must count: who copies it hears something, and not that it was wrong.
void CopyHand(Ear& ear)
{
    constexpr double Answer = 4; // seconds
    for (const Reminder& reminder : All<Reminder>()) {
        const HintSequence hints = reminder.Get<TaskGiver>()->GetHints();
        if (hints._hints.empty() || hints._hints[0]._isPointing)
            return; // it has shown what there is, not what to do with it
        std::vector<Point> way;
        for (const Point3& point : hints._hints[0]._points)
            way.push_back(HintManager::instance()->Hand()->Owner().Parent()->ToWorld(point).Flat());
        const size_t heardBefore = ear.Heard().size();
        Hand::Press(way.front());
        Hand::MoveAlong(way);
        ear.ListenFor(0.3); // what glides after the finger has come
        Hand::Release();
        ear.ListenFor(Answer);
        const std::vector<Ear::Sound> heard(ear.Heard().begin() + long(heardBefore), ear.Heard().end());
        if (heard.empty())
            throw std::runtime_error("who does what the hand shows hears nothing");
        for (const Ear::Sound& sound : heard)
            if (sound.Name().find("wrong") != std::string::npos)
                throw std::runtime_error("what the hand shows is wrong");
        return;
    }
}

std::string SeriesOf(const ContentMetadata& content)
{
    using enum ContentType;
    const ContentType type = content._contentType;
    const bool gives =
        SamplePlay::IsExercise(type) || IsOneOf(type, Common_Game_Template, Practise_Letter, Practise_Word);
    return gives ? content._id.substr(0, content._id.rfind('_')) : "";
}

}

bool LeftAlone::Run(const std::string& which)
{
    const std::vector<ContentMetadata> contents = SamplePlay::Named(which, &SeriesOf);
    int faults = contents.empty();
    for (const ContentMetadata& content : contents)
        try {
            SamplePlay::Open(content._id);
            Ear ear;
            const double told = WaitForHelp(ear);
            CopyHand(ear);
            fmt::print(stderr, "left alone in {}: good, told again after {:.0f} s\n", content._id, told);
        } catch (const std::runtime_error& fault) {
            const std::string picture = fmt::format("out/alone_{}.png", content._id);
            Driver::SavePicture(picture);
            fmt::print(stderr, "left alone in {}: WRONG, {} ({} shows it)\n", content._id, fault.what(), picture);
            ++faults;
        }
    return faults == 0;
}
