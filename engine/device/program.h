#pragma once
#include "engine/scene/routine.h"
#include <string>

namespace engine {

struct ProgramEnd {
    int _status = -1; // 0: all went well; -1: it couldn't be started, crashed or took too long
    std::string _output;
};

/// Runs another program beside the app: `co_await RunProgram({"pdf_page", "sizes", path}, 30)`. It is looked for beside
/// the app's own first. It ends with the routine that waits for it.
Answer<ProgramEnd> RunProgram(std::vector<std::string> words, float mostSeconds);

/// Without waiting for it; it may outlive the app. No if there is no such program.
bool StartProgram(const std::vector<std::string>& words);

}
