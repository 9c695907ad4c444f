// The standard widget, made from the template "UserImage/UserImageWidget". The caller sets its
// size.
#pragma once
#include "IUserImageWidget.h"
#include "ProfileAvatars.h"

class Image;
class TextureImage;

class UserImageWidget : public Component,
                        public IUserImageWidget,
                        public IInjectAvatarSpriteContainer {
public:
    void Members(MemberList& m) override;
    Node& Root() override { return Owner(); }
    void Inject(const AvatarSpriteContainer& container) override;

    void ShowSprite(const AvatarSprite& sprite) override;
    void ShowTexture(std::shared_ptr<const Texture> texture) override;
    void ShowFrame(const AvatarFrame&) override {}  // the template has two frames of its own
    void ShowLoading() override;
    void ShowDefault() override;

    void UseDefaultBackgroundImage() override;
    void UseDefaultHighlightBackgroundImage() override;
    void UseAvatarSpecificBackgroundImage() override;
    void ShowSelectedFrame() override { SetSelectedFrameVisible(true); }
    void HideSelectedFrame() override { SetSelectedFrameVisible(false); }
    void ShowDefaultFrame() override { SetDefaultFrameVisible(true); }
    void HideDefaultFrame() override { SetDefaultFrameVisible(false); }

private:
    enum class Shown : std::uint8_t { Sprite, Texture, Default, Loading };
    void Show(Shown what);
    void ShowAvatar();
    void SetSelectedFrameVisible(bool on) const;
    void SetDefaultFrameVisible(bool on) const;

    Ref<Image> spriteIcon_, avatarBackground_;
    Ref<TextureImage> textureIcon_;
    Ref<Node> loadingImagePivot_, defaultAvatarPivot_;
    const Picture *defaultAvatarBackground_ = nullptr, *defaultHighlightAvatarBackground_ = nullptr;
    Ref<Node> selectedFrameBottom_, selectedFrameTop_, defaultFrameBottom_, defaultFrameTop_;

    const AvatarSpriteContainer* avatarSpriteContainer_ = nullptr;  // null until created
    std::string avatarId_;                                          // of the picture that is shown
    bool useSpecificBackgroundWhenIdIsReady_ = false;
};

// For lists that are built in code.
IUserImageWidget& InstantiateUserImageWidget(Node& parent);
