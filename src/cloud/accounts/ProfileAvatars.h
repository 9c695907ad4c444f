// The pictures by which players know each other. They ship with the program.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct Picture;

struct AvatarSprite {
    std::string id;
    const Picture *sprite = nullptr, *backgroundSprite = nullptr;
    void Members(MemberList& m);
};

struct AvatarSpriteContainer {
    static constexpr auto path = "ProfileAvatars/AvatarSpriteContainer";

    AvatarSprite defaultAvatarSprite;
    std::vector<AvatarSprite> avatarSprites;

    void Members(MemberList& m);
    const AvatarSprite& GetAvatarSprite(std::string_view id) const;  // or the default one
    std::vector<const AvatarSprite*> GetAllAvatarSprites() const;    // the default one first
};

struct AvatarFrame {
    std::string id;
    const Picture* sprite = nullptr;
    void Members(MemberList& m);
};

struct AvatarFrameContainer {
    static constexpr auto path = "ProfileAvatars/AvatarFrameContainer";

    AvatarFrame defaultAvatarFrame;
    std::vector<AvatarFrame> avatarFrames;
    void Members(MemberList& m);
};

struct IProfileAvatarAssetsFactory {
    virtual ~IProfileAvatarAssetsFactory() = default;
    virtual bool AreAssetsReady() const = 0;
    virtual const AvatarSpriteContainer* GetAvatarSpriteContainer() const = 0;
    virtual const AvatarFrameContainer* GetAvatarFrameContainer() const = 0;
};

struct ProfileAvatarAssetsFactory : IProfileAvatarAssetsFactory {
    bool AreAssetsReady() const override { return true; }
    const AvatarSpriteContainer* GetAvatarSpriteContainer() const override;
    const AvatarFrameContainer* GetAvatarFrameContainer() const override;
};
