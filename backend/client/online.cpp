#include "backend/client/online.h"
#include "backend/client/servers.h"
#include "core/vocabulary/childs_patience.h"
#include "engine/net/http.h"
#include <utility>

void CheckInternetConnection(Function<void(bool)> answer)
{
    HttpRequest question{._address = Servers::Address("online")};
    question._timeOut = ChildsPatience;
    Http::Send(nullptr, std::move(question), [answer](HttpAnswer& page) { answer(page.IsGood()); });
}
