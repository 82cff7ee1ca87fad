#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/editing/command.h"
#include "tools/editing/shortcut_commands.h"
#include <memory>

namespace ebook_editor {

/// Creates the commands for pasting and deleting a line of text or a marker. A marker is a time in the line's
/// narration, such as the start of a word. Both functions only create a command, and IBShortcutHandler then runs the
/// command. The functions return null if there is nothing to do.
class ICommandExtension {
public:
    virtual ~ICommandExtension() = default;
    virtual std::unique_ptr<ICommand> ExecuteNew() = 0;    // the command that adds a copy of the line or marker
    virtual std::unique_ptr<ICommand> ExecuteDelete() = 0; // the command that deletes the line or marker
};

/// Handles the shortcut keys for delete, copy, paste and undo. After the editor was closed, earlier commands can't be
/// undone any more, and nothing is left to paste.
class IBShortcutHandler final : public Component {
public:
    static IBShortcutHandler& Of(const Component& partOfEditor);

    void CurrentSelectedObject(std::shared_ptr<ICommandExtension> element) { _currentCommand = std::move(element); }
    /// Call this after executing a command, so that the author can undo it.
    void PushCommand(std::unique_ptr<ICommand> command);
    void OnShortcutCommand(ShortcutCommand command);

private:
    void OnCreate() override;
    bool IsCovered() const;
    void Run(std::unique_ptr<ICommand> command);
    void Undo();

    Needed<ShortcutCommands> shortcutCommands;
    std::vector<std::unique_ptr<ICommand>> _commandsCache;
    std::shared_ptr<ICommandExtension> _currentCommand; // for the selected line or marker
    std::shared_ptr<ICommandExtension> TempRegistry;    // for the copied line or marker

    DESCRIBE(IBShortcutHandler, Component, shortcutCommands)
};

}
