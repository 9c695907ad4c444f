#pragma once
#include "PullThePinsGameManager.h"
#include "minigames/frame/view/MinigameViews.h"

namespace pins {
class PullThePinsGameView final : public MinigameGameView {
public:
    void Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) override;

private:
    Connection tapped_;
};

// Points at the ring of a pin until any pin is pulled.
class PullPinTutorial final : public MinigameTutorialOverlay {
public:
    Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) override;
};
}  // namespace pins
