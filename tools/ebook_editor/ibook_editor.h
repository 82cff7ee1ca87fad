#pragma once
#include "engine/scene/needed.h"
#include "tools/editing/abstract_tool.h"

namespace ebook_editor {

class BookBehaviour;

/// The editor of interactive books. It opens when an author chooses a book on the first screen of the content makers'
/// tools (ProductionAppUI).
class IBookEditor final : public AbstractTool {
public:
    bool CanBeSaved() override; // false if the book has no pages
    static Object& GetTopmostCanvas(const Object& object);

private:
    ToolsRecord GetNewData() const override { return InteractiveEbooksEditorData(); }
    void Populate() override;
    void PrepareDataForExport() override;
    void AddFromOpenDialog(ToolsRecord& draft) const override;

    Ref<BookBehaviour> _book;

    DESCRIBE(IBookEditor, AbstractTool, _book)
};

}
