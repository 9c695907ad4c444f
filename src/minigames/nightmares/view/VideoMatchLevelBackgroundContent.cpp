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
    film.path = text.empty() ? std::string() : ReadingArchive::PathOf(text, ".mp4");
    if (!film.path.empty() && !AssetLoader::FindText(film.path, ".mp4"))
        list.Wrong("there is no film \"" + std::string(text) + "\"");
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
    s_.emplace(services);
    viewVideoPlayer_ = services.viewVideoPlayerFactory.Create(*this);
    widget_->SetCutsceneAsset(cutscene);
}

void VideoMatchLevelBackgroundContent::Follow(const ILevelPlayStateReader& playStateReader) {
    playStateReader_ = &playStateReader;
    levelWillGo_ = s_->sessionEvents.LevelWillGo.Connect([this] { playStateReader_ = nullptr; });
}

void VideoMatchLevelBackgroundContent::AttachToParent(Node& parent) {
    StretchOver(Owner(), parent);
}

// ---------------------------------------------------------------- the film
// Ends immediately if there is no film. The dream then begins with the still picture.
Routine VideoMatchLevelBackgroundContent::WaitUntilLoaded() {
    const std::string_view* const film = s_->assets.FindFilm(film_.path);
    if (!film) co_return;
    EnumeratorResult<std::string> file;
    co_yield s_->videoLocalStorageTool.CacheVideoFromBytes(film_.Id(), film, file);
    if (file.value.empty()) co_return;
    viewVideoPlayer_->Initialize(file, s_->deviceTier.CurrentTier());
    co_yield viewVideoPlayer_->PrepareVideo();
}

FilmPlayer& VideoMatchLevelBackgroundContent::VideoPlayer() { return *videoPlayer_; }
TextureImage& VideoMatchLevelBackgroundContent::VideoCanvas() { return *videoRawImage_; }
bool VideoMatchLevelBackgroundContent::HasFilm() const { return videoPlayer_->IsPrepared(); }
bool VideoMatchLevelBackgroundContent::IsFilmPlaying() const { return videoPlayer_->IsPlaying(); }

void VideoMatchLevelBackgroundContent::ForgetFilm() {
    if (s_ && !film_.path.empty()) s_->videoLocalStorageTool.ClearVideoFromCache(film_.Id());
}

Routine VideoMatchLevelBackgroundContent::CleanUp() {
    ForgetFilm();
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
