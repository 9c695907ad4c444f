// A button of the button box: among the choices, in the row, or in the list of earlier guesses.
#pragma once
#include "engine/motion/clip_player.h"
#include "foundation/events/event.h"

class Button;
class Image;
struct Picture;

class MasterMindPiece : public Component {
public:
    enum class VisualState { EmptySlot, Pending, Correct, Incorrect };

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }

    void SetColor(int color);
    void SetState(VisualState state);
    void SetPressable(bool pressable) const;
    // A correct button is sewn on with two stitches, a wrong one rolls away.
    void PlayAnswer(bool isRight);

    int Color() const { return color_; }
    VisualState State() const { return state_; }

    Event<> Clicked;

private:
    std::vector<const Picture*> shapes_;
    Ref<Image> base_, faded_;
    Ref<Node> slotIdle_, slotCorrect_;
    Ref<ClipPlayer> animator_;
    NamedCall sews_, rolls_;
    int color_ = 0;
    VisualState state_ = VisualState::EmptySlot;
};
