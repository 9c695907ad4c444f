#include "VideoMatchLevelsGameViewContentFactory.h"

#include "minigames/nightmares/CopyOfTemplate.h"
#include "minigames/nightmares/IVideoMatchLevels.h"

VideoMatchLevelsGameViewContentFactory::VideoMatchLevelsGameViewContentFactory(
    const VideoMatchLevelBackgroundServices& services, IVideoMatchLevelsAssets& assets,
    IVideoMatchLevelsEvents& events, IGameViewContentFactoryRegistry& registry)
    : services_(services),
      assets_(assets),
      wasFinished_(events.VideoMatchLevelWasFinished.Connect([this] { ClearAssets(); })) {
    registry.Register(*this);
}

void VideoMatchLevelsGameViewContentFactory::ClearAssets() {
    cachedAssets_.reset();
    cachedBackgroundInstance_ = {};
}

bool VideoMatchLevelsGameViewContentFactory::IsContentLoaded(
    const LevelPlayingContext& context) const {
    return CanCreateValidContent(context) && assets_.HasAvailableAssets();
}

Routine VideoMatchLevelsGameViewContentFactory::WaitForContentToBeLoaded(
    LevelPlayingContext, EnumeratorResult<bool> loadSucceded) {
    loadSucceded.value = cachedAssets_.has_value();
    if (loadSucceded) co_return;
    const std::string cutscene = assets_.GetCutsceneAsset();
    if (cutscene.empty()) co_return;
    EnumeratorResult<Node*> content, background;
    co_yield assets_.LoadTemplate(VideoMatchLevelTemplate::GameViewContent, content);
    co_yield assets_.LoadTemplate(VideoMatchLevelTemplate::GameViewBackgroundContent, background);
    loadSucceded.value = content.value && background.value;
    if (loadSucceded) cachedAssets_ = {content, background, cutscene};
}

Routine VideoMatchLevelsGameViewContentFactory::CreateBackgroundContent(
    LevelPlayingContext context, EnumeratorResult<Ref<IGameViewBackgroundContent>> result) {
    EnumeratorResult<bool> isLoaded;
    if (!cachedBackgroundInstance_) co_yield WaitForContentToBeLoaded(context, isLoaded);
    if (isLoaded) {
        auto* const background = CopyOfTemplate<VideoMatchLevelBackgroundContent>(
            cachedAssets_->gameViewBackgroundContent);
        if (!background) co_return;
        background->Initialize(cachedAssets_->cutsceneAsset, services_);
        cachedBackgroundInstance_ = *background;
    }
    if (cachedBackgroundInstance_) result.value = *cachedBackgroundInstance_;
}

Routine VideoMatchLevelsGameViewContentFactory::CreateViewContent(
    LevelPlayingContext context, EnumeratorResult<Ref<IGameViewContent>> result) {
    EnumeratorResult<Ref<IGameViewBackgroundContent>> background;
    co_yield CreateBackgroundContent(context, background);
    EnumeratorResult<bool> isLoaded;
    co_yield WaitForContentToBeLoaded(context, isLoaded);
    if (!isLoaded || !cachedBackgroundInstance_) co_return;
    auto* const content =
        CopyOfTemplate<VideoMatchLevelGameViewContent>(cachedAssets_->gameViewContent);
    if (!content) co_return;
    content->AddVideoMatchLevelContent(*cachedBackgroundInstance_);
    result.value = *content;
}
