// The steps of a heap's lesson. While they run the clock stands still.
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

// Says something until the player touches the screen.
class TutorialMessage : public MinigameTutorialOverlay, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override;
    Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) override;

    // Any touch will do, and one on the message goes no further.
    int Wants() const override { return int(PointerAction::Down); }
    void OnPointer(const PointerEvent&) override {}

private:
    TutorialMessageBox leftBox_, rightBox_;
    Ref<ScalePulsator> meant_;
    Vector3 pulses_;  // how far, once the message is there
    std::string text_;
    TutorialMessageMode mode_ = TutorialMessageMode::Auto;
};

// Holds a thing out to the player, who can take no other one.
class TutorialTapPiece final : public TutorialMessage {
public:
    void OnUpdate() override;
    Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) override;

private:
    TripleMatchPiece* FindGoalPiece() const;
    void Follow();

    TripleMatchAttempt* attempt_ = nullptr;
    TripleMatchPiece* targetPiece_ = nullptr;
};
}  // namespace heap
