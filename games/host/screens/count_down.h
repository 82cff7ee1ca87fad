#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Text;
}

/// Counts 3, 2, 1, go, and then calls `callback`. To use it, call UIManager::LoadUI<CountDown>(true).Show(3, [this] {
/// Begin(); }). Remove the CountDown yourself afterwards.
class CountDown final : public ScreenBase {
public:
    void Show(int countDown, Action callback);
    void StartGame();

private:
    Routine Count(int from);
    Needed<Text> _text;
    std::string STRING_GO;
    Action _callback;

    DESCRIBE(CountDown, ScreenBase, _text, STRING_GO, StartGame)
};
