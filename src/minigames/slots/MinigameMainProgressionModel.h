#pragma once
#include "MinigamesMainProgressionConfig.h"
#include "foundation/fibers/routine.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"

struct IApplicationLifeCycleEvents;
struct IBackgroundTaskRunner;
struct ILastCompletedIndexModel;
struct IMainProgressionModel;
struct IMinigamePreloader;
struct IMinigamesModel;
struct IMinigamesRegistry;
template <class T> struct IConfigGetter;

struct MinigameSlotServices {
    const IMinigamesRegistry& registry;
    const IConfigGetter<MinigamesMainProgressionConfig>& config;
    const ILastCompletedIndexModel& lastCompleted;
    IMinigamePreloader& preloader;
    IMainProgressionModel& mainProgression;
    IMinigamesModel& minigames;
};

class MinigameMainProgressionModel final : public IMinigameMainProgressionModel {
public:
    MinigameMainProgressionModel(const MinigameSlotServices& services,
                                 IBackgroundTaskRunner& backgroundTasks,
                                 IApplicationLifeCycleEvents& applicationLifeCycleEvents);

    IMinigame* TryGetInjectedMinigame(int progression) const override;
    void SetForcedMinigame(const std::string& id) override;
    void SetMinigamesEnabled(bool globalEnabled) override;
    bool AreMinigamesEnabled() const override { return globalEnable_; }
    void Exclude(const IMinigame& minigame) override;

private:
    IMinigame* FindOpenMinigame(int progression) const;
    IMinigame* FindCurrentMinigame() const;
    bool IsReady(IMinigame& minigame) const;
    void TryAgain();
    Routine PreloadFirst();

    const MinigameSlotServices& services_;
    std::string forcedMinigame_, excludedMinigame_;  // ids
    bool globalEnable_ = true;
    mutable bool mayFetch_ = true;  // missing files are only requested once; see TryAgain()
    const Connection progressed_, played_, returned_;
};
