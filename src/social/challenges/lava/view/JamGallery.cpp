#include "JamGallery.h"

#include "FloorIsLavaMainView.h"
#include "social/challenges/lava/FloorIsLavaViewAnimationState.h"

static constexpr int levelCount = 5, playerCount = 100;

void JamGallery::Actions(ActionList& a) {
    a("Few", [this] { Show(0, 100, 92); });
    a("Many", [this] { Show(2, 40, 12); });
    a("Nobody", [this] { Show(1, 12, 12); });
    a("Player", [this] { Show(3, 12, 7, Player::Falls); });
    a("Last", [this] { Show(levelCount - 1, 12, 2); });
}

void JamGallery::Inject(IFloorIsLavaAssets& assets, const IFloorIsLavaAvatarGenerator& avatars) {
    if (!assets.AreAssetsAvailable()) return;
    avatars_ = &avatars;
    view_ = assets.GetAssetModel().CreateFloorIsLavaMainView(*viewParent_);
    view_->UpdateVisuals({.Levels = {0, levelCount},
                          .Players = {playerCount, playerCount},
                          .Reward = {{"Inventory", "Coin"}, 2000},
                          .Avatars = avatars.GenerateRandomAvatars(playerCount)});
}

void JamGallery::Show(int level, int before, int after, Player player) {
    if (!view_) return;
    const FloorIsLavaMainViewData now{.Levels = {level + 1, levelCount},
                                      .Players = {after, playerCount},
                                      .Reward = {{"Inventory", "Coin"}, 2000},
                                      .CurrentProgress = level + 1,
                                      .HasLost = player == Player::Falls};
    view_->UpdateVisuals(GetSnapshotData(now,
                                         {level, before, avatars_->GenerateRandomAvatars(before)},
                                         *avatars_, view_->AvatarsCapacity()));
    view_->Animate(now);
}
