// Downloads spoken lines. So far, only a command plays them.
#pragma once
#include "FileCaches.h"
#include "TextHasher.h"

#include <set>

struct IWebRequestFactory;
struct SoundClip;

struct ITextToSpeechAudioLoader {
    virtual ~ITextToSpeechAudioLoader() = default;
    // The result stays null if there is no such sound, or if it can't be downloaded.
    virtual Routine LoadAudio(std::string voiceId, std::string text, int version,
                              EnumeratorResult<std::shared_ptr<const SoundClip>> result) = 0;
};

// Runs only one download for each address at a time.
class TextToSpeechAudioLoader : public ITextToSpeechAudioLoader {
public:
    TextToSpeechAudioLoader(const ITextHasher& textHasher, const IFileCache& fileCache,
                            IWebRequestFactory& web)
        : textHasher_(textHasher), fileCache_(fileCache), web_(web) {}
    Routine LoadAudio(std::string voiceId, std::string text, int version,
                      EnumeratorResult<std::shared_ptr<const SoundClip>> result) override;

private:
    const ITextHasher& textHasher_;
    const IFileCache& fileCache_;
    IWebRequestFactory& web_;
    const std::shared_ptr<std::set<std::string>> downloadingUrls_ =
        std::make_shared<std::set<std::string>>();
};

class TextToSpeechSystem {
public:
    TextToSpeechSystem(ICloudStorage& cloudStorage, const CloudUrlGetter& urlGetter,
                       IWebRequestFactory& web)
        : fileCache(cloudStorage, urlGetter), audioLoader(textHasher_, fileCache, web) {}

private:
    TextHasher textHasher_;

public:
    CloudStorageCache fileCache;
    TextToSpeechAudioLoader audioLoader;
};
