// The tutorial steps of a heap. The clock is stopped while they run.
#pragma once
#include "TripleMatchAttempt.h"
#include "engine/canvas/pointer.h"
#include "minigames/frame/view/MinigameViews.h"

class ScalePulsator;
class Text;

namespace heap {
NAMED_ENUM(TutorialMessageMode, Left, Right, Auto)

struct TutorialMessageBox {
    Ref<Text> text;
    Ref<Node> overlayRoot;
    void Members(MemberList& m);
};

// Shows a message until the player touches the screen.
class TutorialMessage : public MinigameTutorialOverlay, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override;
    Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) override;

    // Any touch closes the message, but touches on it don't reach anything behind it.
    int HandledActions() const override { return int(PointerAction::Down); }
    void OnPointer(const PointerEvent&) override {}

private:
    TutorialMessageBox leftBox_, rightBox_;
    Ref<ScalePulsator> meant_;
    Vector3 pulses_;  // how far meant_ pulsates once the message has opened
    std::string text_;
    TutorialMessageMode mode_ = TutorialMessageMode::Auto;
};

// Holds a thing out to the player, and nothing else can be taken.
class TutorialTapPiece final : public TutorialMessage {
public:
    void OnUpdate() override;
    Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) override;

private:
    TripleMatchPiece* FindGoalPiece() const;
    void MoveToPiece();

    TripleMatchAttempt* attempt_ = nullptr;
    TripleMatchPiece* targetPiece_ = nullptr;
};
}  // namespace heap
