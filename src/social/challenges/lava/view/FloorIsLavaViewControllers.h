// Fills the screens of the jam challenge, and carries out what the player does there.
#pragma once
#include "FloorIsLavaAssetModel.h"
#include "FloorIsLavaMainViewData.h"
#include "foundation/fibers/fiber.h"
#include "foundation/flows/flow.h"
#include "social/challenges/lava/IFloorIsLavaViews.h"

class FloorIsLavaPrize;
struct FloorIsLavaIntroViewData;
struct IBattleRoyaleActivator;
struct IBattleRoyaleRewards;
struct IBattleRoyaleSprintStarter;
struct IBattleRoyaleTime;
struct IFloorIsLavaViewAnimationState;
struct IViewPresentation;
struct IViewStack;
template <class T> class ViewAnswer;

struct FloorIsLavaViewServices {
    IFloorIsLavaAssets& assets;
    const FloorIsLavaFieldServices& field;
    IFloorIsLavaViewAnimationState& animationState;
    const IBattleRoyaleActivator& activator;
    const IBattleRoyaleTime& time;
    IBattleRoyaleSprintStarter& sprintStarter;
    const IBattleRoyaleRewards& rewards;
    const FloorIsLavaPrize& prize;
    const IViewStack& viewStack;
};

// Shows the main view until the player closes it or the run ends.
class FloorIsLavaMainViewController : public IFlow {
public:
    FloorIsLavaMainViewController(const FloorIsLavaViewServices& services,
                                  IViewPresentation& viewPresentation)
        : services_(services), viewPresentation_(viewPresentation) {}
    Routine Run() override;

private:
    Routine RunUntilClosed(FloorIsLavaMainViewData now);
    Routine ShowInfo() const;

    const FloorIsLavaViewServices& services_;
    IViewPresentation& viewPresentation_;
    Ref<FloorIsLavaMainView> view_;
    bool isViewOpen_ = true;
    Connection dismissed_, infoRequested_;
    Fiber infoFiber_;
};

class FloorIsLavaViewControllers : public IFloorIsLavaViews {
public:
    explicit FloorIsLavaViewControllers(const FloorIsLavaViewServices& services)
        : services_(services) {}
    Routine ShowIntroView(IViewPresentation& viewPresentation,
                          EnumeratorResult<bool> hasActivated) override {
        return RunIntroView(&viewPresentation, std::move(hasActivated));
    }
    Routine ShowLobbyView(IViewPresentation& viewPresentation) override;
    Routine ShowMainView(IViewPresentation& viewPresentation) override;
    Routine ShowRewardView(IViewPresentation& viewPresentation) override {
        return Reward(&viewPresentation);
    }

private:
    FloorIsLavaIntroViewData Invitation() const;
    Routine Invite(Ref<FloorIsLavaIntroView> view, ViewAnswer<bool> answer) const;
    Routine RunIntroView(IViewPresentation* viewPresentation,
                         EnumeratorResult<bool> hasActivated) const;
    Routine Reward(IViewPresentation* viewPresentation) const;
    int GemReward() const;  // the whole prize, for all winners together

    const FloorIsLavaViewServices& services_;
};
