#pragma once
#include "content/designed_page/static_document.h"
#include "engine/scene/needed.h"

namespace engine {
class InputField;
class ScrollView;
}
class BaseElementEditor;

/// Lets the author set the length of a document, which is a page that can scroll. The length is 3 to 12 "inches". These
/// aren't real inches: 3 of them fill the screen, however large it is. Put this component on the same object as the
/// StaticPageEditor.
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
