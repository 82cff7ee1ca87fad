#pragma once
#include "backend/metadata/tools_data.h"
#include <memory>

class UnsavedWork;

/// Saves records in the background, one after the other, whichever screen is open. Each record is written into the
/// store, the file with all records (tools_store.h), and then sent to the school. If somebody else has changed the same
/// record in the meantime, the author is first asked whether to replace that work.
namespace Saves {

void Add(std::shared_ptr<UnsavedWork> work);
/// Returns the latest version of this record that is still waiting to be stored, or null if none is waiting. A new
/// record also counts as waiting while it is being sent to the school, because its id may still change then.
const UnsavedWork* Latest(std::string_view id);
bool AreUnderWay();

inline std::string _idInHand; // id of the record in the open editor; no other record may take this id

/// Raised if a new record couldn't keep its id, because another author has already made a record with the same id. The
/// event's value has the record with its new id.
inline Event<const UnsavedWork&> _renamed;
inline Event<> _stored; // raised when a record was stored or sent, so that the list of records can be updated
/// Raised if the author's work couldn't be stored, because the author didn't want to replace the existing record or the
/// file couldn't be written. A listener can open the work in the editor again. Otherwise the work stays in its own file
/// (unsaved_work.h), and is offered to the author later.
inline Event<std::shared_ptr<UnsavedWork>> _refused;

}
