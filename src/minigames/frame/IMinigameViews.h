// A minigame's views, as the flow of its levels uses them. They're in its archive, and their names
// start with the archive's name: "PullThePinsGameView" in front of the scene,
// "PullThePinsLevelRetryView" when the level is lost.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

struct IMinigameAttempt;
struct PlayLevelData;

class IMinigameGameView : public GenericView {
public:
    enum class State { Running, Quit, Retry };

    void Actions(ActionList& a) override {
        a("RetryClicked", [this] { Select(State::Retry, RetrySelected); });
        a("QuitClicked", [this] { Select(State::Quit, QuitSelected); });
    }
    virtual void Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) = 0;
    // Called when the level is decided. Buttons do nothing from now on.
    virtual void DisableInput() { isDecided_ = true; }
    bool AwaitsAnswer() const override { return !isDecided_ && ViewState == State::Running; }

    State ViewState = State::Running;
    Event<> RetrySelected, QuitSelected;

private:
    void Select(State state, const Event<>& selected) {
        if (isDecided_ || ViewState != State::Running) return;
        ViewState = state;
        selected.Raise();
    }
    bool isDecided_ = false;
};

class IMinigameRetryView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("RetryClicked", [this] { RetrySelected.Raise(); });
        a("QuitClicked", [this] { QuitSelected.Raise(); });
    }
    virtual void Initialize(const IMinigameAttempt&) {}  // views may show why the level was lost

    Event<> RetrySelected, QuitSelected;
};

// A tutorial step. It's a part of the game view that is hidden until its turn comes.
class IMinigameTutorialOverlay : public Component {
public:
    virtual const std::string& Step() const = 0;
    virtual Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) = 0;
};
