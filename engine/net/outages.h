#pragma once

namespace engine {

struct HttpAnswer;

/// What was asked for may well be there: the answer was cut off, or only came from a gateway that reached no server, or
/// from a server with too much to do.
bool IsOutage(const HttpAnswer& answer);

/// Something big is on its way to a server, such as what a child has recorded. That may take long on a good line.
bool IsSendingFile();

}
