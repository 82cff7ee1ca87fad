#include "tools/editing/shortcut_commands.h"
#include "engine/ui/input.h"

COMPONENT(ShortcutCommands);

void ShortcutCommands::OnFrame()
{
    struct Shortcut {
        Key _key;
        bool _needsCommandKey;
        ShortcutCommand _command;
    };
    // The first row that fits wins.
    static constexpr Shortcut Shortcuts[] = {{Key::Delete, false, ShortcutCommand::DELETE},
                                             {Key::Backspace, false, ShortcutCommand::DELETE},
                                             {Key('C'), true, ShortcutCommand::COPY},
                                             {Key('V'), true, ShortcutCommand::PASTE},
                                             {Key('Z'), true, ShortcutCommand::UNDO}};
    if (commandInProcessing)
        return;
    for (const Shortcut& shortcut : Shortcuts)
        if (Input::IsDown(shortcut._key) && (!shortcut._needsCommandKey || Input::IsDown(Key::Command)))
            return ExecuteCommand(shortcut._command);
}

void ShortcutCommands::ExecuteCommand(ShortcutCommand command)
{
    constexpr float Pause = 0.5f;
    commandInProcessing = true;
    After(Pause, [this] { commandInProcessing = false; });
    CommandEvent.Raise(command);
}
