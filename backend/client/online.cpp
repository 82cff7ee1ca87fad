#include "backend/client/online.h"
#include "backend/client/servers.h"
#include "engine/net/http.h"
#include <utility>

void CheckInternetConnection(Function<void(bool)> answer)
{
    HttpRequest question{._address = Servers::Address("online")};
    question._timeOut = 8; // a child waits, and a line that needs longer is of no use
    Http::Send(nullptr, std::move(question), [answer](HttpAnswer& page) { answer(page.IsGood()); });
}
