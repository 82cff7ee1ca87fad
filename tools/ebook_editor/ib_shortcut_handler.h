#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/editing/command.h"
#include "tools/editing/shortcut_commands.h"
#include <memory>

namespace ebook_editor {

/// What the shortcut keys can do with the selected line or marker. Both functions return null if there is nothing to
/// do.
class ICommandExtension {
public:
    virtual ~ICommandExtension() = default;
    virtual std::unique_ptr<ICommand> ExecuteNew() = 0; // makes a copy
    virtual std::unique_ptr<ICommand> ExecuteDelete() = 0;
};

/// Handles delete, copy, paste and undo. When the editor closes, it forgets what was copied and what could be undone.
class IBShortcutHandler final : public Component {
public:
    static IBShortcutHandler& Of(const Component& partOfEditor);

    void CurrentSelectedObject(std::shared_ptr<ICommandExtension> element) { _currentCommand = std::move(element); }
    void PushCommand(std::unique_ptr<ICommand> command); // so that it can be undone; it has been executed already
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
