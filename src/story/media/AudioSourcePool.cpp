/*
 * Keeps a list of sources for each asset and hands out a new one while fewer than maxPool are
 * playing.
 */
#include "AudioSourcePool.h"

#include "ui/sounds/SoundEffectAsset.h"

#include <algorithm>

std::shared_ptr<SoundSource> AudioSourcePool::AcquireSoundEffectSource(const SoundAsset& asset) {
    auto& sources = pool_[&asset];
    // A source that was handed out but not started is dropped too, so start it before the next
    // request for this asset.
    std::erase_if(sources, [](const auto& source) { return !source->IsPlaying(); });
    if (int(sources.size()) < asset.maxPool)
        return sources.emplace_back(std::make_shared<SoundSource>());
    // With maxPool 0 the list is empty, and max_element below would have no element to return.
    if (asset.ignoreAtMaxPoolSize || sources.empty()) return nullptr;
    // With progress 0.3 and 0.8, the second source is replaced.
    auto& oldest = *std::ranges::max_element(sources, {},
                                             [](const auto& source) { return source->Progress(); });
    oldest->Stop();
    return oldest = std::make_shared<SoundSource>();  // a player may still hold the old one
}

int AudioSourcePool::NumOfAudioSourcesPlaying() const {
    std::ptrdiff_t playing = 0;
    for (const auto& [asset, sources] : pool_)
        playing +=
            std::ranges::count_if(sources, [](const auto& source) { return source->IsPlaying(); });
    return int(playing);
}
