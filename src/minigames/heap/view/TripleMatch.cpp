#include "TripleMatch.h"

#include "TripleMatchAttempt.h"
#include "foundation/flows/run_flow.h"
#include "foundation/random/random.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/view/ProjectSettingOverrides.h"

#include <climits>

namespace heap {
namespace {
// Makes things heavier than usual, and the light dimmer, until the routine ends in any way. The
// tests play all levels with the usual gravity, so heaps take longer to fall over there.
Routine RunWithHeapSettings(Routine play) {
    ProjectSettingOverrides overrides;
    co_yield OnExit([overrides]() mutable { overrides.Reset(); });
    overrides.SetGravity({0, -15, 0});
    overrides.SetAmbientLight(1, {0.5f, 0.5f, 0.5f});
    co_yield std::move(play);
}

struct LoadedHeapFlow final : IFlow {
    explicit LoadedHeapFlow(std::shared_ptr<IFlow> level) : level(std::move(level)) {}
    Routine Run() override { return RunWithHeapSettings(RunFlow(level)); }
    const std::shared_ptr<IFlow> level;
};
}  // namespace

Routine TripleMatch::PlayLevel(PlayLevelData playLevelData, EnumeratorResult<bool> wonLevel) {
    return RunWithHeapSettings(MinigameWithLevels::PlayLevel(std::move(playLevelData), wonLevel));
}

// Each heap lies differently. To get the same heaps again, start the program with --seed.
Routine TripleMatch::CreateAttemptAt(const TripleMatchLevel* level, Attempt attempt) {
    latest_ = std::make_shared<PlayedHeap>(*level, VellumRandom().Range(0, INT_MAX));
    const auto made = std::make_shared<TripleMatchAttempt>(latest_, archive_, services_);
    co_yield made->Init();
    if (made->Scene()) attempt.value = made;
}

std::shared_ptr<IFlow> TripleMatch::CreateFlow(TripleMatchLevel level) {
    return std::make_shared<LoadedHeapFlow>(MinigameWithLevels::CreateFlow(std::move(level)));
}

TripleMatchSystem::TripleMatchSystem(IMinigamesRegistry& registry, const MinigameServices& services)
    : minigame(services) {
    registry.RegisterMinigame(minigame);
}
}  // namespace heap
