#pragma once
#include "tools/static_page/static_page_editor.h"
#include "tools/tests/at_desk.h"

class RtlText;
class TextElementEditor;

/// An author with an empty page open.
class MakingPages : public AtDesk {
public:
    /// Its words have the letters 0-2, 4-8, 10-12 and 14-20.
    static constexpr const char* Sentence = "ذَهَبَ الْوَلَدُ إِلَى الْمَدْرَسَةِ";

    static StaticPageEditor& Editor();
    static const std::vector<StaticPageData::Element>& Records() { return Editor().Record().pageElements; }
    static std::string Rows(); // "Text 1, Image 1"

    static Object& Add(std::string_view kind); // "Text"; it is selected, and its form is ready
    static TextElementEditor& AddText(std::string_view words);
    static void Select(const Object& element);
    static void DragTo(const Object& element, Point onPage);
    static void Shortcut(std::string_view keys);
    static void PickColour(std::string_view hex);

    static RtlText& Unit(const TextElementEditor& text, int index);
    static void Choose(const TextElementEditor& text, int startUnit, int endUnit);

protected:
    void SetUp() override { NewRecord(0, "TRIAL"); }
};

#define EXPECT_AT(point, x, y) EXPECT_LT(Length((point) - Point{x, y}), 0.6f) << (point)._x << ", " << (point)._y
