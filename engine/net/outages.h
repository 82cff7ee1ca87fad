#pragma once

namespace engine {

struct HttpAnswer;

/// Returns true if the same request may work later. This is so if no complete answer came, if the server was too busy,
/// or if a gateway couldn't reach the server.
bool IsOutage(const HttpAnswer& answer);

/// Whether a file is being sent to a server, such as a child's recording. That may take long even on a good connection.
bool IsSendingFile();

}
