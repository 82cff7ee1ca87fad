#pragma once
#include "content/tests/at_home.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"

/// Replaces activities by empty objects, whose outcome the test decides.
class Playing : public AtHome {
protected:
    Playing();

    void Begin(Handler& handler); // plays until the activity runs and has its data
    static void End(GameplayProgress progress, const GamePlayParams* params = nullptr);
    std::string Message(); // the key of the next popup's message
    void PressOk();

    // The activity that was started last.
    static inline std::optional<ContentPlayer::EngineTask> _task;
    static inline bool _opens = true; // false: activities can't be played

    static inline std::string _reported; // answers and scores of games, as they were sent
};
