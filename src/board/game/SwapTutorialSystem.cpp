#include "SwapTutorialSystem.h"

#include "board/hints/IHintSystem.h"
#include "board/level/TutorialDefinition.h"

namespace {
struct TutorialRunnerListener final : ITutorialRunnerListener {
    explicit TutorialRunnerListener(IGameBoard& gameBoard) : gameBoard(gameBoard) {}

    void TutorialStarted() override { EnableHints(false); }
    void TutorialStepStarted(const TutorialStepData&) override {}
    void TutorialEnded() override { EnableHints(true); }

    void EnableHints(bool enabled) {
        if (auto* const hints = gameBoard.GetSystem<IHintSystem>())
            hints->SetEnabledStatus(enabled);
    }

    IGameBoard& gameBoard;
};
}  // namespace

SwapTutorialSystem::~SwapTutorialSystem() = default;

void SwapTutorialSystem::SetTutorial(const TutorialDefinition* definition,
                                     ITutorialVisuals& visuals) {
    if (!definition || !globalEnabled || !maker_) return;
    runner_.reset();  // gives the input back before the next one takes it
    listener_ = std::make_unique<TutorialRunnerListener>(gameBoard_);
    runner_ = maker_(gameBoard_, visuals, *listener_, definition->steps);
}

void SwapTutorialSystem::Tick() {
    if (enabled && runner_) runner_->Step();
}
