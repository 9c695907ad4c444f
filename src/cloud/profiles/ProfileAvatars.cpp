#include "ProfileAvatars.h"

#include "IUserImageWidget.h"
#include "engine/draw/picture.h"
#include "engine/node/templates.h"

#include <algorithm>

// ---------------------------------------------------------------- catalogues
void AvatarSprite::Members(MemberList& m) {
    m("id", id);
    m("mark", gender, "As in names.txt: random people only get this face with such names");
    m("sprite", sprite);
    m("backgroundSprite", backgroundSprite);
}

void AvatarFrame::Members(MemberList& m) {
    m("id", id);
    m("sprite", sprite);
}

template <class T>
static const T& FindById(const std::vector<T>& all, std::string_view id, const T& otherwise) {
    const auto found = std::ranges::find(all, id, &T::id);
    return found == all.end() ? otherwise : *found;
}

void AvatarSpriteContainer::Members(MemberList& m) {
    m("defaultAvatarSprite", defaultAvatarSprite);
    m("avatarSprites", avatarSprites);
}

const AvatarSprite& AvatarSpriteContainer::GetAvatarSprite(std::string_view id) const {
    return FindById(avatarSprites, id, defaultAvatarSprite);
}

std::vector<const AvatarSprite*> AvatarSpriteContainer::GetAllAvatarSprites() const {
    std::vector<const AvatarSprite*> all;
    if (!defaultAvatarSprite.id.empty()) all.push_back(&defaultAvatarSprite);
    for (const AvatarSprite& avatar : avatarSprites) all.push_back(&avatar);
    return all;
}

void AvatarFrameContainer::Members(MemberList& m) {
    m("defaultAvatarFrame", defaultAvatarFrame);
    m("avatarFrames", avatarFrames);
}

const AvatarFrame& AvatarFrameContainer::GetAvatarFrame(std::string_view id) const {
    return FindById(avatarFrames, id, defaultAvatarFrame);
}

const AvatarSpriteContainer* ProfileAvatarAssetsFactory::GetAvatarSpriteContainer() const {
    return &Templates::Current().GetData<AvatarSpriteContainer>(AvatarSpriteContainer::path);
}

const AvatarFrameContainer* ProfileAvatarAssetsFactory::GetAvatarFrameContainer() const {
    return &Templates::Current().GetData<AvatarFrameContainer>(AvatarFrameContainer::path);
}

std::vector<const AvatarSprite*> ProfileAvatars::GetAllAvatarSprites() const {
    if (!assets_.AreAssetsReady()) return {};
    return assets_.GetAvatarSpriteContainer()->GetAllAvatarSprites();
}

std::vector<const AvatarFrame*> ProfileAvatars::GetAllAvatarFrames() const {
    std::vector<const AvatarFrame*> all;
    if (assets_.AreAssetsReady())
        for (const AvatarFrame& frame : assets_.GetAvatarFrameContainer()->avatarFrames)
            all.push_back(&frame);
    return all;
}

// ---------------------------------------------------------------- drawing
Routine ProfileAvatarProvider::UpdateUserImage(std::string id, Ref<IUserImageWidget> widget) {
    if (assets_.AreAssetsReady())
        if (const AvatarSprite& sprite = assets_.GetAvatarSpriteContainer()->GetAvatarSprite(id);
            !sprite.id.empty())
            co_return widget->ShowSprite(sprite);
    widget->ShowDefault();
}

// Supports all frames once the assets are ready, because unknown ones are replaced by the default.
bool ProfileAvatarProvider::SupportsFrame(std::string_view) const {
    return assets_.AreAssetsReady();
}

void ProfileAvatarProvider::UpdateUserImageFrame(std::string_view frameId,
                                                 IUserImageWidget& widget) {
    widget.ShowFrame(assets_.GetAvatarFrameContainer()->GetAvatarFrame(frameId));
}

void AvatarSpriteContainerLifecycleHandler::InitializeComponent(
    IInjectAvatarSpriteContainer& component) {
    if (assets_.AreAssetsReady()) component.Inject(*assets_.GetAvatarSpriteContainer());
}
