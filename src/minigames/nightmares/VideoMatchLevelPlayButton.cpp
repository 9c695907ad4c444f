#include "VideoMatchLevelPlayButton.h"

#include "CopyOfTemplate.h"

bool VideoMatchLevelPlayButtonContent::IsContextValid(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsNightmareLevel(context);
}

void VideoMatchLevelPlayButtonContent::Attach(Node& root) {
    Owner().SetParent(root);
    Owner().SetLayerRecursively(root.layer);
    Owner().position = {};
    Owner().scale = {1, 1, 1};
}

bool VideoMatchLevelPlayButtonCreator::HasValidAsset(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsNightmareLevel(context) && assets_.HasAvailableAssets();
}

// Releasing the result also destroys the button's new look, even if it was never shown.
Routine VideoMatchLevelPlayButtonCreator::CreateInstance(
    LevelPlayingContext, EnumeratorResult<PlayButtonAsset> assetResult) {
    EnumeratorResult<Node*> original;
    co_yield assets_.LoadTemplate(VideoMatchLevelTemplate::PlayButton, original);
    auto* const face = CopyOfTemplate<VideoMatchLevelPlayButtonContent>(original);
    if (!face) co_return;
    assetResult.value =
        PlayButtonAsset(face, [shown = Ref(*face)](IPlayButtonContextAsset*) mutable {
            if (shown) shown->Delete();
        });
}
