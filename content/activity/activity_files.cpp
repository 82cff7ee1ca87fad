// The words, pictures and voices of an activity: fetching them before its first page, and speaking.
#include "backend/services/metadata_service.h"
#include "content/activity/activity_base.h"
#include "content/assets/remote_assets_resolver.h"
#include "core/audio/audio_manager.h"
#include "core/audio/audios_resolver.h"
#include "core/audio/voice_over_handler.h"
#include "core/vocabulary/storage_addresses.h"

IRemoteAssetsResolver& ActivityBase::RemoteAssetsResolver()
{
    if (!_remoteAssetsResolver)
        _remoteAssetsResolver = std::make_unique<::RemoteAssetsResolver>();
    return *_remoteAssetsResolver;
}

void ActivityBase::AddAudioFromFileName(std::string_view audioFile)
{
    RemoteAssetsResolver().AddAudio(StorageAddresses::OfFile(audioFile));
}
void ActivityBase::AddImageFromFileName(std::string_view imageFile)
{
    RemoteAssetsResolver().AddImage(StorageAddresses::OfFile(imageFile));
}
void ActivityBase::AddBundleFromName(std::string_view bundleName) { RemoteAssetsResolver().AddBundle(bundleName); }

void ActivityBase::AddAudioFromKey(std::string_view audioKey)
{
    if (!audioKey.empty())
        AddAudioFromFileName(Metadata().GetAudible(audioKey)._audioUrl);
}
void ActivityBase::AddImageFromKey(std::string_view imageKey)
{
    if (!imageKey.empty())
        AddImageFromFileName(Metadata().GetAudible(imageKey)._imageUrl);
}
void ActivityBase::AddAudioAndImageFromKey(std::string_view audibleKey)
{
    AddAudioFromKey(audibleKey);
    AddImageFromKey(audibleKey);
}

void ActivityBase::AddInstructionsInDownloadables(int pagesCount)
{
    for (int page = 0; page < pagesCount; ++page)
        for (const std::string& id : {InstructionIdFromPageIndex(page), QuestionStatementIdFromPageIndex(page)})
            if (const ActivityInstruction* instruction = Metadata().GetActivityInstruction(id))
                AddAudioFromFileName(instruction->fileName);
}

// ---- voices ----

std::string ActivityBase::GetAudioUrl(std::string_view audioKey, bool isPBAudible)
{
    return (isPBAudible ? Metadata().GetPBAudible(audioKey) : Metadata().GetAudible(audioKey)).GetAudioUrl();
}

void ActivityBase::PlayWordAudio(std::string_view audioKey, bool mustPlay, bool isPBAudible)
{
    if (mustPlay)
        _voice.reset();
    PlayAudioFromURL(GetAudioUrl(audioKey, isPBAudible), nullptr);
}

void ActivityBase::PlayAudioFromURL(std::string_view audioUrl, Action callback)
{
    if (IsSpeaking())
        return;
    // IsSpeaking() is true while `voice` exists. The callback below owns `voice`, and lets go of it when the sound has
    // ended or is cut off.
    auto voice = std::make_shared<char>();
    _voice = voice;
    auto ended = [voice = std::move(voice), callback]() mutable {
        voice.reset();
        if (callback)
            callback();
    };
    VoiceOverHandler::instance()->PlayVO(audioUrl, While(this, std::move(ended)));
}

Routine ActivityBase::EndOfVoice()
{
    const double latest = Time::Now() + 2;
    co_await Until([this, latest] { return !IsSpeaking() || Time::Now() > latest; });
}

void ActivityBase::FetchVoicesAhead(const std::vector<std::string>& audibleKeys)
{
    std::vector<std::string> voices;
    for (const std::string& key : audibleKeys)
        voices.push_back(GetAudioUrl(key, false));
    if (const ActivityFeedback* feedback = Metadata().GetFeedback(CurrentQuestionStatementId()))
        voices.push_back(feedback->GetAudioUrl());
    std::erase(voices, "");
    if (!voices.empty())
        AudiosResolver::ResolveFromUrls(this, [](const AudioResolverResponse&) {}, voices);
}

void ActivityBase::PlayAudioFromClip(Clip audioClip, Action callback)
{
    AudioManager::instance()->PlaySequentialSFX(std::move(callback), {audioClip});
}
