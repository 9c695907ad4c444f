// A player as others see them: name, face, and public data.
#pragma once
#include "foundation/records/json_serializer.h"

#include <string>

struct AvatarDTO;
struct ProfileDTO;

struct AvatarFeatures {
    std::string Frame;  // id of the frame around the picture
    void Members(MemberList& m) { m("frame", Frame); }
};

struct Avatar {
    std::string Id, Type;  // Type is "game" for avatars that ship with the game
    Json Features = Json::Table({});
    AvatarFeatures DefaultFeatures;  // only set for avatars from the service, never stored

    static Avatar From(const AvatarDTO& sent);
    AvatarDTO ToDTO() const;

    template <class T> T GetAvatarFeatures() const {
        T features{};
        return JsonSerializer::ApplyHashtableToObject(features, Features);
    }
    void Members(MemberList& m) {
        m("_id", Id);
        m("type", Type);
        m("features", Features);
    }
};

struct Profile {
    std::string Id;  // empty if there is no profile
    std::string Name;
    ::Avatar Avatar;
    std::string Country, UserId, DeviceId;
    Json PublicData = Json::Table({});  // made by IPublicDataCreator

    static Profile From(const ProfileDTO& sent);
    bool IsValid() const { return !Id.empty(); }

    void Members(MemberList& m) {
        m("_id", Id);
        m("name", Name);
        m("avatar", Avatar);
        m("country", Country);
        m("userId", UserId);
        m("deviceId", DeviceId);
        m("publicData", PublicData);
    }
};
std::string ToText(const Profile& profile);  // "'Ada' (ID: 5)"
