#include "PieceShards.h"

#include "board/model/ColorableState.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/particles.h"

void PieceShards::Members(MemberList& m) {
    BoardEffect::Members(m);
    m("shards", shards_);
    m("piece", piece_);
    pictures_.Members(m);
}

Routine PieceShards::AnimationLogic(EffectParameters parameters) {
    const auto* const state =
        parameters.empty() ? nullptr : std::any_cast<const RuntimeState*>(&parameters[0]);
    const auto* const colour = state ? dynamic_cast<const ColorableState*>(*state) : nullptr;
    if (const Picture* const picture = colour ? pictures_.Find(colour->Colors()) : nullptr)
        shards_->picture = picture;
    if (parameters.size() > 1) {
        piece_->picture = std::any_cast<const Picture*>(parameters[1]);
        piece_->Owner().SetActive(true);
    }
    co_yield BoardEffect::AnimationLogic(std::move(parameters));
}
