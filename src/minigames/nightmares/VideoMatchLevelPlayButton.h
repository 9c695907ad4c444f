// Gives the play button another look while a dream is due.
#pragma once
#include "IVideoMatchLevels.h"
#include "engine/node/component.h"
#include "level/context/PlayButtonWithContextAssets.h"

// Belongs on the top node of a dream's PlayButton template.
class VideoMatchLevelPlayButtonContent : public Component, public IPlayButtonContextAsset {
public:
    bool IsContextValid(const LevelPlayingContext& context) const override;
    void Attach(Node& root) override;
    void Initialize(const LevelPlayingContext& context) override { context_ = context; }
    void Delete() override { Owner().Destroy(); }

private:
    LevelPlayingContext context_;
};

class VideoMatchLevelPlayButtonCreator final : public IPlayButtonContextAssets {
public:
    explicit VideoMatchLevelPlayButtonCreator(IVideoMatchLevelsAssets& assets) : assets_(assets) {}
    bool HasValidAsset(const LevelPlayingContext& context) const override;
    Routine CreateInstance(LevelPlayingContext context,
                           EnumeratorResult<PlayButtonAsset> assetResult) override;

private:
    IVideoMatchLevelsAssets& assets_;
};
