#include "engine/app/main_loop.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/storage/files.h"
#include <csignal>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {
namespace {

const std::string Folder = testing::TempDir() + "slips_" + std::to_string(getpid()) + "/";

void Frames(int count)
{
    for (int i = 0; i < count; ++i)
        World::Frame(1.0 / 60);
}

/// Tries a component that lacks everything it should refer to. Shows a bundle with this component for a moment. Then
/// does the same for each of the component's operations without an argument, and calls the operation meanwhile.
void Try(const Type& type)
{
    const std::string name = "Slip" + std::string(type._name);
    std::ofstream(Folder + name + ".json")
        << R"({ "Canvas": {}, "children": [{ "rect": [400, 300], ")" << type._name << R"(": {} }] })";
    const Object* packed = PackedForBundle(name);
    if (!packed)
        return; // refused before it can do any harm
    std::vector<std::string_view> wishes{""};
    for (const Member& member : World::Data(type)._members)
        if (member._signature && !member._signature->_argument)
            wishes.push_back(member._name);
    for (const std::string_view wish : wishes) {
        const Ref<Object> bundle = &Copy(*packed, nullptr);
        Frames(10);
        if (bundle && bundle->ChildCount() && !wish.empty())
            bundle->Child(0).Send(wish);
        Frames(10);
        if (bundle)
            bundle->Destroy();
        Frames(3);
    }
}

/// Ends the process if one type takes too long. The limit is in processor time, because the machine may be busy. A type
/// that only waits uses no processor time, so a second limit is in real time.
void LimitTime()
{
    constexpr int Seconds = 20; // of the processor
    const itimerval time{{}, {Seconds, 0}};
    setitimer(ITIMER_PROF, &time, nullptr);
    alarm(10 * Seconds);
}

/// Runs in a process of its own, and writes the number of each type to `told` before trying it.
[[noreturn]] void TryAll(const std::vector<Type*>& types, size_t from, int told)
{
    SetDataFolder(Folder + "app");
    MainLoop::Open(1024, 768, false);
    AddAssets(Folder);
    for (; from < types.size(); ++from) {
        if (write(told, &from, sizeof from) < 0)
            break;
        LimitTime();
        Try(*types[from]);
    }
    _exit(0);
}

TEST(Slips, AComponentWithoutWhatItNeedsClosesNoApp)
{
    std::filesystem::create_directories(Folder);
    World::Root();
    std::vector<Type*> types;
    for (Type* type : World::Data(Described::TypeOf<Component>())._family)
        if (type->_make)
            types.push_back(type);
    const char* only = std::getenv("SLIP"); // tries only this component
    if (only)
        std::erase_if(types, [only](const Type* type) { return type->_name != std::string_view(only); });
    for (size_t next = 0; next < types.size();) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t child = fork();
        if (!child)
            TryAll(types, next, pipes[1]);
        close(pipes[1]);
        size_t last = next;
        while (read(pipes[0], &last, sizeof last) > 0) {}
        close(pipes[0]);
        int end = 0;
        waitpid(child, &end, 0);
        EXPECT_EQ(end, 0) << types[last]->_name << " of " << types[last]->_area;
        next = last + 1;
    }
    std::filesystem::remove_all(Folder);
}

}
}
