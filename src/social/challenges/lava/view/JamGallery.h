// The main view with made-up players, and a button for each change that it can show.
#pragma once
#include "FloorIsLavaAssetModel.h"
#include "FloorIsLavaMainViewData.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"

class JamGallery : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("place", viewParent_); }
    void Actions(ActionList& a) override;
    void Inject(IFloorIsLavaAssets& assets, const IFloorIsLavaAvatarGenerator& avatars);

private:
    enum class Player : bool { Jumps, Falls };
    // Moves the players from this level to the next. before and after are numbers of players.
    void Show(int level, int before, int after, Player player = Player::Jumps);

    Ref<Node> viewParent_;
    Ref<FloorIsLavaMainView> view_;
    const IFloorIsLavaAvatarGenerator* avatars_ = nullptr;
};
