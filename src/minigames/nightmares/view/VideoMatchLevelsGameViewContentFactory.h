// Creates what is around and behind the board of a dream.
#pragma once
#include "VideoMatchLevelGameViewContent.h"

struct IVideoMatchLevelsEvents;

class VideoMatchLevelsGameViewContentFactory final : public IGameViewContentFactory {
public:
    VideoMatchLevelsGameViewContentFactory(const VideoMatchLevelBackgroundServices& services,
                                           IVideoMatchLevelsAssets& assets,
                                           IVideoMatchLevelsEvents& events,
                                           IGameViewContentFactoryRegistry& registry);

    bool CanCreateValidContent(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsNightmareLevel(context);
    }
    bool IsContentLoaded(const LevelPlayingContext& context) const override;
    bool IsContentReadyToBeLoaded(const LevelPlayingContext& context) const override {
        return IsContentLoaded(context);
    }
    void Unload(const LevelPlayingContext&) override { ClearAssets(); }
    Routine WaitForContentToBeLoaded(LevelPlayingContext context,
                                     EnumeratorResult<bool> loadSucceded) override;
    Routine CreateViewContent(LevelPlayingContext context,
                              EnumeratorResult<Ref<IGameViewContent>> result) override;
    Routine CreateBackgroundContent(
        LevelPlayingContext context,
        EnumeratorResult<Ref<IGameViewBackgroundContent>> result) override;

private:
    struct LoadedVideoMatchLevelAssets {
        Node *gameViewContent = nullptr, *gameViewBackgroundContent = nullptr;
        std::string cutsceneAsset;
    };
    void ClearAssets();

    const VideoMatchLevelBackgroundServices services_;
    IVideoMatchLevelsAssets& assets_;
    std::optional<LoadedVideoMatchLevelAssets> cachedAssets_;
    Ref<VideoMatchLevelBackgroundContent> cachedBackgroundInstance_;  // for a whole visit
    const Connection wasFinished_;
};
