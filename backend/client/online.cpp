#include "backend/client/online.h"
#include "backend/client/servers.h"
#include "engine/net/http.h"

void CheckInternetConnection(Function<void(bool)> answer)
{
    Http::Get(nullptr, Servers::Address("online"), [answer](HttpAnswer& page) { answer(page.IsGood()); });
}
