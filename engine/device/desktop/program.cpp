#include "engine/device/program.h"
#include "engine/core.h"
#include "engine/scene/frame.h"
#include "engine/scene/workers/workers.h"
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
std::string PathOf(const std::string& name)
{
    std::error_code error;
    const auto own = std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / name;
    return std::filesystem::exists(own, error) ? own.string() : name;
}

/// Starts a program. Returns its process ID, or -1 if it can't be started. `output` is the file descriptor to which the
/// program prints. If it is -1, the program prints to the same place as the app.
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

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

std::vector<Program*> running;
std::vector<pid_t> released; // started and left alone; waitpid keeps them from staying as zombies

void GoOn()
{
    for (Program* program : running)
        if (!program->HasEnded())
            program->GoOn();
    std::erase_if(released, [](pid_t process) { return waitpid(process, nullptr, WNOHANG) != 0; });
}
bool AreRunning()
{
    GoOn();
    return std::any_of(running.begin(), running.end(), [](const Program* program) { return !program->HasEnded(); });
}
const FramePart goingOn{Phase::Input, 0, &GoOn};
const Outside outside{&AreRunning};
}

Program::Program(const std::vector<std::string>& words, float mostSeconds) : _latest(Now() + mostSeconds)
{
    int ends[2];
    if (pipe2(ends, O_CLOEXEC | O_NONBLOCK) == 0) {
        _pipe = ends[0];
        _process = Spawn(words, ends[1]);
        close(ends[1]);
    }
    running.push_back(this);
}

Program::~Program()
{
    std::erase(running, this);
    if (!_hasEnded)
        Stop();
    if (_pipe >= 0)
        close(_pipe);
}

void Program::Stop()
{
    _hasEnded = true;
    int status = 0;
    if (_process < 0)
        return;
    kill(_process, SIGKILL); // does nothing to one that has ended
    if (waitpid(_process, &status, 0) == _process && WIFEXITED(status))
        _end._status = WEXITSTATUS(status);
}

void Program::GoOn()
{
    char piece[4096];
    ssize_t count = 0;
    while ((count = read(_pipe, piece, sizeof piece)) > 0)
        _end._output.append(piece, size_t(count));
    siginfo_t info{};
    const bool isClosed = count == 0; // it has ended, or will in a moment
    if (_process < 0 || Now() > _latest ||
        (isClosed && waitid(P_PID, id_t(_process), &info, WEXITED | WNOHANG | WNOWAIT) == 0 && info.si_pid))
        Stop();
}

Answer<ProgramEnd> RunProgram(std::vector<std::string> words, float mostSeconds)
{
    Program program(words, mostSeconds);
    const Program* const place = &program;
    co_await Until([place] { return place->HasEnded(); });
    co_return std::move(program.End());
}

bool StartProgram(const std::vector<std::string>& words)
{
    const pid_t process = Spawn(words, -1);
    if (process < 0)
        return false;
    released.push_back(process);
    return true;
}

}
