#pragma once
#include "engine/core.h"

enum class ShortcutCommand : int32_t { NEW, DELETE, COPY, PASTE, UNDO };
DESCRIBE_ENUM(ShortcutCommand, NEW, DELETE, COPY, PASTE, UNDO)

/// Raises CommandEvent when the author presses a shortcut key. While the key is held, the command is repeated twice a
/// second.
class ShortcutCommands final : public Component {
public:
    void ExecuteCommand(ShortcutCommand command);

    Event<ShortcutCommand> CommandEvent;

private:
    void OnFrame() override;

    bool commandInProcessing = false;

    DESCRIBE(ShortcutCommands, Component, ExecuteCommand)
};
