#include "shell/popups/parental_lock_ui.h"
#include "engine/device/device.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "shell/screens/ui_manager.h"

COMPONENT(ParentalLockUI);

constexpr const char* Words[] = {"", "ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT"};

void ParentalLockUI::OnCreate() { GenerateQuestion(); }

void ParentalLockUI::GenerateQuestion()
{
    std::string words;
    for (int& number : _question) {
        number = Random::Whole(1, int(std::size(Words)));
        words += (words.empty() ? "" : "-") + std::string(Words[number]);
    }
    _questionText->SetText(words);
    ClearInput();
}

void ParentalLockUI::ClearInput()
{
    _answer = {};
    _currentIndex = 0;
    for (const Ref<Text>& text : _texts) {
        text->SetTint(_defaultColor);
        text->SetText("");
    }
}

void ParentalLockUI::OnNumberPressed(int number)
{
    if (_currentIndex == _answer.size())
        return;
    if (_currentIndex < _texts.size()) {
        _texts[_currentIndex]->SetTint(_highlightColor);
        _texts[_currentIndex]->SetNumber(number);
    }
    _answer[_currentIndex++] = number;
    if (_currentIndex < _answer.size())
        return;
    if (_answer == _question) {
        if (_successAction)
            _successAction();
        return;
    }
    ClearInput();
    Get<Speaker>()->Play(); // tells a child why its numbers disappear
}

/// The numbers can be typed on a keyboard, too.
void ParentalLockUI::OnFrame()
{
    for (int number = 1; number <= 9; ++number)
        if (Input::WentDown(Key('0' + number)) && !Hand::IsCovered(Owner()))
            OnNumberPressed(number);
}

void ParentalLockUI::OnBackButton() { DestroyGameObject(); }

static const bool isTheWayOut = [] {
    Device::Gate = [](Action leave) {
        if (UIManager::IsShowingUI<ParentalLockUI>())
            return; // otherwise a push message could change what the grown-up's answer opens
        auto& gate = UIManager::LoadUI<ParentalLockUI>();
        gate.Show([gate = Ref<ParentalLockUI>(&gate), leave] {
            leave();
            if (gate) // null after signing out, which closes all popups
                gate->DestroyGameObject();
        });
    };
    return true;
}();
