#include "VideoMatchLevelBackgroundContent.h"

#include "engine/assets/asset_loader.h"
#include "engine/canvas/image.h"
#include "engine/files/archive.h"
#include "engine/video/film_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/view/StretchOver.h"
#include "minigames/nightmares/IVideoMatchLevels.h"
#include "story/media/video/IVideoLocalStorageTool.h"
#include "story/widgets/CutsceneWidget.h"
#include "ui/views/effects/UIFadeUtility.h"

bool FromText(std::string_view text, FilmPath& film, MemberList& list) {
    film.path = text.empty() ? std::string() : ArchiveReadScope::PathOf(text, ".mp4");
    if (!film.path.empty() && !AssetLoader::FindText(film.path, ".mp4"))
        list.ReportError("there is no film \"" + std::string(text) + "\"");
    return true;
}

void VideoMatchLevelBackgroundContent::Members(MemberList& m) {
    m("widget", widget_);
    m("videoPlayer", videoPlayer_);
    m("videoRawImage", videoRawImage_);
    m("staticBackgroundImage", staticBackgroundImage_);
    m("film", film_);
    m("fadeImage", fadeImage_);
}

void VideoMatchLevelBackgroundContent::Initialize(
    const std::string& cutscene, const VideoMatchLevelBackgroundServices& services) {
    services_.emplace(services);
    viewVideoPlayer_ = services.viewVideoPlayerFactory.Create(*this);
    widget_->SetCutsceneAsset(cutscene);
}

void VideoMatchLevelBackgroundContent::SetPlayState(const ILevelPlayStateReader& playStateReader) {
    playStateReader_ = &playStateReader;
    levelWillBeDestroyed_ = services_->sessionEvents.LevelWillBeDestroyed.Connect(
        [this] { playStateReader_ = nullptr; });
}

void VideoMatchLevelBackgroundContent::AttachToParent(Node& parent) {
    MoveAndFill(Owner(), parent);
}

// ---------------------------------------------------------------- the film
// Ends immediately if there is no film. The dream then begins with the still picture.
Routine VideoMatchLevelBackgroundContent::WaitUntilLoaded() {
    const std::string_view* const film = services_->assets.FindFilm(film_.path);
    if (!film) co_return;
    EnumeratorResult<std::string> file;
    co_yield services_->videoLocalStorageTool.CacheVideoFromBytes(film_.Id(), film, file);
    if (file.value.empty()) co_return;
    viewVideoPlayer_->Initialize(file, services_->deviceTier.CurrentTier());
    co_yield viewVideoPlayer_->PrepareVideo();
}

FilmPlayer& VideoMatchLevelBackgroundContent::VideoPlayer() { return *videoPlayer_; }
TextureImage& VideoMatchLevelBackgroundContent::VideoCanvas() { return *videoRawImage_; }
bool VideoMatchLevelBackgroundContent::HasFilm() const { return videoPlayer_->IsPrepared(); }
bool VideoMatchLevelBackgroundContent::IsFilmPlaying() const { return videoPlayer_->IsPlaying(); }

void VideoMatchLevelBackgroundContent::RemoveFilmFromCache() {
    if (services_ && !film_.path.empty())
        services_->videoLocalStorageTool.ClearVideoFromCache(film_.Id());
}

Routine VideoMatchLevelBackgroundContent::CleanUp() {
    RemoveFilmFromCache();
    co_return;
}

Routine VideoMatchLevelBackgroundContent::AnimateOut() { co_return; }

// ---------------------------------------------------------------- fades
Routine VideoMatchLevelBackgroundContent::SimpleLinearFadeIn(float duration) const {
    return UIFadeUtility::FadeAlpha(fadeImage_, 0, 1, duration);
}

Routine VideoMatchLevelBackgroundContent::SimpleLinearFadeOut(float duration) const {
    return UIFadeUtility::FadeAlpha(fadeImage_, 1, 0, duration);
}

Ref<Graphic> VideoMatchLevelBackgroundContent::WidgetCanvas() const {
    return Ref<Graphic>(widget_->Image());
}

Routine VideoMatchLevelBackgroundContent::FadeOutCharacter(float wait, float duration) {
    return FiberHelper::RunDelayed(wait, UIFadeUtility::FadeAlpha(WidgetCanvas(), 1, 0, duration));
}

float VideoMatchLevelBackgroundContent::VisibleSceneShare() const {
    return widget_->Owner().ActiveSelf() ? (1 - fadeImage_->colour.a) * WidgetCanvas()->colour.a
                                         : 0;
}

void VideoMatchLevelBackgroundContent::SetBackgroundImageState(bool isEnabled) const {
    staticBackgroundImage_->SetEnabled(isEnabled);
}
