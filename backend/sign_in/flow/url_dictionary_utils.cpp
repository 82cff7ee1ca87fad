#include "backend/sign_in/flow/url_dictionary_utils.h"
#include "backend/client/servers.h"
#include "engine/net/address.h"
#include "engine/net/http.h"
#include "engine/storage/json.h"
#include "shell/popups/qirel_utility.h"

static bool IsLogin(const LoginParameters& parameters)
{
    const std::string* station = parameters.Find("station");
    return station && (*station == "Login" || *station == "1");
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

static std::optional<LoginParameters> ParametersIn(const std::string& answer)
{
    Entries all, data;
    if (!engine::FromJson(answer, all) || !all.Has("data") || !engine::FromJson(TextOf(*all.Find("data")), data) ||
        !data.Has("station"))
        return {};
    LoginParameters parameters;
    for (const auto& [name, value] : data)
        parameters[name] = TextOf(value);
    return parameters;
}

static void AskLinkService(const std::string& address, URLDictionaryUtils::Listener listener)
{
    const Servers& servers = Servers::Current();
    const std::string question = servers._linkService + "v1/url?url=" + engine::EscapedValue(address) +
                                 "&branch_key=" + engine::EscapedValue(servers._linkKey);
    engine::Http::Get(nullptr, question, [listener](engine::HttpAnswer& answer) {
        listener(answer.IsGood() ? ParametersIn(answer._body) : std::nullopt);
    });
}

void URLDictionaryUtils::ProcessData(const std::string& address, Listener listener)
{
    const LoginParameters open = QirelUtility::UrlToParamDictionary(address);
    const std::optional<LoginParameters> hidden = EncodeDecodeUtility::DecodeBase64(open);
    if (hidden && IsLogin(*hidden))
        listener(hidden);
    else if (IsLogin(open))
        listener(open);
    else
        AskLinkService(address, std::move(listener));
}
