// Shows a cloth, and follows its pose.
#pragma once
#include "FxAnimationViews.h"
#include "foundation/fibers/fiber.h"
#include "minigames/tilematch/TileController.h"

class Sprite;
class SortingGroup;

namespace tiles {
class GameDataAsset;
class ObjectPoolManager;

class TileView final : public Component, public ITileView {
public:
    void Members(MemberList& m) override;

    void Show(TileController& tile, const GameDataAsset& gameAssets, ObjectPoolManager& pool);
    void UpdateFromTile();
    void PlayFx(TileAbility ability) override;
    void Pop() override;

private:
    void FollowPose(const TilePose& pose);
    void SetImage(const std::string& pattern);

    Ref<Sprite> tileImg_;
    Ref<Node> blurObj_, scissors_;
    std::vector<std::pair<TileAbility, Ref<BaseFxAnimationView>>> fx_;
    TileController* tile_ = nullptr;
    const GameDataAsset* gameAssets_ = nullptr;
    ObjectPoolManager* pool_ = nullptr;
    std::string shown_;  // the current pattern
    float angle_ = 0;
};

// Sparks and ends of thread that fly off when a cloth disappears.
class PopView final : public Component {
public:
    void Show(ObjectPoolManager& pool);

private:
    Fiber flight_;
};
}  // namespace tiles
