#include "sign_in/flow/url_dictionary_utils.h"
#include "backend/client/servers.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "engine/storage/json.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"

static bool IsLogin(const LoginParameters& parameters)
{
    const std::string* station = parameters.Find("station");
    return station && (*station == "Login" || *station == "1");
}

/// The parameters that the address itself contains.
static std::optional<LoginParameters> LoginIn(const std::string& address)
{
    const LoginParameters open = QirelUtility::UrlToParamDictionary(address);
    const std::optional<LoginParameters> hidden = EncodeDecodeUtility::DecodeBase64(open);
    if (hidden && IsLogin(*hidden))
        return hidden;
    if (IsLogin(open))
        return open;
    const std::string* link = open.Find("link"); // addresses of the app's web page have the link as a parameter
    return link ? LoginIn(*link) : std::nullopt;
}

/// Texts lose their quotes, all else stays as it was written.
static std::string TextOf(const OpaqueJson& value)
{
    std::string text;
    if (value._text.starts_with('"') && engine::FromJson(value._text, text))
        return text;
    return value._text;
}

using Entries = engine::TextMap<OpaqueJson>;

static std::optional<LoginParameters> ParametersIn(const Entries& all)
{
    Entries data;
    if (!all.Has("data") || !engine::FromJson(TextOf(*all.Find("data")), data) || !data.Has("station"))
        return {};
    LoginParameters parameters;
    for (const auto& [name, value] : data)
        parameters[name] = TextOf(value);
    return parameters;
}

/// Whether the link service doesn't know the link. Any other failure says nothing about the link.
static bool IsUnknown(const engine::HttpAnswer& answer)
{
    constexpr int BadRequest = 400, NotFound = 404;
    return answer._status == BadRequest || answer._status == NotFound;
}

static int addressesSeen = 0;

static void AskLinkService(const std::string& address, URLDictionaryUtils::Listener listener, Action leave)
{
    const Servers& servers = Servers::Current();
    const std::string question = servers._linkService + "v1/url?url=" + engine::EscapedValue(address) +
                                 "&branch_key=" + engine::EscapedValue(servers._linkKey);
    engine::Http::Get(nullptr, question, [address, listener, leave, seen = addressesSeen](engine::HttpAnswer& answer) {
        Entries known;
        if (seen != addressesSeen)
            return;
        if (IsUnknown(answer))
            return listener(std::nullopt);
        if (answer.IsGood() && engine::FromJson(answer._body, known))
            return listener(ParametersIn(known));
        const bool isOffline = answer._outcome == engine::HttpOutcome::NoNetwork;
        UIManager::DestroyUI<LoadingUI>();
        QirelUtility::ShowPageFailure(
            isOffline ? ErrorType::NoNetwork : ErrorType::HttpError,
            [address, listener, leave] {
                UIManager::LoadUI<LoadingUI>();
                AskLinkService(address, listener, leave);
            },
            leave);
    });
}

void URLDictionaryUtils::ProcessData(const std::string& address, Listener listener, Action leave)
{
    ++addressesSeen;
    if (const std::optional<LoginParameters> login = LoginIn(address))
        listener(login);
    else
        AskLinkService(address, std::move(listener), std::move(leave));
}
