#include "TileView.h"

#include "ObjectPoolManager.h"
#include "PlayedTiles.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/particles.h"
#include "foundation/records/type_name.h"

namespace tiles {
void TileView::Members(MemberList& m) {
    m("tileImg", tileImg_);
    m("blurObj", blurObj_);
    m("scissors", scissors_);
}

void TileView::Show(TileController& tile, const GameDataAsset& gameAssets,
                    ObjectPoolManager& pool) {
    tile_ = &tile;
    gameAssets_ = &gameAssets;
    pool_ = &pool;
    for (const TileAbility ability : tile.Data.TileAbilities) {
        if (!Contains(TileConfigs::AbilityWithFx, ability)) continue;
        const std::string id = std::string(NameOfChoice(ability)) + TileConfigs::AbilityFxPostfix;
        fx_.emplace_back(ability, *pool.Spawn(id, Owner()).Find<BaseFxAnimationView>());
    }
    tile.View = this;
    UpdateFromTile();
}

void TileView::UpdateFromTile() {
    const TilePose& pose = tile_->Pose;
    Owner().SetActive(pose.isVisible);
    if (!pose.isVisible) return;
    FollowPose(pose);
    if (shown_ != tile_->Data.TileImgName) SetImage(tile_->Data.TileImgName);
    if (blurObj_) blurObj_->SetActive(pose.isBlurred);
    scissors_->SetActive(tile_->Data.Has(TileAbility::UnlockAbility) && !tile_->IsTaken());
    for (const auto& [ability, view] : fx_) {
        const bool isSeen = pose.showsFx && view->IsVisible(*tile_);
        view->Owner().SetActive(isSeen);
        if (isSeen) view->UpdateView(*tile_);
    }
}

void TileView::FollowPose(const TilePose& pose) {
    Owner().position = ToPictures(Vector2(pose.position.now));
    Owner().scale = pose.scale.now;
    if (std::exchange(angle_, pose.angle.now) != pose.angle.now)
        Owner().rotation = Quaternion::FromAngles({0, 0, angle_});
    const float light = pose.brightness.now;
    tileImg_->tint = {light, light, light};
    SortingGroup& group = *Owner().Find<SortingGroup>();
    group.layer.number = int(pose.layer);
    group.order = pose.order;
}

void TileView::SetImage(const std::string& pattern) {
    shown_ = pattern;
    tileImg_->picture = gameAssets_->GetAssetData<Picture>(pattern);
}

void TileView::PlayFx(TileAbility ability) {
    for (const auto& [of, view] : fx_)
        if (of == ability && view) view->Execute(*tile_);
}

void TileView::Pop() {
    pool_->Spawn("FxPop", *Owner().Parent(), Owner().position).Find<PopView>()->Show(*pool_);
}

// ---------------------------------------------------------------- disappearing
void PopView::Show(ObjectPoolManager& pool) {
    float seconds = 0;
    for (Particles* const particles : Owner().FindAllBelow<Particles>()) {
        particles->Play();
        seconds =
            std::max(seconds, particles->length + particles->delay + particles->lifetime.high);
    }
    flight_.Start(pool.RecycleLater(Owner(), seconds));
}
}  // namespace tiles
