#include "RarityIcon.h"

#include "engine/draw/picture.h"
#include "engine/node/node.h"

#include <algorithm>

void RaritySprite::Members(MemberList& m) {
    m("rarity", rarity);
    m("sprite", sprite);
}

void RarityIcon::Members(MemberList& m) {
    m("sprites", sprites_);
    m("image", image_);
}

void RarityIcon::UpdateUI(Rarity rarity) {
    const auto found = std::ranges::find(sprites_, rarity, &RaritySprite::rarity);
    image_->Owner().SetActive(found != sprites_.end());
    if (found != sprites_.end()) image_->picture = found->sprite;
}
