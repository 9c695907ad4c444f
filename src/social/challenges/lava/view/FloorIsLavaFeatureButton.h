// The side button of the jam challenge, with a ring that fills as the player wins the levels of a
// sprint.
#pragma once
#include "FloorIsLavaAssetModel.h"
#include "FloorIsLavaCounter.h"
#include "foundation/fibers/fiber.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"

class FloorIsLavaFlows;
class FloorIsLavaPrize;
class RadialProgressBar;
struct IBattleRoyaleEvents;
struct IBattleRoyaleProgression;
struct IBattleRoyaleRewards;
struct IFloorIsLavaReadyQuery;
struct IFlowStack;

class FloorIsLavaFeatureButton : public FeatureSideButtonInstance {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokePressed", [this] { OnPressed.Raise(); });
    }

    void UpdateProgress(const FloorIsLavaCounterData& progress) const;
    Event<> OnPressed;

private:
    Ref<RadialProgressBar> radialProgressBar_;
};

class FloorIsLavaFeatureButtonController : public IFeatureSideButtonFactory {
public:
    FloorIsLavaFeatureButtonController(IFloorIsLavaAssets& assets,
                                       const IFloorIsLavaReadyQuery& readyQuery,
                                       const IBattleRoyaleProgression& progression,
                                       const IBattleRoyaleRewards& rewards,
                                       IBattleRoyaleEvents& events, IFlowStack& flowStack,
                                       const FloorIsLavaFlows& flows,
                                       IFeatureSideButtonsRegistry& registry);

    std::string Id() const override { return "FloorIsLava"; }
    bool CanBeShown() const override;  // also false once a won prize is paid
    FeatureSideButtonInstance* CreateInstance(Node& parent) override;
    void DestroyInstance(FeatureSideButtonInstance& instance) override;

private:
    void UpdateRadialBar() const;

    IFloorIsLavaAssets& assets_;
    const IFloorIsLavaReadyQuery& readyQuery_;
    const IBattleRoyaleProgression& progression_;
    const IBattleRoyaleRewards& rewards_;
    IFlowStack& flowStack_;
    const FloorIsLavaFlows& flows_;
    Ref<FloorIsLavaFeatureButton> buttonInstance_;
    Connection pressed_;
    const Connection reset_, failed_, updated_;
};

// Refreshes the side buttons when the prize is paid, and whenever the challenge becomes available
// or unavailable, for example because the connection is lost.
class FloorIsLavaSideButtonRefresher {
public:
    FloorIsLavaSideButtonRefresher(IFeatureSideButtonsRefresher& refresher,
                                   IBattleRoyaleEvents& events,
                                   const IFloorIsLavaReadyQuery& readyQuery);

private:
    static Routine WatchService(IFeatureSideButtonsRefresher* refresher,
                                const IFloorIsLavaReadyQuery* readyQuery);

    const Connection paid_;
    const Fiber watch_;
};
