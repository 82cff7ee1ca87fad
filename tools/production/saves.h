#pragma once
#include "backend/metadata/tools_data.h"
#include <memory>

class UnsavedWork;

/// What authors have saved, until it is stored and the school has answered. One after the other is compared with what
/// others have made meanwhile, and asked about. It goes on whatever happens to the screens.
namespace Saves {

void Add(std::shared_ptr<UnsavedWork> work);
const UnsavedWork* Latest(std::string_view id); // of those that aren't stored yet
bool AreUnderWay();

inline std::string _idInHand; // of the open editor's record; no other one is given it

/// Somebody else has made a new record of the same id, so this one and all that follows it has another now.
inline Event<const UnsavedWork&> _renamed;
inline Event<> _stored; // or posted: the list of records has changed
/// The author didn't want to replace what is there, or it couldn't be written. Nobody takes it: it stays in its file.
inline Event<std::shared_ptr<UnsavedWork>> _refused;

}
