/*
 * Declares the runner for batches of effects and the factory that gives each runner a player of
 * its own, so that clearing one batch leaves the others alone.
 */
#pragma once
#include "ITransactionEffectRunner.h"
#include "engine/motion/animation_player.h"
#include "foundation/fibers/fiber_runner.h"

class TransactionEffectRunner : public ITransactionEffectRunner {
public:
    explicit TransactionEffectRunner(std::unique_ptr<ISceneObjectAnimationPlayer> player)
        : player_(std::move(player)) {}
    /* The routine works on this runner's members, so the runner has to outlive it. */
    Routine Run(TransactionEffectRunnerData runnerData) override;

private:
    Routine SpawnAll(TransactionEffectRunnerData runnerData);
    Routine Spawn(std::shared_ptr<const ITransactionEffectData> data);
    Routine StepAnimations();

    std::unique_ptr<ISceneObjectAnimationPlayer> player_;
    /* Manual, so these fibers advance when SpawnAll steps them. */
    FiberRunner spawning_{FiberBucket::Manual};
};

class TransactionEffectRunnerFactory : public ITransactionEffectRunnerFactory {
public:
    explicit TransactionEffectRunnerFactory(ISceneObjectAnimationPlayerFactory& players)
        : players_(players) {}
    std::unique_ptr<ITransactionEffectRunner> CreateRunner() override {
        return std::make_unique<TransactionEffectRunner>(players_.CreatePlayer());
    }

private:
    ISceneObjectAnimationPlayerFactory& players_;
};
