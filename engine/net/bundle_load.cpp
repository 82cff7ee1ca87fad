#include "bundle_load.h"
#include "engine/core.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "outages.h"

namespace engine {

BundleLoad::BundleLoad(std::string_view address, std::string_view version)
    : _name(BundleCache::NameOf(address)), _version(version), _self(std::make_shared<BundleLoad*>(this))
{
    if (BundleCache::Has(_name, _version)) {
        End(true);
        return;
    }
    HttpRequest request{._address = std::string(address),
                        ._answerFile = Files::UnfinishedPath("bundles/" + _name),
                        ._mostBytes = MostBytes::OfBundle};
    const std::string zipFile = request._answerFile;
    _transfer = Http::Send(nullptr, std::move(request), [self = _self, zipFile](HttpAnswer& answer) {
        if (*self)
            (*self)->Unpack(answer, zipFile);
        else
            Files::Delete(zipFile);
    });
}

BundleLoad::~BundleLoad()
{
    *_self = nullptr;
    if (_transfer)
        _transfer->Cancel();
}

float BundleLoad::Progress() const { return _transfer ? _transfer->Received() : _outcome == HttpOutcome::Answered; }

void BundleLoad::Unpack(HttpAnswer& answer, const std::string& zipFile)
{
    _outcome = answer._outcome;
    _error = answer._error;
    _mayComeLater = IsOutage(answer);
    if (!answer.IsGood()) {
        _hasEnded = true;
        return;
    }
    const auto take = [zipFile, name = _name, version = _version] {
        const bool isSound = BundleCache::Take(zipFile, name, version);
        Files::Delete(zipFile);
        return isSound;
    };
    Workers::Run(take, nullptr, [self = _self](bool isSound) {
        if (*self)
            (*self)->End(isSound);
    });
}

void BundleLoad::End(bool isSound)
{
    _hasEnded = true;
    if (isSound)
        _bundle = BundleCache::Open(_name, _version);
    if (_bundle)
        return;
    _outcome = HttpOutcome::HttpError;
    _error = _name + " is no sound bundle, or unpacks to far too much";
}

}
