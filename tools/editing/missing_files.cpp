#include "tools/editing/missing_files.h"
#include "engine/net/http.h"
#include "shell/popups/qirel_utility.h"

void TellIfMissing(const std::string& name, const std::string& address)
{
    if (name.empty())
        return;
    Http::Send(nullptr, {._address = address, ._method = "HEAD"}, [name](const HttpAnswer& answer) {
        if (answer._status == 404 || answer._status == 403) // storages that list nothing answer 403
            QirelUtility::ShowOneButtonPopup("The school has no file " + name + ". Is it spelt right?", "Ok", nullptr,
                                             "Not found", true, true);
    });
}
