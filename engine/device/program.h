#pragma once
#include "engine/scene/routine.h"
#include <string>

namespace engine {

struct ProgramEnd {
    int _status = -1; // 0: all went well; -1: it couldn't be started, crashed or took too long
    std::string _output;
};

/// Runs another program for the app. It is looked for beside the app's own program first. Destroying this object ends
/// it.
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

/// For a routine (a coroutine): `co_await RunProgram(words, 30)`. The program ends with the routine.
Answer<ProgramEnd> RunProgram(std::vector<std::string> words, float mostSeconds);

/// Starts a program without waiting for it; it may outlive the app. False if there is no such program.
bool StartProgram(const std::vector<std::string>& words);

}
