#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"
#include <array>

namespace engine {
class Text;
}

/// The parental gate, which keeps children from leaving the app. The gate shows four numbers in words, and a grown-up
/// has to type them as digits. Then the action that was passed to Show() runs. The gate doesn't close by itself: the
/// action must close it. To open a web page, you needn't show the gate yourself: Device::OpenAddress() does that.
class ParentalLockUI final : public ScreenBase {
public:
    void Show(Action successAction) { _successAction = std::move(successAction); }
    void OnNumberPressed(int number);
    void ClearInput();
    void OnBackButton() override; // closes the gate without running the action

    Action _successAction;

private:
    using Numbers = std::array<int, 4>;
    void OnCreate() override;
    void OnFrame() override;
    void GenerateQuestion();

    Needed<Text> _questionText;
    std::vector<Ref<Text>> _texts; // one for each digit
    Colour _highlightColor;
    Colour _defaultColor;

    Numbers _question{}, _answer{};
    size_t _currentIndex = 0;

    DESCRIBE(ParentalLockUI, ScreenBase, _questionText, _texts, _highlightColor, _defaultColor, OnNumberPressed,
             ClearInput)
};
