#include "SwapTutorialSystem.h"

#include "board/hints/IHintSystem.h"
#include "board/level/LevelData.h"
#include "board/level/TutorialDefinition.h"
#include "foundation/log/log.h"

static constexpr LogCategory tutorialsLog{"Tutorials"};

namespace {
// True if the step lets the player make any move. The board then goes on looking for moves and
// shuffles if there are none, but shows no hints.
bool AllowsAnyMove(const TutorialStepData& step) {
    if (dynamic_cast<const TutorialStepCompleteRegion*>(&step)) return true;
    const auto* const overlay = dynamic_cast<const TutorialStepWithOverlay*>(&step);
    return overlay && overlay->inputMask.empty() &&
           (dynamic_cast<const TutorialStepSwap*>(overlay) ||
            dynamic_cast<const TutorialStepTapPiece*>(overlay));
}

struct TutorialRunnerListener final : ITutorialRunnerListener {
    TutorialRunnerListener(IGameBoard& gameBoard, const std::string& levelName)
        : hints(gameBoard.GetSystem<IHintSystem>()), levelName(levelName) {}

    void TutorialStarted() override { UseHints(false, true); }
    void TutorialStepStarted(const TutorialStepData& step) override {
        UseHints(AllowsAnyMove(step), true);
    }
    void TutorialStepSkipped(int number, const std::string& why) override {
        Log::Warning(tutorialsLog, "Skipped step {0} of the tutorial in level \"{1}\": {2}", number,
                     levelName, why);
    }
    void TutorialEnded() override { UseHints(true, false); }

    void UseHints(bool areEnabled, bool areHidden) const {
        if (!hints) return;
        if (hints->AreHintsEnabled() != areEnabled) hints->SetEnabledStatus(areEnabled);
        hints->areHidden = areHidden;
    }

    IHintSystem* const hints;  // null on boards without hints
    const std::string& levelName;
};
}  // namespace

SwapTutorialSystem::~SwapTutorialSystem() = default;

void SwapTutorialSystem::LoadLevelData(const LevelData& levelData) { levelName_ = levelData.name; }

void SwapTutorialSystem::SetTutorial(const TutorialDefinition* definition,
                                     ITutorialVisuals& visuals) {
    if (!definition || !(globalEnabled || ignoresGlobalSwitch)) return;
    EndTutorial();  // releases the input before the next tutorial takes it
    listener_ = std::make_unique<TutorialRunnerListener>(gameBoard_, levelName_);
    runner_ = maker_(gameBoard_, visuals, *listener_, definition->steps);
}

void SwapTutorialSystem::EndTutorial() { runner_.reset(); }

void SwapTutorialSystem::Tick() {
    if (enabled && runner_) runner_->Step();
}

TutorialProgress SwapTutorialSystem::Progress() const {
    return HasActiveTutorial() ? runner_->Progress() : TutorialProgress();
}
