#pragma once
#include "engine/core.h"
#include <gtest/gtest.h>

namespace school {
class School;
}

/// An author with mouse and keyboard, and a small school (the server in school/) inside the test program. Errors in the
/// log fail the test.
class AtDesk : public testing::Test {
public:
    static void Do(std::string_view script); // lines as build/drive takes them
    static Object& Seen(std::string_view path);
    static bool IsSeen(std::string_view path);
    static std::string TextOf(std::string_view path);
    static void TypeInto(std::string_view field, std::string_view text); // replaces what the field contains
    static void Fill(std::string_view field, std::string_view text);     // like TypeInto, and then presses Enter
    static void Picture(std::string_view name); // saves the screen in $PICTURES, if that is set
    static school::School& School();
    static void PublishChosen(); // publishes the files ticked in the content tester, and waits for the end

    /// Changes to another computer, whose tools and app have files of their own. "" is the first one.
    static void SitDown(std::string_view computer);
    static void OpenRecords(int toolType = 0); // restarts the production app, and lists the ids of this type
    static void NewRecord(int toolType, std::string_view id);
    static void OpenRecord(int toolType, std::string_view id);

protected:
    void TearDown() override;
};
