/*
 * Keeps one fiber per minigame id, so that a minigame has at most one load running at a time. A
 * request starts a routine in that fiber; the routine raises PreloadStateChanged when it ends, and
 * IsPreloading tells from the fiber whether it's still running. LoadArtOf builds on the two: it
 * requests files and then polls.
 */
#include "MinigamePreloader.h"

#include "IMinigame.h"
#include "foundation/time/clock.h"

#include <algorithm>

// The vector is taken by value, so the coroutine has its own list however long it waits.
Routine IMinigamePreloader::LoadArtOf(std::vector<IMinigame*> minigames) {
    constexpr double mostSeconds = 2;
    for (IMinigame* const minigame : minigames) PreloadMinigame(*minigame, -1);
    const double start = frameClock.unscaledTime;
    const auto isComing = [this](const IMinigame* minigame) { return IsPreloading(*minigame); };
    while (std::ranges::any_of(minigames, isComing) &&
           frameClock.unscaledTime - start < mostSeconds)
        co_yield NextStep;
}

bool MinigamePreloader::IsPreloading(const IMinigame& minigame) const {
    // Finished fibers stay in the map, so finding an entry isn't enough.
    const auto found = preloadFibers_.find(minigame.Id());
    return found != preloadFibers_.end() && !found->second.IsTerminated();
}

// Each call tries again if files are missing, because the network may be back.
void MinigamePreloader::PreloadMinigame(IMinigame& minigame, int preloadLevel) {
    const bool isThere =
        minigame.AssetsReady() && (preloadLevel < 0 || minigame.IsLevelReady(preloadLevel));
    if (isThere || IsPreloading(minigame)) return;
    preloadFibers_[minigame.Id()].Start(PreloadFlow(&minigame, preloadLevel));
}

void MinigamePreloader::PreloadMinigameLevel(IMinigame& minigame, int levelIndex) {
    if (!IsPreloading(minigame))
        preloadFibers_[minigame.Id()].Start(PreloadLevel(&minigame, levelIndex));
}

Routine MinigamePreloader::PreloadFlow(IMinigame* minigame, int levelIndex) {
    // Yielded before the loading, so that the event is raised even if that fails.
    co_yield OnExit([this] { PreloadStateChanged.Raise(); });
    co_yield minigame->LoadAssets();
    if (levelIndex >= 0) co_yield minigame->PreloadLevel(levelIndex);
}

Routine MinigamePreloader::PreloadLevel(IMinigame* minigame, int levelIndex) {
    co_yield OnExit([this] { PreloadStateChanged.Raise(); });
    co_yield minigame->PreloadLevel(levelIndex);
}
