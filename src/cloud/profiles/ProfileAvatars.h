// The catalogues of faces and frames, and the providers that draw them. If this build doesn't have
// a picture, the default one is shown.
#pragma once
#include "IProfileAvatars.h"
#include "IUserImageProvider.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/records/members.h"

struct IUserImageWidget;

// ---------------------------------------------------------------- catalogues
struct AvatarSpriteContainer {
    static constexpr auto path = "ProfileAvatars/AvatarSpriteContainer";

    AvatarSprite defaultAvatarSprite;  // without an id if there is no default
    std::vector<AvatarSprite> avatarSprites;

    void Members(MemberList& m);
    const AvatarSprite& GetAvatarSprite(std::string_view id) const;
    std::vector<const AvatarSprite*> GetAllAvatarSprites() const;  // the default one first
};

struct AvatarFrameContainer {
    static constexpr auto path = "ProfileAvatars/AvatarFrameContainer";

    AvatarFrame defaultAvatarFrame;
    std::vector<AvatarFrame> avatarFrames;

    void Members(MemberList& m);
    const AvatarFrame& GetAvatarFrame(std::string_view id) const;
};

struct IProfileAvatarAssetsFactory {
    virtual ~IProfileAvatarAssetsFactory() = default;
    virtual bool AreAssetsReady() const = 0;  // until then the containers are null
    virtual const AvatarSpriteContainer* GetAvatarSpriteContainer() const = 0;
    virtual const AvatarFrameContainer* GetAvatarFrameContainer() const = 0;
};

struct ProfileAvatarAssetsFactory : IProfileAvatarAssetsFactory {
    bool AreAssetsReady() const override { return true; }
    const AvatarSpriteContainer* GetAvatarSpriteContainer() const override;
    const AvatarFrameContainer* GetAvatarFrameContainer() const override;
};

class ProfileAvatars : public IProfileAvatars {
public:
    explicit ProfileAvatars(const IProfileAvatarAssetsFactory& assets) : assets_(assets) {}
    std::vector<const AvatarSprite*> GetAllAvatarSprites() const override;
    std::vector<const AvatarFrame*> GetAllAvatarFrames() const override;

private:
    const IProfileAvatarAssetsFactory& assets_;
};

// ---------------------------------------------------------------- drawing
// For images of the type "game".
class ProfileAvatarProvider : public IUserImageProvider, public IUserImageFrameProvider {
public:
    explicit ProfileAvatarProvider(const IProfileAvatarAssetsFactory& assets) : assets_(assets) {}
    std::string_view Type() const override { return "game"; }
    Routine UpdateUserImage(std::string id, Ref<IUserImageWidget> widget) override;
    bool SupportsFrame(std::string_view frameId) const override;
    void UpdateUserImageFrame(std::string_view frameId, IUserImageWidget& widget) override;

private:
    const IProfileAvatarAssetsFactory& assets_;
};

struct IInjectAvatarSpriteContainer {
    virtual ~IInjectAvatarSpriteContainer() = default;
    virtual void Inject(const AvatarSpriteContainer& container) = 0;
};

class AvatarSpriteContainerLifecycleHandler
    : ComponentLifecycleHandler<IInjectAvatarSpriteContainer> {
public:
    explicit AvatarSpriteContainerLifecycleHandler(const IProfileAvatarAssetsFactory& assets)
        : ComponentLifecycleHandler(InitializationTiming::Creation), assets_(assets) {}

private:
    void InitializeComponent(IInjectAvatarSpriteContainer& component) override;
    const IProfileAvatarAssetsFactory& assets_;
};
