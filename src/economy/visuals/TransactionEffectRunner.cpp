/*
 * Runs a batch of flying items. Each effect waits for its own delay in a fiber, is then copied
 * onto the top canvas, and is handed to the player, which moves it. Spawning and moving are
 * stepped side by side until both are done.
 */
#include "TransactionEffectRunner.h"

#include "TransactionEffect.h"
#include "engine/canvas/canvas.h"
#include "engine/node/layout.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"

#include <stdexcept>

// ---------------------------------------------------------------- new effects
Node* CopyToTopCanvas(const TemplatePath& path, const Ref<Node>& start) {
    const Canvas* const canvas = start ? FindTopCanvas(*start) : nullptr;
    return canvas ? path.Copy(canvas->Owner()) : nullptr;
}

void CheckTransactionEffect(const TransactionEffectBase* found, const TemplatePath& path) {
    if (!found)
        throw std::logic_error(
            Format("The top node of \"{0}\" has no effect for this kind of data", path.Path()));
}

// ---------------------------------------------------------------- the batch
Routine TransactionEffectRunner::Run(TransactionEffectRunnerData runnerData) {
    // Also covers a batch that is cut short: effects still waiting never start, and the player is
    // cleared.
    co_yield OnExit([this] {
        spawning_.Terminate();
        player_->Clear();
    });
    co_yield FiberHelper::RunParallel({SpawnAll(std::move(runnerData)), StepAnimations()});
}

Routine TransactionEffectRunner::SpawnAll(TransactionEffectRunnerData runnerData) {
    spawning_.Terminate();
    // Each effect gets its own fiber, so a long delay doesn't hold up the others.
    for (auto& data : runnerData.effects) spawning_.Run(Spawn(std::move(data)));
    while (!spawning_.IsDone()) {
        spawning_.Step();
        co_yield NextStep;
    }
}

Routine TransactionEffectRunner::Spawn(std::shared_ptr<const ITransactionEffectData> data) {
    co_yield FiberHelper::Wait(data->delay);
    // effectStarted may hide this element, and hidden elements aren't laid out.
    if (data->spawnLocation) Layout::Update(*data->spawnLocation);
    if (data->effectStarted) data->effectStarted();
    if (TransactionEffectBase* const effect = data->Instantiate())
        player_->Play(effect->Owner(), *effect);
}

Routine TransactionEffectRunner::StepAnimations() {
    // Checks spawning too, since nothing may be running between two effects. With delays of 0 and
    // 2 seconds, the first can end long before the second starts.
    while (player_->AnyRunning() || !spawning_.IsDone()) {
        player_->Step();
        co_yield NextStep;
    }
}
