#pragma once
#include "engine/core.h"

enum class ShortcutCommand : int32_t { NEW, DELETE, COPY, PASTE, UNDO };
DESCRIBE_ENUM(ShortcutCommand, NEW, DELETE, COPY, PASTE, UNDO)

/// Turns shortcut keys into an editor's commands. A key that is held repeats its command twice a second.
class ShortcutCommands final : public Component {
public:
    void ExecuteCommand(ShortcutCommand command);

    Event<ShortcutCommand> CommandEvent;

private:
    void OnFrame() override;

    bool commandInProcessing = false;

    DESCRIBE(ShortcutCommands, Component, ExecuteCommand)
};
