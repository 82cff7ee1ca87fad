#include "backend/client/last_answers.h"
#include "backend/client/qirel_response.h"
#include "backend/client/request_message.h"
#include "backend/services/login_service.h"
#include "backend/services/service_factory.h"
#include "engine/storage/settings.h"
#include <algorithm>

using Addresses = std::vector<std::string>; // each contains the child's number
static constexpr const char* AllKept = "LastAnswers";

static std::string KeyOf(const std::string& address) { return "LastAnswer " + address; }

static Addresses FindAll()
{
    Addresses all;
    return FromJson(SecretSettings::GetText(AllKept), all) ? all : Addresses();
}

static void Store(const std::string& address, const std::string& answer)
{
    SecretSettings::Set(KeyOf(address), answer);
    Addresses all = FindAll();
    if (std::ranges::count(all, address))
        return;
    all.push_back(address);
    SecretSettings::Set(AllKept, ToJson(all));
}

static bool IsSignedIn() { return ServiceFactory::instance().LoginService()._user.has_value(); }

bool LastAnswers::Has(const RequestMessage& request) { return SecretSettings::Has(KeyOf(request._requestPath)); }

void LastAnswers::Keep(const RequestMessage& request, const QirelResponse& response)
{
    if (IsSignedIn()) // an answer may come after the child has signed out
        Store(request._requestPath, response._entity._text);
}

bool LastAnswers::Recall(const RequestMessage& request, QirelResponse& response)
{
    std::string kept = SecretSettings::GetText(KeyOf(request._requestPath));
    if (kept.empty())
        return false;
    response._entity._text = std::move(kept);
    response._statusCode = StatusCodes::SUCCESS;
    return true;
}

void LastAnswers::Drop(const RequestMessage& request) { SecretSettings::Delete(KeyOf(request._requestPath)); }

void LastAnswers::Forget()
{
    for (const std::string& address : FindAll())
        SecretSettings::Delete(KeyOf(address));
    SecretSettings::Delete(AllKept);
}
