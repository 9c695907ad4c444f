#include "PressedFace.h"

void PressedFace::Members(MemberList& m) {
    m("face", face_);
    m("pressed", pressedSprite_, "Name of a sprite");
    m("sink", pressedOffset_, "How far the content moves down");
}

void PressedFace::Show(bool isPressed) {
    if (std::exchange(isPressed_, isPressed) == isPressed) return;
    if (face_ && !pressedSprite_.empty()) {
        if (isPressed) restingSprite_ = face_->SpriteName();
        face_->SetSpriteName(isPressed ? pressedSprite_ : restingSprite_);
    }
    for (Node* const child : Owner().Children())
        if (!face_ || child != &face_->Owner())
            child->position.y += isPressed ? -pressedOffset_ : pressedOffset_;
}
