#include "ActivatedMagicState.h"

#include <algorithm>

void MagicGravityTargets::AddAll(const RecycledList<Piece*>& targets) {
    for (Piece* const target : targets)
        if (!Find(target)) fallingTargets_.push_back({target, 0});
}

void MagicGravityTargets::RemoveAll(const RecycledList<Piece*>& targets) {
    std::erase_if(fallingTargets_, [&](const Target& falling) {
        return std::ranges::count(targets, falling.piece) > 0;
    });
}

void MagicGravityTargets::Update(float deltaTime) {
    for (Target& target : fallingTargets_) target.timeSinceTargeted += deltaTime;
}

auto MagicGravityTargets::Find(const Piece* target) const -> const Target* {
    const auto found = std::ranges::find(fallingTargets_, target, &Target::piece);
    return found == fallingTargets_.end() ? nullptr : &*found;
}
