#pragma once
#include "engine/core.h"
#include "engine/draw/pictures/picture_sheet.h"
#include "engine/draw/renderer/card_load.h"
#include "engine/draw/renderer/frame_times.h"
#include <optional>

namespace school {
class Door;
}

/// Plays the app by a script. Only the clock (SteppedClock), the fingers and the keys (Hand) are not real.
class Driver {
public:
    explicit Driver(school::Door* school);
    ~Driver();
    static std::string Commands(); // the help text of all commands

    /// Runs one line of a script. Throws std::runtime_error if the command fails.
    void Do(std::string_view line);
    int Errors() const; // number of errors in the log since the script's last command "forgive"

    /// Thrown by "kill": the caller has to start the program again with the rest of the script.
    struct Killed {};
    /// The commands that give a restarted program the same surroundings: clock, network, disk and so on.
    static std::vector<std::string> RestoringCommands();
    static void SavePicture(const std::string& path);

private:
    using Words = std::vector<std::string>;
    struct Command {
        const char* _name;
        void (Driver::*_do)(const Words& words);
        const char* _help;
    };
    static const Command Table[];

    void Tap(const Words& words);
    void Hold(const Words& words);
    void Drag(const Words& words);
    void Stroke(const Words& words);
    void Press(const Words& words);
    void Move(const Words& words);
    void Release(const Words& words);
    void UseFinger(const Words& words);
    void ChooseHand(const Words& words);
    void Pinch(const Words& words);
    void TurnWheel(const Words& words);
    void Tilt(const Words& words);
    void TypeText(const Words& words);
    void PressKey(const Words& words);
    void HoldKey(const Words& words);
    void ReleaseKey(const Words& words);
    void WaitFor(const Words& words);
    void SetFrameRate(const Words& words);
    void Expect(const Words& words);
    void Until(const Words& words);
    void TakePicture(const Words& words);
    void Snap(const Words& words);
    void SaveSheet(const Words& words);
    void TakeTimes(const Words& words);
    void TimeOpening(const Words& words);
    void PrintMemory(const Words& words);
    void SignIn(const Words& words);
    void Play(const Words& words);
    void Learn(const Words& words);
    void Win(const Words& words);
    void GoHome(const Words& words);
    void PassGate(const Words& words);
    void ExpectRecord(const Words& words);
    void ExpectTidy(const Words& words);
    void PrintTree(const Words& words);
    void PrintHeard(const Words& words);
    void LeaveAlone(const Words& words);
    void LoadScene(const Words& words);
    void ShowPacked(const Words& words);
    void SetSize(const Words& words);
    void SetGlass(const Words& words);
    void PauseApp(const Words& words);
    void ResumeApp(const Words& words);
    void SetClock(const Words& words);
    void FillDisk(const Words& words);
    [[noreturn]] void Kill(const Words& words);
    void OpenLink(const Words& words);
    void Push(const Words& words);
    void SwitchNetwork(const Words& words);
    void SpoilAnswers(const Words& words);
    void ChooseAnswer(const Words& words);
    void ChooseNext(const Words& words);
    void UseCamera(const Words& words);
    void ForgetPermissions(const Words& words);
    void UseMicrophone(const Words& words);
    void Forgive(const Words& words);
    void Fiddle(const Words& words);
    void CopyHand(const Words& words);
    void FollowHand(const Words& words);
    void Stay(const Words& words);
    void Steer(const Words& words);
    void BeLost(const Words& words);

    std::string Unmet(const Words& words); // what is not as expected, or nothing

    school::Door* _school;
    int _forgiven = 0; // error lines that "forgive" has excused
    int _finger = 0;
    bool _hasWon = false; // true once the child's best result in a game has improved
    uint32_t _listening;
    PictureSheet _sheet;
    std::optional<FrameTimes> _times;
    std::optional<CardLoad> _load;
};
