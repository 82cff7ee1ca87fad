#pragma once

namespace engine {

struct HttpAnswer;

/// Whether the same request may work later: no complete answer came, or only one from a gateway that reached no server,
/// or from a server with too much to do.
bool IsOutage(const HttpAnswer& answer);

/// Whether a file is being sent to a server, such as a child's recording. That may take long even on a good connection.
bool IsSendingFile();

}
