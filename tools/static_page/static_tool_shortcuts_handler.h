#pragma once
#include "engine/scene/needed.h"
#include "tools/editing/command.h"
#include "tools/editing/shortcut_commands.h"
#include <memory>

class StaticPageEditor;

/// Adds, deletes and duplicates elements when the author presses shortcut keys. The author can undo these steps, but
/// can't redo them.
class StaticToolShortcutsHandler final : public Component {
public:
    void OnShortcutCommand(ShortcutCommand command);

private:
    void OnCreate() override;
    void Execute(std::unique_ptr<ICommand> command);
    void Undo();

    Needed<StaticPageEditor> staticPageEditor;
    Needed<ShortcutCommands> shortcutCommands;
    std::vector<std::unique_ptr<ICommand>> commandsCache;

    DESCRIBE(StaticToolShortcutsHandler, Component, staticPageEditor, shortcutCommands)
};
