#pragma once
#include "engine/core.h"
#include <gtest/gtest.h>

namespace school {
class School;
}

/// Base of tests in which an author works with mouse and keyboard. A small school (the server in school/) runs inside
/// the test program. If there are errors in the log, the test fails.
class AtDesk : public testing::Test {
public:
    static void Do(std::string_view script); // runs commands of the driver (build/drive), one on each line
    static Object& Seen(std::string_view path);
    static bool IsSeen(std::string_view path);
    static std::string TextOf(std::string_view path);
    static void TypeInto(std::string_view field, std::string_view text); // replaces what the field contains
    static void Fill(std::string_view field, std::string_view text);     // like TypeInto, and then presses Enter
    /// Saves a picture of the screen for you to look at. The environment variable PICTURES names the folder for it. If
    /// the variable isn't set, no picture is saved.
    static void Picture(std::string_view name);
    static school::School& School();
    static void PublishChosen(); // publishes the files ticked in the content tester, and waits for the end

    /// Goes on as if the author had changed to another computer: from now on, the program uses another data folder.
    /// Choose any name for the computer. "" is the computer at which the test began.
    static void SitDown(std::string_view computer);
    static void OpenRecords(int toolType = 0); // goes to the list of all records of this type, from any screen
    static void NewRecord(int toolType, std::string_view id);
    static void OpenRecord(int toolType, std::string_view id);

protected:
    void TearDown() override;
};
