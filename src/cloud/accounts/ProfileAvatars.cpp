#include "ProfileAvatars.h"

#include "engine/draw/picture.h"
#include "engine/node/templates.h"

#include <algorithm>

void AvatarSprite::Members(MemberList& m) {
    m("id", id);
    m("sprite", sprite);
    m("backgroundSprite", backgroundSprite);
}

void AvatarSpriteContainer::Members(MemberList& m) {
    m("defaultAvatarSprite", defaultAvatarSprite);
    m("avatarSprites", avatarSprites);
}

const AvatarSprite& AvatarSpriteContainer::GetAvatarSprite(std::string_view id) const {
    const auto found = std::ranges::find(avatarSprites, id, &AvatarSprite::id);
    return found == avatarSprites.end() ? defaultAvatarSprite : *found;
}

std::vector<const AvatarSprite*> AvatarSpriteContainer::GetAllAvatarSprites() const {
    std::vector<const AvatarSprite*> all{&defaultAvatarSprite};
    for (const AvatarSprite& avatar : avatarSprites) all.push_back(&avatar);
    return all;
}

void AvatarFrame::Members(MemberList& m) {
    m("id", id);
    m("sprite", sprite);
}

void AvatarFrameContainer::Members(MemberList& m) {
    m("defaultAvatarFrame", defaultAvatarFrame);
    m("avatarFrames", avatarFrames);
}

const AvatarSpriteContainer* ProfileAvatarAssetsFactory::GetAvatarSpriteContainer() const {
    return Templates::Current().FindData<AvatarSpriteContainer>(AvatarSpriteContainer::path);
}

const AvatarFrameContainer* ProfileAvatarAssetsFactory::GetAvatarFrameContainer() const {
    return Templates::Current().FindData<AvatarFrameContainer>(AvatarFrameContainer::path);
}
