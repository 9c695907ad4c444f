#include "Profile.h"

#include "cloud/requests/ProfileRecords.h"
#include "foundation/text/format.h"

static Json TableOrEmpty(const Json& sent) {
    return sent.Is() == Json::Kind::Table ? sent : Json::Table({});
}

Avatar Avatar::From(const AvatarDTO& sent) {
    Avatar avatar{.Id = sent.Value.value_or(""),
                  .Type = sent.Type.value_or(""),
                  .Features = TableOrEmpty(sent.Features)};
    avatar.DefaultFeatures = avatar.GetAvatarFeatures<AvatarFeatures>();
    return avatar;
}

AvatarDTO Avatar::ToDTO() const { return {.Type = Type, .Value = Id, .Features = Features}; }

Profile Profile::From(const ProfileDTO& sent) {
    return {.Id = sent.Id,
            .Name = sent.UserName,
            .Avatar = sent.Avatar ? Avatar::From(*sent.Avatar) : ::Avatar(),
            .Country = sent.Country,
            .UserId = sent.UserId,
            .DeviceId = sent.DeviceId,
            .PublicData = TableOrEmpty(sent.PublicData)};
}

std::string ToText(const Profile& profile) {
    if (profile.Id.empty() || profile.Name.empty()) return "Invalid profile";
    return Format("'{0}' (ID: {1})", profile.Name, profile.Id);
}
