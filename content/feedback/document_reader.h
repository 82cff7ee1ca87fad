#pragma once
#include "content/feedback/reading_document.h"

struct BaseElementData;
struct ImageElementData;
struct TableElementData;
struct TextElementData;

/// Shows a designed page to read: texts, pictures and tables, some of which speak when they are tapped. Pages longer
/// than the screen scroll.
class DocumentReader final : public Component, public ReadingDocument {
public:
    void Populate(const StaticPageData& data) override;
    void ScrollToTop() override;

private:
    Object& Place(const Ref<Object>& kind, Point from, Point to, std::string voice = {});
    Object& Place(const Ref<Object>& kind, const BaseElementData& element);
    void Add(const TextElementData& text);
    void Add(const ImageElementData& picture);
    void Add(const TableElementData& table);
    void Arrived(); // one more piece

    Ref<ScrollView> _scroll;
    Ref<Object> _page;
    Ref<Object> _text; // what the pieces are copied from
    Ref<Object> _picture;
    Ref<Object> _cell;
    size_t _missing = 0;

    DESCRIBE(DocumentReader, Component, _scroll, _page, _text, _picture, _cell)
};
