#pragma once

/// An author's action that can be undone.
class ICommand {
public:
    virtual ~ICommand() = default;
    virtual bool Execute() = 0; // returns false if nothing has changed, so that there is nothing to undo
    virtual void UnExecute() = 0;
};
