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
    : s_(services),
      progressed_(s_.mainProgression.ProgressChanged.Connect([this] {
          TryAgain();
          if (IMinigame* const minigame = FindSlotOfProgress()) IsReady(*minigame);
      })),
      played_(
          s_.minigames.ProgressChanged.Connect([this](const IMinigame&) { SlotsChanged.Raise(); })),
      returned_(applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect([this] {
          TryAgain();
          SlotsChanged.Raise();
      })) {
    backgroundTasks.AddTask("PreloadFirstMinigame", PreloadFirst());
}

Routine MinigameMainProgressionModel::PreloadFirst() {
    co_yield NextStep;
    if (IMinigame* const minigame = FindSlotOfProgress())
        s_.preloader.PreloadMinigameLevel(*minigame, s_.minigames.GetProgress(minigame));
}

// ---------------------------------------------------------------- finding the minigame
IMinigame* MinigameMainProgressionModel::TryGetInjectedMinigame(int progression) const {
    if (!globalEnable_) return nullptr;
    IMinigame* minigame = s_.registry.TryGetMinigame(forcedMinigame_);
    if (!minigame) minigame = FindOpenSlot(progression);
    return minigame && minigame->Id() != damaged_ && IsReady(*minigame) ? minigame : nullptr;
}

IMinigame* MinigameMainProgressionModel::FindOpenSlot(int progression) const {
    const auto config = s_.config.Get();
    const InjectedMinigame* const slot = config ? config->FindSlot(progression) : nullptr;
    if (!slot) return nullptr;
    const bool isClosed =
        s_.lastCompleted.LastCompletedIndex() == progression &&
        s_.lastCompleted.LastCompletedCounter() >= slot->CountLevelNumber(progression);
    return isClosed ? nullptr : s_.registry.TryGetMinigame(slot->MinigameId);
}

// The minigame for the current progress, even if its slot is closed.
IMinigame* MinigameMainProgressionModel::FindSlotOfProgress() const {
    const auto config = s_.config.Get();
    const InjectedMinigame* const slot =
        config ? config->FindSlot(s_.mainProgression.GetProgress()) : nullptr;
    return slot ? s_.registry.TryGetMinigame(slot->MinigameId) : nullptr;
}

// False if files are missing, or if all levels have been played. Also starts to load missing files.
bool MinigameMainProgressionModel::IsReady(IMinigame& minigame) const {
    if (s_.preloader.IsPreloading(minigame)) return false;
    const int level = s_.minigames.GetProgress(&minigame);
    const bool hasArt = minigame.AssetsReady();
    if (hasArt && (level >= minigame.NumLevels() || minigame.IsLevelReady(level)))
        return level < minigame.NumLevels();
    if (!std::exchange(mayFetch_, false)) return false;
    if (hasArt)
        s_.preloader.PreloadMinigameLevel(minigame, level);
    else
        s_.preloader.PreloadMinigame(minigame, level);
    return false;
}

// ---------------------------------------------------------------- changes
void MinigameMainProgressionModel::TryAgain() {
    mayFetch_ = true;
    damaged_.clear();
}

void MinigameMainProgressionModel::SetForcedMinigame(const std::string& id) {
    forcedMinigame_ = id;
    TryAgain();
    if (IMinigame* const minigame = s_.registry.TryGetMinigame(id)) IsReady(*minigame);
    SlotsChanged.Raise();
}

void MinigameMainProgressionModel::SetMinigamesEnabled(bool globalEnabled) {
    globalEnable_ = globalEnabled;
    SlotsChanged.Raise();
}

void MinigameMainProgressionModel::PutAside(const IMinigame& minigame) {
    damaged_ = minigame.Id();
    SlotsChanged.Raise();
}
