#include "program.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/workers.h"
#include <algorithm>
#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <filesystem>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

namespace engine {

namespace {
using Clock = std::chrono::steady_clock;

std::string PathOf(const std::string& name)
{
    std::error_code error;
    const auto own = std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / name;
    return std::filesystem::exists(own, error) ? own.string() : name;
}

/// The process, or -1. What it says goes to `output`, if that is a file.
pid_t Spawn(const std::vector<std::string>& words, int output)
{
    std::vector<char*> arguments;
    for (const std::string& word : words)
        arguments.push_back(const_cast<char*>(word.c_str()));
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    if (output >= 0)
        posix_spawn_file_actions_adddup2(&files, output, STDOUT_FILENO);
    pid_t process = -1;
    if (posix_spawnp(&process, PathOf(words[0]).c_str(), &files, nullptr, arguments.data(), environ))
        process = -1;
    posix_spawn_file_actions_destroy(&files);
    return process;
}

/// Ends the program when the routine that waits for it goes.
struct Running {
    pid_t _process = -1;
    int _pipe = -1;
    Clock::time_point _latest;
    ProgramEnd _end;
    bool _hasEnded = false;

    Running(const std::vector<std::string>& words, float mostSeconds);
    ~Running();
    void GoOn();
    void End();
};
std::vector<Running*> running;

Running::Running(const std::vector<std::string>& words, float mostSeconds)
    : _latest(Clock::now() + std::chrono::milliseconds(int64_t(mostSeconds * 1000)))
{
    int ends[2];
    if (pipe2(ends, O_CLOEXEC | O_NONBLOCK))
        return;
    _pipe = ends[0];
    _process = Spawn(words, ends[1]);
    close(ends[1]);
    running.push_back(this);
}

Running::~Running()
{
    std::erase(running, this);
    if (!_hasEnded)
        End();
    if (_pipe >= 0)
        close(_pipe);
}

void Running::End()
{
    _hasEnded = true;
    int status = 0;
    if (_process < 0)
        return;
    kill(_process, SIGKILL); // does nothing to one that has ended
    if (waitpid(_process, &status, 0) == _process && WIFEXITED(status))
        _end._status = WEXITSTATUS(status);
}

void Running::GoOn()
{
    char piece[4096];
    ssize_t count = 0;
    while ((count = read(_pipe, piece, sizeof piece)) > 0)
        _end._output.append(piece, size_t(count));
    siginfo_t info{};
    const bool isClosed = count == 0; // it has ended, or will in a moment
    if (_process < 0 || Clock::now() > _latest ||
        (isClosed && waitid(P_PID, id_t(_process), &info, WEXITED | WNOHANG | WNOWAIT) == 0 && info.si_pid))
        End();
}

void GoOn()
{
    for (Running* program : running)
        if (!program->_hasEnded)
            program->GoOn();
}
bool AreRunning()
{
    GoOn();
    return std::any_of(running.begin(), running.end(), [](const Running* program) { return !program->_hasEnded; });
}
const FramePart goingOn{Phase::Input, 0, &GoOn};
const Outside outside{&AreRunning};
}

Answer<ProgramEnd> RunProgram(std::vector<std::string> words, float mostSeconds)
{
    Running program(words, mostSeconds);
    const Running* const place = &program;
    co_await Until([place] { return place->_hasEnded; });
    co_return std::move(program._end);
}

bool StartProgram(const std::vector<std::string>& words)
{
    const pid_t process = Spawn(words, -1);
    if (process < 0)
        return false;
    Workers::Run([process] { waitpid(process, nullptr, 0); }, nullptr, [] {}); // or its entry would stay
    return true;
}

}
