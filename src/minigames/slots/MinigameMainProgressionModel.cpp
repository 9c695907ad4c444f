#include "MinigameMainProgressionModel.h"

#include "LastCompletedIndexModel.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/content/ISystemContentLoader.h"
#include "level/next/IMainProgressionModel.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigamesModel.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/MinigamePreloader.h"

MinigameMainProgressionModel::MinigameMainProgressionModel(
    const MinigameSlotServices& services, IBackgroundTaskRunner& backgroundTasks,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents)
    : services_(services),
      progressed_(services_.mainProgression.ProgressChanged.Connect([this] {
          TryAgain();
          if (IMinigame* const minigame = FindCurrentMinigame()) IsReady(*minigame);
      })),
      played_(services_.minigames.ProgressChanged.Connect(
          [this](const IMinigame&) { SlotsChanged.Raise(); })),
      returned_(applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect([this] {
          TryAgain();
          SlotsChanged.Raise();
      })) {
    backgroundTasks.AddTask("PreloadFirstMinigame", PreloadFirst());
}

Routine MinigameMainProgressionModel::PreloadFirst() {
    co_yield NextStep;
    if (IMinigame* const minigame = FindCurrentMinigame())
        services_.preloader.PreloadMinigameLevel(*minigame,
                                                 services_.minigames.GetProgress(minigame));
}

// ---------------------------------------------------------------- finding the minigame
IMinigame* MinigameMainProgressionModel::TryGetInjectedMinigame(int progression) const {
    if (!globalEnable_) return nullptr;
    IMinigame* minigame = services_.registry.TryGetMinigame(forcedMinigame_);
    if (!minigame) minigame = FindOpenMinigame(progression);
    return minigame && minigame->Id() != excludedMinigame_ && IsReady(*minigame) ? minigame
                                                                                 : nullptr;
}

IMinigame* MinigameMainProgressionModel::FindOpenMinigame(int progression) const {
    const auto config = services_.config.Get();
    const InjectedMinigame* const slot = config ? config->FindSlot(progression) : nullptr;
    if (!slot) return nullptr;
    const bool isClosed =
        services_.lastCompleted.LastCompletedIndex() == progression &&
        services_.lastCompleted.LastCompletedCounter() >= slot->CountLevelNumber(progression);
    return isClosed ? nullptr : services_.registry.TryGetMinigame(slot->MinigameId);
}

// The minigame for the current progress, even if its slot is closed.
IMinigame* MinigameMainProgressionModel::FindCurrentMinigame() const {
    const auto config = services_.config.Get();
    const InjectedMinigame* const slot =
        config ? config->FindSlot(services_.mainProgression.GetProgress()) : nullptr;
    return slot ? services_.registry.TryGetMinigame(slot->MinigameId) : nullptr;
}

// False if files are missing, or if all levels have been played. Also starts to load missing files.
bool MinigameMainProgressionModel::IsReady(IMinigame& minigame) const {
    if (services_.preloader.IsPreloading(minigame)) return false;
    const int level = services_.minigames.GetProgress(&minigame);
    const bool hasArt = minigame.AssetsReady();
    if (hasArt && (level >= minigame.NumLevels() || minigame.IsLevelReady(level)))
        return level < minigame.NumLevels();
    if (!std::exchange(mayFetch_, false)) return false;
    if (hasArt)
        services_.preloader.PreloadMinigameLevel(minigame, level);
    else
        services_.preloader.PreloadMinigame(minigame, level);
    return false;
}

// ---------------------------------------------------------------- changes
void MinigameMainProgressionModel::TryAgain() {
    mayFetch_ = true;
    excludedMinigame_.clear();
}

void MinigameMainProgressionModel::SetForcedMinigame(const std::string& id) {
    forcedMinigame_ = id;
    TryAgain();
    if (IMinigame* const minigame = services_.registry.TryGetMinigame(id)) IsReady(*minigame);
    SlotsChanged.Raise();
}

void MinigameMainProgressionModel::SetMinigamesEnabled(bool globalEnabled) {
    globalEnable_ = globalEnabled;
    SlotsChanged.Raise();
}

void MinigameMainProgressionModel::Exclude(const IMinigame& minigame) {
    excludedMinigame_ = minigame.Id();
    SlotsChanged.Raise();
}
