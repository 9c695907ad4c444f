#include "VideoSample.h"

#include "VideoLoading.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/video/film_player.h"

void VideoSample::Part::Members(MemberList& m) {
    m("group", group);
    m("alpha", alpha);
}

void VideoSample::Members(MemberList& m) {
    m("film", film_);
    m("player", player_);
    m("videoCanvas", videoCanvas_);
    m("parts", parts_);
}

void VideoSample::Initialize(IViewVideoPlayerFactory& players, IVideoLoaderFactory& loaders,
                             TierType tier) {
    viewPlayer_ = players.Create(*this);
    loader_ = loaders.Create();
    ShowParts();
    playing_.Start(Play(tier));
}

Routine VideoSample::Play(TierType tier) {
    co_yield OnExit([loader = loader_, film = film_] { loader->ClearVideo(film); });
    EnumeratorResult<std::string> path;
    co_yield loader_->LoadVideo(film_, path);
    if (path.value.empty()) co_return;
    viewPlayer_->Initialize(path, tier);
    co_yield viewPlayer_->PrepareVideo();
    Fiber playing(viewPlayer_->PlayVideo(), FiberBucket::Manual);
    for (; playing.Step(); co_yield NextStep) ShowParts();
    ShowParts();  // Clear isn't called, so the film's last picture stays
}

void VideoSample::ShowParts() {
    for (const Part& part : parts_) part.group->alpha = part.alpha(viewPlayer_->VideoProgress());
}
