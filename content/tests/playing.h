#pragma once
#include "content/tests/at_home.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"

/// Base of tests that play content without its real activity. An empty object takes the activity's place, and the test
/// decides how it ends.
class Playing : public AtHome {
protected:
    Playing();

    void Begin(Handler& handler); // starts the play and waits until the activity runs and has its data
    static void End(GameplayProgress progress, const GamePlayParams* params = nullptr);
    std::string Message(); // waits for a popup and returns the key of its message
    void PressOk();

    // The task that was given to the activity that started last.
    static inline std::optional<ContentPlayer::EngineTask> _task;
    static inline bool _opens = true; // set it to false to test activities that can't be played

    static inline std::string _reported; // the answers and game results that were sent to the school
};
