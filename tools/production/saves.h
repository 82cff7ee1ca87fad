#pragma once
#include "backend/metadata/tools_data.h"
#include <memory>

class UnsavedWork;

/// Stores what authors have saved, and sends it to the school, one record after the other. If another author has
/// changed the same record meanwhile, it first asks whether to replace that author's work. All this goes on in the
/// background, whichever screen is open.
namespace Saves {

void Add(std::shared_ptr<UnsavedWork> work);
/// Returns the latest saved work on this record, or null if all of it is stored already.
const UnsavedWork* Latest(std::string_view id);
bool AreUnderWay();

inline std::string _idInHand; // id of the record in the open editor; no other record may take this id

/// Raised if a new record couldn't keep its id, because another author has already made a record with the same id. The
/// event's value has the record with its new id.
inline Event<const UnsavedWork&> _renamed;
inline Event<> _stored; // raised when a record was stored or sent, so that the list of records can be updated
/// Raised if the author's work isn't stored, because the author didn't want to replace the stored record or the file
/// couldn't be written. If no listener takes the work, it stays in the file of unsaved work (unsaved_work.h).
inline Event<std::shared_ptr<UnsavedWork>> _refused;

}
