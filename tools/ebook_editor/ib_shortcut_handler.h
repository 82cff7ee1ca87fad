#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/editing/command.h"
#include "tools/editing/shortcut_commands.h"
#include <memory>

namespace ebook_editor {

/// What a selected line or marker offers to the keys. None: there is nothing to do.
class ICommandExtension {
public:
    virtual ~ICommandExtension() = default;
    virtual std::unique_ptr<ICommand> ExecuteNew() = 0; // makes a copy
    virtual std::unique_ptr<ICommand> ExecuteDelete() = 0;
};

/// Delete, copy, paste and undo. All that it remembers ends with the editor.
class IBShortcutHandler final : public Component {
public:
    static IBShortcutHandler& Of(const Component& partOfEditor);

    void CurrentSelectedObject(std::shared_ptr<ICommandExtension> element) { _currentCommand = std::move(element); }
    void PushCommand(std::unique_ptr<ICommand> command); // that has been carried out
    void OnShortcutCommand(ShortcutCommand command);

private:
    void OnCreate() override;
    bool IsCovered() const;
    void Run(std::unique_ptr<ICommand> command);
    void Undo();

    Needed<ShortcutCommands> shortcutCommands;
    std::vector<std::unique_ptr<ICommand>> _commandsCache;
    std::shared_ptr<ICommandExtension> _currentCommand; // selected
    std::shared_ptr<ICommandExtension> TempRegistry;    // copied

    DESCRIBE(IBShortcutHandler, Component, shortcutCommands)
};

}
