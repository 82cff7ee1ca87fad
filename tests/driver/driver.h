#pragma once
#include "engine/core.h"

namespace school {
class Door;
}

/// Plays the app by a script. Only the clock, the fingers and the keys are not real: the clock moves by 1/60 s a frame,
/// as fast as the machine can, and stands still while requests and workers are under way.
class Driver {
public:
    explicit Driver(school::Door* school) : _school(school) {}
    static std::string Commands(); // their list, for people

    /// One line of a script. What doesn't work is thrown as std::runtime_error.
    void Do(std::string_view line);
    void Wait(double seconds);
    static void SavePicture(const std::string& path);

private:
    using Words = std::vector<std::string>;
    struct Target {
        Point _at;
        Ref<Object> _object;
    };
    struct Command {
        const char* _name;
        void (Driver::*_do)(const Words& words);
        const char* _help;
    };
    static const Command Table[];

    void Tap(const Words& words);
    void Hold(const Words& words);
    void Drag(const Words& words);
    void TypeText(const Words& words);
    void PressKey(const Words& words);
    void WaitFor(const Words& words);
    void Expect(const Words& words);
    void Until(const Words& words);
    void TakePicture(const Words& words);
    void PrintTree(const Words& words);
    void LoadScene(const Words& words);
    void ShowPacked(const Words& words);
    void SetSize(const Words& words);
    void PauseApp(const Words& words);
    void ResumeApp(const Words& words);
    void OpenLink(const Words& words);
    void Push(const Words& words);
    void SwitchNetwork(const Words& words);
    void SpoilAnswers(const Words& words);
    void ChooseNext(const Words& words);
    void Forgive(const Words& words);
    void Fiddle(const Words& words);

    void Step();
    void Press(Point from, Point to, double seconds);
    Target FindTarget(const Words& words, size_t& at);
    std::string Unmet(const Words& words); // what is not as expected, or nothing

    school::Door* _school;
    int _forgiven = 0; // lines of errors

public:
    int Errors() const; // that nobody forgave
};
