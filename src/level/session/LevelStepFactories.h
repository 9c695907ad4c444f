// Keeps the factories for each kind of step, and defines the steps that do nothing.
#pragma once
#include "ICompletedLevelFlow.h"
#include "IContinueFlow.h"
#include "IFailedLevelFlow.h"
#include "ILevelAttemptFlow.h"
#include "ILevelFlowPreAttempt.h"
#include "ILevelSessionConsumer.h"

#include <algorithm>
#include <vector>

// The result of SupportsContext if no registered factory supports the context.
enum class DefaultSupport { Supported, NotSupported };

template <class Step, class Factory, class Registry, DefaultSupport withoutFactory, class NullStep>
class CompositeStepFactory final : public Factory, public Registry {
public:
    void Register(Factory& factory) override { factories_.push_back(&factory); }
    // For code that plays in place of the player: this factory is asked before all others, even if
    // they are registered later.
    void RegisterInFront(Factory& factory) { factories_.insert(factories_.begin(), &factory); }

    bool SupportsContext(const LevelPlayingContext& context) const override {
        return withoutFactory == DefaultSupport::Supported || Find(context, nullptr);
    }
    std::unique_ptr<Step> Create(const LevelPlayingContext& context) override {
        return CreateExcluding(nullptr, context);
    }
    // Creates the step that there would be if this factory weren't registered.
    std::unique_ptr<Step> CreateExcluding(const Factory* absent,
                                          const LevelPlayingContext& context) {
        if (Factory* const factory = Find(context, absent)) return factory->Create(context);
        if constexpr (std::is_void_v<NullStep>)
            return nullptr;
        else
            return std::make_unique<NullStep>();
    }

private:
    Factory* Find(const LevelPlayingContext& context, const Factory* absent) const {
        const auto found = std::ranges::find_if(factories_, [&](const Factory* factory) {
            return factory != absent && factory->SupportsContext(context);
        });
        return found == factories_.end() ? nullptr : *found;
    }

    std::vector<Factory*> factories_;
};

// ---------------------------------------------------------------- steps that do nothing
struct LevelWithNoConsumeRequired : ILevelSessionConsumer {
    bool RequiresRefillBeforePlaying() const override { return false; }
    Routine Refill(EnumeratorResult<bool> succeeded) override;
    void Consume() override {}
    void ReturnConsumeItem() override {}
};

struct LevelFlowWithNoPreAttemptRequired : ILevelFlowPreAttempt {
    Routine Run(PreAttemptData&, ILevelSessionDataWriter&,
                EnumeratorResult<bool> wasAbandoned) override;
};

struct LevelFlowWithNoContinueFlow : IContinueFlow {
    Routine Run(ILevelSessionDataWriter&, ILevelAttemptViewController&,
                EnumeratorResult<ContinueResult> canContinue) override;
};

struct LevelFlowWithNoRequiredFailFlow : IFailedLevelFlow {
    Routine Run(ILevelSessionDataWriter&, ILevelAttemptViewController&) override;
};

struct LevelWithNoCompletedFlow : ICompletedLevelFlow {
    void GiveRewards(const LevelPlayingContext&) override {}
    Routine Run(LevelPlayingContext, ILevelSessionDataWriter&,
                ILevelAttemptViewController&) override;
};

// ---------------------------------------------------------------- the composite factories
using CompositeLevelAttemptFlowFactory =
    CompositeStepFactory<ILevelAttemptFlow, ILevelAttemptFlowFactory,
                         ILevelAttemptFlowFactoryRegistry, DefaultSupport::NotSupported, void>;
using CompositeLevelSessionConsumerFactory =
    CompositeStepFactory<ILevelSessionConsumer, ILevelSessionConsumerFactory,
                         ILevelSessionConsumerFactoryRegistry, DefaultSupport::Supported,
                         LevelWithNoConsumeRequired>;
using CompositeLevelFlowPreAttemptFactory =
    CompositeStepFactory<ILevelFlowPreAttempt, ILevelFlowPreAttemptFactory,
                         ILevelFlowPreAttemptFactoryRegistry, DefaultSupport::Supported,
                         LevelFlowWithNoPreAttemptRequired>;
using CompositeContinueFlowFactory =
    CompositeStepFactory<IContinueFlow, IContinueFlowFactory, IContinueFlowFactoryRegistry,
                         DefaultSupport::NotSupported, LevelFlowWithNoContinueFlow>;
using CompositeFailedLevelFlowFactory =
    CompositeStepFactory<IFailedLevelFlow, IFailedLevelFlowFactory, IFailedLevelFlowFactoryRegistry,
                         DefaultSupport::Supported, LevelFlowWithNoRequiredFailFlow>;
using CompositeLevelCompletedFlowFactory =
    CompositeStepFactory<ICompletedLevelFlow, ILevelCompletedFlowFactory,
                         ILevelCompletedFlowFactoryRegistry, DefaultSupport::Supported,
                         LevelWithNoCompletedFlow>;
