// Moves both kinds of banners in and out, again and again.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"

class GameBoardAnimatorPivot;
class GameBoardBannerAnimator;

class BannerSample : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { fiber_.Start(Repeat()); }
    void OnDestroyed() override { fiber_.Terminate(); }

private:
    Routine Repeat();

    Ref<GameBoardAnimatorPivot> pivot_;
    Ref<GameBoardBannerAnimator> banner_;
    Fiber fiber_;
};
