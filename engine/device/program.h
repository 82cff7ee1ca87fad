#pragma once
#include "engine/scene/routine.h"
#include <string>

namespace engine {

struct ProgramEnd {
    int _status = -1; // 0: all went well; -1: it couldn't be started, crashed or took too long
    std::string _output;
};

/// Runs another program for the app. `words` are the program's name and arguments. The program may be in the same
/// folder as the app's own program, or in one of the folders in PATH. The destructor ends the program.
class Program {
public:
    Program(const std::vector<std::string>& words, float mostSeconds);
    ~Program();
    Program(const Program&) = delete;
    bool HasEnded() const { return _hasEnded; }
    ProgramEnd& End() { return _end; }
    void GoOn(); // the engine calls it in every frame

private:
    void Stop();
    int _process = -1, _pipe = -1;
    double _latest;
    ProgramEnd _end;
    bool _hasEnded = false;
};

/// Runs a program and waits for its end. For routines (coroutines): `co_await RunProgram(words, 30)`. If the routine is
/// stopped while it waits, the program is stopped, too.
Answer<ProgramEnd> RunProgram(std::vector<std::string> words, float mostSeconds);

/// Starts a program without waiting for it; it may outlive the app. False if there is no such program.
bool StartProgram(const std::vector<std::string>& words);

}
