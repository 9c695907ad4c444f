#include "TextToSpeech.h"

#include "engine/video/sound_in_memory.h"
#include "engine/web/web_request_factory.h"

Routine TextToSpeechAudioLoader::LoadAudio(
    std::string voiceId, std::string text, int version,
    EnumeratorResult<std::shared_ptr<const SoundClip>> result) {
    const std::string url = fileCache_.GetUrl(textHasher_.GetHash(voiceId, text, version));
    while (downloadingUrls_->contains(url)) co_yield NextStep;
    downloadingUrls_->insert(url);
    co_yield OnExit([urls = downloadingUrls_, url] { urls->erase(url); });

    const auto request = web_.CreateRequest({.url = url});
    while (!request->IsDone()) co_yield NextStep;
    if (!request->Answer().IsSuccess()) co_return;
    if (auto clip = ReadSoundInMemory(request->Answer().body))
        result.value = std::make_shared<const SoundClip>(std::move(*clip));
}
