#include "core/extensions/login_parameters.h"
#include "engine/storage/digests.h"

std::optional<LoginParameters> EncodeDecodeUtility::DecodeBase64(const LoginParameters& loginInfo)
{
    const std::string* code = loginInfo.Find("code");
    std::string text;
    if (!code || code->empty() || !engine::FromBase64(*code, text))
        return {};

    LoginParameters parameters;
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view pair = rest.substr(0, rest.find('&'));
        rest.remove_prefix(pair.size() < rest.size() ? pair.size() + 1 : rest.size());
        const size_t equals = pair.find('=');
        if (equals == pair.npos)
            continue;
        const std::string_view value = pair.substr(equals + 1);
        parameters[pair.substr(0, equals)] = value.substr(0, value.find('='));
    }
    return parameters;
}

LoginParameters EncodeDecodeUtility::GetLoginCredentials(const LoginParameters& given)
{
    LoginParameters body;
    const auto add = [&body](std::string name, const std::string& value) {
        if (!body.Has(name))
            body[name] = value;
    };
    for (const auto& [name, value] : given) {
        add(name, value);
        add("_" + name, value);
        if (name == "student")
            add("_studentPassword", value);
    }
    return body;
}
