// Takes a life for each main level, unless lives are unlimited, and gives it back if the level is
// won.
#pragma once
#include "ILevelSessionConsumer.h"
#include "LevelPlayingContext.h"

struct IFlowStack;
struct IInventoryService;
struct ILivesFlowFactory;
struct ILivesManager;

struct HealthServices {
    IInventoryService& inventory;
    ILivesManager& livesManager;
    ILivesFlowFactory& livesFlowFactory;
    IFlowStack& flowStack;
};

class HealthConsumer : public ILevelSessionConsumer {
public:
    explicit HealthConsumer(const HealthServices& services) : services_(services) {}

    bool RequiresRefillBeforePlaying() const override;
    Routine Refill(EnumeratorResult<bool> succeeded) override;
    void Consume() override;
    // Does nothing if no life was taken, if lives are now unlimited, or if the player already has
    // as many as can regenerate.
    void ReturnConsumeItem() override;

private:
    int Lives() const;

    const HealthServices services_;
    bool consumedLife_ = false;
};

class HealthConsumerFactory : public ILevelSessionConsumerFactory {
public:
    HealthConsumerFactory(IInventoryService& inventory, ILivesManager& livesManager,
                          ILivesFlowFactory& livesFlowFactory, IFlowStack& flowStack,
                          ILevelSessionConsumerFactoryRegistry& registry)
        : services_{inventory, livesManager, livesFlowFactory, flowStack} {
        registry.Register(*this);
    }

    bool SupportsContext(const LevelPlayingContext& context) const override {
        return FlowContextMatching::IsMainFlow(context);
    }
    std::unique_ptr<ILevelSessionConsumer> Create(const LevelPlayingContext&) override {
        return std::make_unique<HealthConsumer>(services_);
    }

private:
    const HealthServices services_;
};
