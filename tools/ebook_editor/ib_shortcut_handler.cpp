#include "tools/ebook_editor/ib_shortcut_handler.h"
#include "engine/ui/typing/input_field.h"
#include "shell/screens/ui_manager.h"
#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/ibook_editor.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/editing/color_pallete_popup.h"

namespace ebook_editor {

COMPONENT(IBShortcutHandler);

IBShortcutHandler& IBShortcutHandler::Of(const Component& partOfEditor)
{
    return *partOfEditor.Owner().GetAbove<IBShortcutHandler>();
}

void IBShortcutHandler::OnCreate()
{
    shortcutCommands->CommandEvent.Add(this, [this](ShortcutCommand command) { OnShortcutCommand(command); });
}

/// While somebody types, the keys belong to the text field. But once a line's text is empty, the delete key deletes the
/// line.
static bool BelongsToField(ShortcutCommand command)
{
    const InputField* field = InputField::Focused();
    if (!field)
        return false;
    return command != ShortcutCommand::DELETE || !field->Owner().GetAbove<IBookLineBehaviour>();
}

/// Returns true while a dialog or the colour palette covers the page. The shortcut keys then do nothing.
bool IBShortcutHandler::IsCovered() const
{
    return IBEditorUtils::IsPopupOn || UIManager::IsShowingUI<ScreenBase>() ||
           IBookEditor::GetTopmostCanvas(Owner()).GetBelow<ColorPalletePopup>();
}

void IBShortcutHandler::OnShortcutCommand(ShortcutCommand command)
{
    if (IsCovered() || BelongsToField(command))
        return;
    if (command == ShortcutCommand::DELETE && _currentCommand)
        Run(_currentCommand->ExecuteDelete());
    else if (command == ShortcutCommand::COPY && _currentCommand)
        TempRegistry = _currentCommand;
    else if (command == ShortcutCommand::PASTE && TempRegistry)
        Run(TempRegistry->ExecuteNew());
    else if (command == ShortcutCommand::UNDO)
        Undo();
}

void IBShortcutHandler::Run(std::unique_ptr<ICommand> command)
{
    if (command && command->Execute())
        PushCommand(std::move(command));
}

void IBShortcutHandler::PushCommand(std::unique_ptr<ICommand> command)
{
    if (command)
        _commandsCache.push_back(std::move(command));
}

void IBShortcutHandler::Undo()
{
    if (_commandsCache.empty())
        return;
    const std::unique_ptr<ICommand> last = std::move(_commandsCache.back());
    _commandsCache.pop_back();
    last->UnExecute();
}

}
