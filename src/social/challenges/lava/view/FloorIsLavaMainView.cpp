#include "FloorIsLavaMainView.h"

#include "FloorIsLavaAvatarContainer.h"
#include "FloorIsLavaFace.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

#include <algorithm>

void FloorIsLavaMainView::Members(MemberList& m) {
    m("levelCounter", levelCounter_);
    m("playersCounter", playersCounter_);
    m("descriptionText", descriptionText_);
    m("rewardAmount", rewardAmount_);
    m("tiles", tileTemplates_, "Copied in turn, one for each level");
    m("lastTile", lastTile_, "Copied once, for the end of the row");
    m("field", contentParent_,
      "Parent of tiles and faces; moves so that the current tile is in front");
    m("tileStep", tileStep_);
    m("avatarContainer", avatarContainer_);
    m("droppedAvatarsContainer", droppedAvatarsContainer_);
    m("tapToContinue", tapToContinue_);
    m("defaultTextPivot", defaultTextPivot_);
    m("lostTextPivot", lostTextPivot_);
    m("whileMoving", fullFrameRateNode_, "Active during animations, to get the full frame rate");
    m("delayBetweenJumpTypes", delayBetweenJumpTypes_);
    m("counterAnimationDuration", counterAnimationDuration_);
    m("counterAnimationCurve", counterAnimationCurve_);
    m("crowdMurmurs", crowdSound_, "Sound of many players");
    m("groupMurmurs", groupSound_);
    m("fewMurmur", fewPlayersSound_);
}

void FloorIsLavaMainView::Actions(ActionList& a) {
    a("InvokeDismiss", [this] { InvokeDismiss(); });
    a("InvokeOpenInfoView", [this] {
        if (!IsMoving()) OpenInfoView.Raise();
    });
}

void FloorIsLavaMainView::InvokeDismiss() {
    if (!IsComplete() && IsMoving()) {
        animationFiber_.Terminate();
        levelCounter_->UpdateVisuals(cachedData_.Levels);
    }
    if (!IsMoving()) Dismiss.Raise();
}

void FloorIsLavaMainView::PlayCrowdSound() const {
    constexpr int crowd = 40, group = 12;
    const int players = cachedData_.Players.Current;
    const NamedCall& murmur = players > crowd   ? crowdSound_
                              : players > group ? groupSound_
                                                : fewPlayersSound_;
    murmur.Run(Owner());
}

// ---------------------------------------------------------------- showing the players
int FloorIsLavaMainView::AvatarsCapacity() const {
    return avatarContainer_->NumberOfImagesSlotsAvailable();
}

const FloorIsLavaTile& FloorIsLavaMainView::TileAt(int progress) const {
    return *tiles_[std::size_t(std::clamp(progress, 0, int(tiles_.size()) - 1))];
}

// Starts with the last tile, because the tiles in front are drawn over those behind them.
void FloorIsLavaMainView::BuildTiles() {
    const int last = std::max(1, cachedData_.Levels.Total);
    if (int(tiles_.size()) == last + 1) return;
    for (const Ref<FloorIsLavaTile>& old : tiles_) old->Owner().Destroy();
    tiles_.resize(std::size_t(last) + 1);
    for (int i = last; i >= 0; --i) {
        const Ref<Node>& like =
            i == last ? lastTile_ : tileTemplates_[std::size_t(i) % tileTemplates_.size()];
        Node& tile = like->Parent()->Add(like->Copy());
        tile.position = {i % 2 ? tileStep_.x : -tileStep_.x, float(i) * tileStep_.y};
        tiles_[std::size_t(i)] = *tile.Find<FloorIsLavaTile>();
    }
}

void FloorIsLavaMainView::UpdateVisuals(const FloorIsLavaMainViewData& data) {
    animationFiber_.Terminate();
    cachedData_ = data;
    BuildTiles();
    UpdateLabels();
    UpdatePivots();
    SetupCompetitors();
}

void FloorIsLavaMainView::UpdateLabels() {
    if (description_.empty()) description_ = descriptionText_->Get();
    levelCounter_->UpdateVisuals(cachedData_.Levels);
    playersCounter_->UpdateVisuals(cachedData_.Players);
    rewardAmount_->Set(std::to_string(cachedData_.Reward.amount));
    descriptionText_->Set(Format(description_, cachedData_.Levels.Total));
}

// Hides tiles that have sunk, and those that are too far ahead to be seen.
void FloorIsLavaMainView::UpdatePivots() const {
    constexpr int tilesAhead = 2;
    const int at = cachedData_.CurrentProgress;
    for (int i = 0; i < int(tiles_.size()); ++i)
        tiles_[std::size_t(i)]->Owner().SetActive(i >= at && i <= at + tilesAhead);
    contentParent_->position.y = -float(at) * tileStep_.y;
    tapToContinue_->SetActive(false);
    defaultTextPivot_->SetActive(!cachedData_.HasLost);
    lostTextPivot_->SetActive(cachedData_.HasLost);
}

// Players further back are drawn first.
void FloorIsLavaMainView::SetupCompetitors() {
    avatarContainer_->UpdateAvatars(cachedData_.Avatars);
    droppedAvatarsContainer_->UpdateAvatars(cachedData_.DroppedAvatars);
    Faces faces = avatarContainer_->UserImages();
    std::ranges::copy(droppedAvatarsContainer_->UserImages(), std::back_inserter(faces));
    TileAt(cachedData_.CurrentProgress).PlaceFaces(faces);
    std::ranges::stable_sort(faces, std::greater(),
                             [](const Ref<Node>& face) { return face->position.y; });
    for (const Ref<Node>& face : faces) face->SetIndex(-1);
}

// ---------------------------------------------------------------- animating a change
void FloorIsLavaMainView::Animate(const FloorIsLavaMainViewData& data) {
    tapToContinue_->SetActive(true);
    animationFiber_.Start(FiberHelper::RunSerial(
        {GetJumpAnimations(*this, data), AnimateCounter(levelCounter_, cachedData_.Levels,
                                                        data.Levels, counterAnimationDuration_)}));
}

Routine FloorIsLavaMainView::ProgressAvatars(Self self, const FloorIsLavaTile& tile, Faces faces,
                                             int from) {
    if (faces.empty()) return {};
    return FiberHelper::RunSerial({tile.AnimateProgressAvatars(faces, from),
                                   FiberHelper::Wait(self->delayBetweenJumpTypes_)});
}

// The player jumps first, or falls last. The fiber ends with the view.
Routine FloorIsLavaMainView::GetJumpAnimations(Self self, FloorIsLavaMainViewData to) {
    co_yield OnExit([self, to] {
        if (self) self->ShowFinalState(to);
    });
    const FloorIsLavaTile& newTile = self->TileAt(to.CurrentProgress);
    Faces rivals = self->avatarContainer_->UserImages();
    Faces doomed = self->droppedAvatarsContainer_->UserImages();
    const Ref<Node> player = rivals.front();
    rivals.erase(rivals.begin());
    if (to.HasLost)
        doomed.push_back(player);
    else
        co_yield ProgressAvatars(self, newTile, {player}, 0);
    co_yield ProgressAvatars(self, newTile, rivals, 1);
    co_yield self->DropAvatars(doomed, to);
}

// The number of players counts down while they fall.
Routine FloorIsLavaMainView::DropAvatars(const Faces& doomed,
                                         const FloorIsLavaMainViewData& to) const {
    const FloorIsLavaTile& oldTile = TileAt(cachedData_.CurrentProgress);
    const float untilLast = FloorIsLavaTile::SecondsUntilLastJump(int(doomed.size()));
    return FiberHelper::RunParallel(
        {oldTile.AnimateFailedAvatars(doomed), oldTile.AnimateSink(),
         FiberHelper::RunDelayed(FloorIsLavaFace::jumpSeconds,
                                 AnimateCounter(playersCounter_, cachedData_.Players, to.Players,
                                                std::max(untilLast, counterAnimationDuration_)))});
}

Routine FloorIsLavaMainView::AnimateCounter(const Ref<FloorIsLavaCounter>& counter,
                                            FloorIsLavaCounterData from, FloorIsLavaCounterData to,
                                            float seconds) const {
    return FiberAnimation::Animate(seconds, counterAnimationCurve_, [=](float part) {
        const float way = float(to.Current - from.Current) * std::clamp(part, 0.0f, 1.0f);
        if (counter) counter->UpdateVisuals({int(float(from.Current) + way), to.Total});
    });
}

// Puts everybody in their final place, even if the animation was skipped.
void FloorIsLavaMainView::ShowFinalState(const FloorIsLavaMainViewData& data) {
    cachedData_ = data;
    playersCounter_->UpdateVisuals(data.Players);
    for (const Ref<Node>& face : droppedAvatarsContainer_->UserImages()) face->SetActive(false);
    const Faces& faces = avatarContainer_->UserImages();
    TileAt(data.CurrentProgress).PlaceFaces(faces);
    if (data.HasLost) faces.front()->SetActive(false);
}
