#pragma once
#include "tools/static_page/static_page_editor.h"
#include "tools/tests/at_desk.h"

class RtlText;
class TextElementEditor;

/// Base of tests in which an author edits a page. At the start of each test, an empty page is open.
class MakingPages : public AtDesk {
public:
    /// A text for tests. Its letters and spaces are numbered from 0: the four words have the numbers 0 to 2, 4 to 8, 10
    /// to 12 and 14 to 20.
    static constexpr const char* Sentence = "ذَهَبَ الْوَلَدُ إِلَى الْمَدْرَسَةِ";

    static StaticPageEditor& Editor();
    static const std::vector<StaticPageData::Element>& Records() { return Editor().Record().pageElements; }
    static std::string Rows(); // the rows of the list of elements, such as "Text 1, Image 1"

    static Object& Add(std::string_view kind); // kind: such as "Text"; also selects the new element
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
