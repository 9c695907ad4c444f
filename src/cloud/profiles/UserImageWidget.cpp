#include "UserImageWidget.h"

#include "engine/assets/asset_loader.h"
#include "engine/canvas/image.h"
#include "engine/draw/picture.h"

void UserImageWidget::Members(MemberList& m) {
    m("spriteIcon", spriteIcon_);
    m("textureIcon", textureIcon_);
    m("loadingImagePivot", loadingImagePivot_);
    m("defaultAvatarPivot", defaultAvatarPivot_);
    m("avatarBackground", avatarBackground_);
    m("defaultAvatarBackground", defaultAvatarBackground_);
    m("defaultHighlightAvatarBackground", defaultHighlightAvatarBackground_);
    m("selectedFrameBottom", selectedFrameBottom_);
    m("selectedFrameTop", selectedFrameTop_);
    m("defaultFrameBottom", defaultFrameBottom_);
    m("defaultFrameTop", defaultFrameTop_);
}

// ShowSprite may have been called before the node was active.
void UserImageWidget::Inject(const AvatarSpriteContainer& container) {
    avatarSpriteContainer_ = &container;
    if (!avatarId_.empty()) ShowAvatar();
}

// ---------------------------------------------------------------- picture
void UserImageWidget::ShowSprite(const AvatarSprite& sprite) {
    avatarId_ = sprite.id;
    if (avatarSpriteContainer_) ShowAvatar();
}

void UserImageWidget::ShowAvatar() {
    spriteIcon_->picture = avatarSpriteContainer_->GetAvatarSprite(avatarId_).sprite;
    Show(Shown::Sprite);
    if (useSpecificBackgroundWhenIdIsReady_) UseAvatarSpecificBackgroundImage();
}

void UserImageWidget::ShowTexture(std::shared_ptr<const Texture> texture) {
    textureIcon_->texture = std::move(texture);
    Show(Shown::Texture);
}

void UserImageWidget::ShowLoading() { Show(Shown::Loading); }
void UserImageWidget::ShowDefault() { Show(Shown::Default); }

void UserImageWidget::Show(Shown what) {
    if (what != Shown::Sprite) avatarId_.clear();  // its background mustn't be used any more
    spriteIcon_->Owner().SetActive(what == Shown::Sprite);
    textureIcon_->Owner().SetActive(what == Shown::Texture);
    defaultAvatarPivot_->SetActive(what == Shown::Default || what == Shown::Loading);
    loadingImagePivot_->SetActive(what == Shown::Loading);
}

// ---------------------------------------------------------------- background and frames
void UserImageWidget::UseDefaultBackgroundImage() {
    avatarBackground_->picture = defaultAvatarBackground_;
}

void UserImageWidget::UseDefaultHighlightBackgroundImage() {
    avatarBackground_->picture = defaultHighlightAvatarBackground_;
}

void UserImageWidget::UseAvatarSpecificBackgroundImage() {
    useSpecificBackgroundWhenIdIsReady_ = avatarId_.empty() || !avatarSpriteContainer_;
    if (useSpecificBackgroundWhenIdIsReady_) return UseDefaultHighlightBackgroundImage();
    avatarBackground_->picture =
        avatarSpriteContainer_->GetAvatarSprite(avatarId_).backgroundSprite;
}

void UserImageWidget::SetSelectedFrameVisible(bool on) const {
    selectedFrameBottom_->SetActive(on);
    selectedFrameTop_->SetActive(on);
}

void UserImageWidget::SetDefaultFrameVisible(bool on) const {
    defaultFrameBottom_->SetActive(on);
    defaultFrameTop_->SetActive(on);
}

IUserImageWidget& InstantiateUserImageWidget(Node& parent) {
    return Assets::Create<IUserImageWidget>("UserImage/UserImageWidget", parent);
}
