// Shows the picture of a player, with a background and a frame. The functions from ShowSprite to
// ShowDefault are for image providers and UserImagesUpdater. All other code should use
// IUserImagesUpdater instead.
#pragma once
#include <memory>

struct AvatarFrame;
struct AvatarSprite;
class Node;
class Texture;

struct IUserImageWidget {
    virtual ~IUserImageWidget() = default;
    virtual Node& Root() = 0;

    virtual void ShowSprite(const AvatarSprite& sprite) = 0;
    virtual void ShowTexture(std::shared_ptr<const Texture> texture) = 0;
    virtual void ShowFrame(const AvatarFrame& frame) = 0;  // the one that the player has chosen
    virtual void ShowLoading() = 0;
    virtual void ShowDefault() = 0;

    virtual void UseDefaultBackgroundImage() = 0;
    virtual void UseDefaultHighlightBackgroundImage() = 0;
    virtual void UseAvatarSpecificBackgroundImage() = 0;  // the avatar's own background, once the
                                                          // avatar is known
    virtual void ShowSelectedFrame() = 0;
    virtual void HideSelectedFrame() = 0;
    virtual void ShowDefaultFrame() = 0;
    virtual void HideDefaultFrame() = 0;
};
