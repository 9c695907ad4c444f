// The tiles with a made-up field: a button for each change that they can show.
#pragma once
#include "FloorIsLavaAssetModel.h"
#include "FloorIsLavaMainViewData.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"

class JamGallery : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("place", place_); }
    void Actions(ActionList& a) override;
    void Inject(IFloorIsLavaAssets& assets, const IFloorIsLavaAvatarGenerator& avatars);

private:
    enum class Player : bool { Jumps, Falls };
    // From this level to the next, with so many players before and after.
    void Show(int level, int before, int after, Player player = Player::Jumps);

    Ref<Node> place_;
    Ref<FloorIsLavaMainView> view_;
    const IFloorIsLavaAvatarGenerator* avatars_ = nullptr;
};
