// The players' pictures, and the frames around them. They ship with the program.
#pragma once
#include <string>
#include <vector>

class MemberList;
struct Picture;

struct AvatarSprite {
    std::string id;
    const Picture *sprite = nullptr, *backgroundSprite = nullptr;
    std::string gender = {};  // "f", "m" or empty: see CanCombineGenders
    void Members(MemberList& m);
};

struct AvatarFrame {
    std::string id;
    const Picture* sprite = nullptr;
    void Members(MemberList& m);
};

struct IProfileAvatars {
    virtual ~IProfileAvatars() = default;
    virtual std::vector<const AvatarSprite*> GetAllAvatarSprites() const = 0;  // the default first
    virtual std::vector<const AvatarFrame*> GetAllAvatarFrames() const = 0;  // without the default
};
