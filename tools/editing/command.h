#pragma once

/// Something an author does that can be taken back.
class ICommand {
public:
    virtual ~ICommand() = default;
    virtual bool Execute() = 0; // no: nothing has changed, and there is nothing to take back
    virtual void UnExecute() = 0;
};
