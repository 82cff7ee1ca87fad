#pragma once
#include "engine/core.h"
#include <gtest/gtest.h>

namespace school {
class School;
}

/// An author with mouse and keyboard, and a school of the test program's own. Errors in the log fail the test.
class AtDesk : public testing::Test {
public:
    static void Do(std::string_view script); // lines as build/drive takes them
    static Object& Seen(std::string_view path);
    static bool IsSeen(std::string_view path);
    static std::string TextOf(std::string_view path);
    static void TypeInto(std::string_view field, std::string_view text); // in place of what it holds
    static void Fill(std::string_view field, std::string_view text);     // the same, then Enter
    static void Picture(std::string_view name);                          // into the folder that PICTURES names, if any
    static school::School& School();
    static void PublishChosen(); // the files ticked in the content tester, to the end

    /// At another computer, whose tools and app have files of their own. "" is the first one.
    static void SitDown(std::string_view computer);
    static void OpenRecords(int toolType = 0); // the production app afresh, with the ids of this type listed
    static void NewRecord(int toolType, std::string_view id);
    static void OpenRecord(int toolType, std::string_view id);

protected:
    void TearDown() override;
};
