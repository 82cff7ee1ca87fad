#pragma once
#include "backend/metadata/tools_data.h"
#include <memory>

class UnsavedWork;

/// Stores what authors have saved, and sends it to the school, one record after the other. Before a record is stored,
/// it is compared with what other authors have saved meanwhile; if the two clash, the author is asked. This continues
/// whichever screen is open.
namespace Saves {

void Add(std::shared_ptr<UnsavedWork> work);
const UnsavedWork* Latest(std::string_view id); // the latest work on this record, if it isn't stored yet; else null
bool AreUnderWay();

inline std::string _idInHand; // id of the record in the open editor; no other record may take this id

/// Raised if somebody else has made a new record with the same id. This author's record then gets another id, which its
/// later saves keep.
inline Event<const UnsavedWork&> _renamed;
inline Event<> _stored; // a record was stored or posted: the list of records has changed
/// Raised if the author didn't want to replace the stored record, or the work couldn't be written. If no listener
/// takes the work, it stays in its file.
inline Event<std::shared_ptr<UnsavedWork>> _refused;

}
