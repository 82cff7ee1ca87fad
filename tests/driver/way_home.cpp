#include "way_home.h"
#include "content/progress/content_play_progress_handler.h"
#include "ear.h"
#include "engine/core.h"
#include "engine/draw/graphic.h"
#include "engine/scene/scenes.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "onlooker.h"
#include "school/server/school.h"
#include "shell/screens/ui_manager.h"
#include "words.h"
#include <algorithm>

namespace {

constexpr const char* NewChild = "MARYAM000001"; // the code to type where nobody is signed in
constexpr double Patience = 40, Rest = 0.7;      // seconds

Object* Reachable(std::string_view path)
{
    Object* found = Onlooker::Find(path);
    const Button* button = found ? found->Get<Button>() : nullptr;
    return found && Hand::CanReach(*found) && (!button || button->IsUsable()) ? found : nullptr;
}

bool TapIfThere(std::string_view path)
{
    const Object* found = Reachable(path);
    if (found)
        Hand::Tap(Hand::Middle(*found));
    return found;
}

/// Buttons that lead home without signing out or playing on. The first one that a finger can reach is tapped.
constexpr const char* WaysOut[] = {"Cross",
                                   "Stay",
                                   "ExitGamePopup/Popup/Panel/Yes",
                                   "TwoButtonPopup/Popup/Panel/Second",
                                   "No",
                                   "Close",
                                   "Leave",
                                   "Ok",
                                   "Retry",
                                   "List/Child",
                                   "Back",
                                   "Pause",
                                   "Learn",
                                   "Around",
                                   "Skip",
                                   "Hud/Exit",
                                   "Next",
                                   "Finish"};

bool IsAtHome() { return Scenes::Current() == "DeliverablesScene" && Reachable("Card") && Reachable("Tabs/Play"); }

/// Returns true while an assessment is on the screen. A new child can't reach the home screen before the first
/// assessment is done.
bool IsAssessed() { return Reachable("Begin") || Reachable("Slot"); }

void TypeCode()
{
    if (Scenes::Current() != "LoginScene" || !TapIfThere("Field"))
        return;
    Hand::PressKey(Key::End);
    for (size_t i = 0; i < std::string_view(NewChild).size(); ++i) // deletes what was typed before
        Hand::PressKey(Key::Backspace);
    Hand::Type(NewChild);
    TapIfThere("Enter");
    SteppedClock::Wait(1);
}

void Walk(bool isNew, bool isSignedOut)
{
    constexpr const char* Question = "Popup/Panel/First";
    int asked = 0;
    for (const double end = Time::UnscaledNow() + Patience; Time::UnscaledNow() < end; SteppedClock::Wait(Rest)) {
        if (isNew ? IsAssessed() : IsAtHome())
            return;
        if (isSignedOut)
            TypeCode();
        // If the child has made a recording, Back asks whether to discard it. The child keeps the recording twice, and
        // then discards it, because Back would ask again and again.
        asked += Reachable(Question) != nullptr;
        if (asked < 3 || !TapIfThere(Question))
            (void)std::ranges::any_of(WaysOut, TapIfThere);
    }
    Fail("no tap leads home; the scene is {}", Scenes::Current());
}

/// Fails if anything is left that doesn't belong here: a popup, another page's header, speech or music of what played
/// before.
void CheckLeftovers()
{
    Ear ear;
    ear.ListenFor(6); // if a content is still being downloaded, it opens within this time
    constexpr std::string_view OfTheHome[] = {"AppHeaderNew_iPad", "AppHeaderNew_iPhone", "QireloraAcademyAdUI"};
    for (const Object* ui : UIManager::instance()->GetAvailableChildren())
        if (ui->GetBelow<Graphic>() && !std::ranges::count(OfTheHome, ui->NameText()))
            Fail("{} is still open on the home screen", ui->NameText());
    constexpr std::string_view SaidThere[] = {"voice_home",           "voice_lessons",    "voice_learnt",
                                              "voice_nothing_learnt", "voice_no_lessons", "voice_parental_lock"};
    for (const Ear::Sound& sound : ear.Heard())
        if (sound._ends > 2 && !std::ranges::count(SaidThere, sound.Name()))
            Fail("{} is still heard on the home screen", sound.Name());
    if (ContentPlayProgressHandler::IsPlaying())
        Fail("on the home screen, a content is still being played");
    if (Time::Scale != 1)
        Fail("the app's time still passes {} times as fast as usual", Time::Scale);
}

void CheckChild(const school::School& school, const std::string& code)
{
    const std::string name = Onlooker::TextOf(*Onlooker::Find("Child/Name"));
    const auto account = school.FindAccount(code);
    if (!account || std::ranges::none_of(account->_students, [&](const auto& child) { return child._name == name; }))
        Fail("this is the home screen of {}, not of the child with the code {}", name, code);
}

/// The first card must open, whatever it is.
void CheckThatItGoesOn()
{
    // The first tap may only download it.
    for (int taps = 0; taps < 3 && Scenes::Current() == "DeliverablesScene"; ++taps) {
        TapIfThere("Card");
        SteppedClock::Wait(3);
    }
    if (Scenes::Current() == "DeliverablesScene")
        Fail("the first card on the home screen doesn't open");
    Walk(false, false);
}

}

void WayHome::Go(const school::School& school, const std::string& code)
{
    const bool isSignedOut = code == "-";
    const std::string child = isSignedOut ? NewChild : code;
    const auto account = school.FindAccount(child);
    const bool isNew = account && !account->_students.empty() && !account->_students[0]._baseline.empty();
    Walk(isNew, isSignedOut);
    if (isNew)
        return SteppedClock::Wait(3); // until the app has sent everything to the school
    CheckLeftovers();
    Walk(isNew, isSignedOut);
    CheckChild(school, child);
    CheckThatItGoesOn();
}
