#include "VisualNormalPiece.h"

#include "board/model/ColorableState.h"
#include "board/model/Health.h"
#include "board/model/Piece.h"
#include "engine/draw/sprite.h"

#include <algorithm>

void VisualColour::Members(MemberList& m) {
    m("sprite", sprite_);
    pictures_.Members(m);
}

void VisualColour::Show() {
    const MatchColors colour = ColorableState::TryGetColour(&GetPiece());
    if (colour == shown_ || !sprite_) return;
    shown_ = colour;
    if (const Picture* const picture = pictures_.Of(colour)) sprite_->picture = picture;
}

void VisualHealth::Members(MemberList& m) {
    m("sprite", sprite_);
    m("pictures", pictures_);
}

void VisualHealth::Show() {
    const auto* const health = GetPiece().GetState<HealthState>();
    if (!health || pictures_.empty() || !sprite_) return;
    sprite_->picture =
        pictures_[std::size_t(std::clamp(health->HitPoints(), 1, int(pictures_.size())) - 1)];
}
