// Runs after the player has won a main level: grants the rewards, shows them, and asks what comes
// next.
#pragma once
#include "level/session/ICompletedLevelFlow.h"

class Aftermath;
class LevelPayment;
struct ICollectionEventRewards;
struct IHapticFeedback;
struct ILevelCompletedSequencesFactory;
struct ILevelCompletedViewControllerFactory;
struct IViewPresentation;

struct MainLevelCompletedServices {
    ILevelCompletedSequencesFactory& completedSequencesFactory;
    ILevelCompletedViewControllerFactory& completedViewControllerFactory;
    const LevelPayment& payment;
    IViewPresentation& viewPresentation;
    IHapticFeedback& hapticFeedback;
    ICollectionEventRewards& eventRewards;
};

class MainLevelCompletedFlow : public ICompletedLevelFlow {
public:
    explicit MainLevelCompletedFlow(const MainLevelCompletedServices& services)
        : services_(services) {}

    void GiveRewards(const LevelPlayingContext& context) override;
    Routine Run(LevelPlayingContext context, ILevelSessionDataWriter& dataWriter,
                ILevelAttemptViewController& levelAttemptViewController) override;

    // Grants the coins from the celebration, and then applies the multipliers for this kind of
    // level to everything that the level has paid.
    void AddFinalRewards(const LevelPlayingContext& context, int finalCoinReward);

private:
    Routine Celebrate(Aftermath* aftermath) const;
    Routine ShowEnd(LevelPlayingContext context, ILevelSessionDataWriter* dataWriter,
                    ILevelAttemptViewController* levelAttemptViewController);

    const MainLevelCompletedServices services_;
    int preAftermathCoins_ = 0;  // what the level itself has paid
};

class MainLevelCompletedFlowFactory : public ILevelCompletedFlowFactory {
public:
    MainLevelCompletedFlowFactory(const MainLevelCompletedServices& services,
                                  ILevelCompletedFlowFactoryRegistry& registry)
        : services_(services) {
        registry.Register(*this);
    }
    bool SupportsContext(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsMainFlow(context);
    }
    std::unique_ptr<ICompletedLevelFlow> Create(const LevelPlayingContext&) override {
        return std::make_unique<MainLevelCompletedFlow>(services_);
    }

private:
    const MainLevelCompletedServices services_;
};
