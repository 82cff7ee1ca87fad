#pragma once

namespace engine {

/// How often something was asked for in vain that may well be there: the answer was cut off, or only came from a
/// gateway that reached no server, or from a server with too much to do.
int Outages();
void NoteOutage(); // of what isn't asked for through Http, such as a film

/// Something big is on its way to a server, such as what a child has recorded. That may take long on a good line.
bool IsSendingFile();

}
