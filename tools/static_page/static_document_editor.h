#pragma once
#include "content/designed_page/static_document.h"
#include "engine/scene/needed.h"

namespace engine {
class InputField;
class ScrollView;
}
class BaseElementEditor;

/// Added to a page editor whose page is a document: 3 to 12 inches long, of which 3 show at a time.
class StaticDocumentEditor final : public Component {
public:
    void OnDocumentLengthEdit(Ref<InputField> field);

private:
    void OnCreate() override;
    void OnElementAdded(BaseElementEditor& element);
    void ShowLength();
    StaticPageData& Record() const;

    Needed<InputField> pageLengthField;
    Needed<ScrollView> _scroll;
    Needed<StaticDocument> staticDocument;

    DESCRIBE(StaticDocumentEditor, Component, pageLengthField, _scroll, staticDocument, OnDocumentLengthEdit)
};
