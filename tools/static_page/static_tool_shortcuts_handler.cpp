#include "tools/static_page/static_tool_shortcuts_handler.h"
#include "content/designed_page/static_document.h"
#include "engine/storage/json.h"
#include "shell/popups/qirel_utility.h"
#include "tools/static_page/static_page_editor.h"
#include <algorithm>
#include <utility>

COMPONENT(StaticToolShortcutsHandler);

// The commands keep pointers to the records of elements. If an element is removed and the author undoes that, its
// record is still at the same place in memory, so the pointers of earlier commands stay valid.
namespace {

StaticPageData::Element CopyOf(const StaticPageEditor& editor, const BaseElementData* record)
{
    const auto& elements = editor.Record().pageElements;
    const auto found = std::ranges::find(elements, record, &StaticPageData::Element::Get);
    return found == elements.end() ? StaticPageData::Element() : *found;
}

/// What the author has put into an element, whatever its place is now. Empty if it is off the page.
std::string ContentOf(const StaticPageEditor& editor, const BaseElementData* record)
{
    StaticPageData::Element copy = CopyOf(editor, record);
    if (!copy)
        return "";
    copy->siblingIndex = 0;
    copy->position = copy->minAncors = copy->maxAnchors = {};
    return ToJson(copy);
}

/// Removes an element that was added. Asks first if the author has changed it since.
void TakeAway(StaticPageEditor& editor, const BaseElementData* added, const std::string& contentThen)
{
    const Action remove = [editor = Ref<StaticPageEditor>(&editor), added] {
        if (editor)
            editor->RemoveElement(added);
    };
    const std::string content = ContentOf(editor, added);
    if (content.empty() || content == contentThen)
        return remove();
    QirelUtility::ToolsTwoButtonPopup("Undo would take this element away with all that is in it.", "Take away", remove,
                                      "Keep", nullptr, "Undo");
}

/// Lets the author undo the adding of an element. Execute() is called just before the menu adds the element, and waits
/// for OnElementAdded to learn which element to remove.
class StaticToolNewCommand final : public ICommand {
public:
    explicit StaticToolNewCommand(StaticPageEditor& editor) : _editor(&editor) {}
    ~StaticToolNewCommand() override { StopListening(); }

    bool Execute() override
    {
        _listening = _editor->OnElementAdded.Add(_editor.Get(), [this](Ref<BaseElementEditor> element) {
            _added = &element->Data();
            _content = ContentOf(*_editor, _added);
            StopListening();
        });
        return true;
    }
    void UnExecute() override { TakeAway(*_editor, _added, _content); }

private:
    void StopListening()
    {
        if (_editor && _listening)
            _editor->OnElementAdded.Remove(*std::exchange(_listening, {}));
    }

    Ref<StaticPageEditor> _editor;
    std::optional<uint32_t> _listening;
    const BaseElementData* _added = nullptr;
    std::string _content;
};

class StaticToolDeleteCommand final : public ICommand {
public:
    explicit StaticToolDeleteCommand(StaticPageEditor& editor) : _editor(editor) {}

    bool Execute() override
    {
        _removed = _editor.RemoveElement();
        return bool(_removed);
    }
    /// A document may have another length by now, so this keeps the element's size and its distance from the top.
    void UnExecute() override
    {
        const float height = _editor.PageHeight();
        const float more = (_inches - _editor.Record().pageLengthInInches) * StaticDocument::documentLengthUnitsPerInch;
        for (SerializableVector2* corner : {&_removed->minAncors, &_removed->maxAnchors})
            corner->y = 1 - (1 - corner->y) * (height + more) / height;
        const int place = _removed->siblingIndex;
        const BaseElementEditor& back = _editor.AddElement(std::move(_removed));
        while (back.Owner().Index() > place)
            _editor.MoveDownElement();
    }

private:
    StaticPageEditor& _editor;
    StaticPageData::Element _removed;
    const float _inches = _editor.Record().pageLengthInInches;
};

class StaticToolCopyCommand final : public ICommand {
public:
    explicit StaticToolCopyCommand(StaticPageEditor& editor) : _editor(editor) {}

    bool Execute() override
    {
        constexpr Point Aside{-50, -50};
        BaseElementEditor* source = _editor.SelectedElement();
        if (!source)
            return false;
        source->PrepareDataForExport();
        BaseElementEditor& copy = _editor.AddElement(CopyOf(_editor, &source->Data()));
        copy.Owner().SetAnchored(copy.Owner().Anchored() + Aside);
        _copy = &copy.Data();
        _content = ContentOf(_editor, _copy);
        return true;
    }
    void UnExecute() override { TakeAway(_editor, _copy, _content); }

private:
    StaticPageEditor& _editor;
    const BaseElementData* _copy = nullptr;
    std::string _content;
};

}

void StaticToolShortcutsHandler::OnCreate()
{
    shortcutCommands->CommandEvent.Add(this, [this](ShortcutCommand command) { OnShortcutCommand(command); });
}

void StaticToolShortcutsHandler::OnShortcutCommand(ShortcutCommand command)
{
    StaticPageEditor& editor = *staticPageEditor;
    if (!editor.ShouldExecuteShortcut())
        return;
    switch (command) {
    case ShortcutCommand::NEW: return Execute(std::make_unique<StaticToolNewCommand>(editor));
    case ShortcutCommand::DELETE: return Execute(std::make_unique<StaticToolDeleteCommand>(editor));
    case ShortcutCommand::COPY: return Execute(std::make_unique<StaticToolCopyCommand>(editor));
    case ShortcutCommand::UNDO: return Undo();
    case ShortcutCommand::PASTE: return; // copying has made the duplicate already
    }
}

void StaticToolShortcutsHandler::Execute(std::unique_ptr<ICommand> command)
{
    if (command->Execute())
        commandsCache.push_back(std::move(command));
}

void StaticToolShortcutsHandler::Undo()
{
    if (commandsCache.empty())
        return;
    commandsCache.back()->UnExecute();
    commandsCache.pop_back();
}
