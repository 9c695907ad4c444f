#include "DefaultProfileData.h"

#include "cloud/names/FirstNames.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "foundation/random/random.h"

template <class T> static const T& PickRandom(const std::vector<T>& list) {
    return list.at(std::size_t(VellumRandom().Range(0, int(list.size()))));
}

std::string DefaultProfileData::GetDefaultProfileName() const {
    return std::string(PickRandom(AllFirstNames()).name);
}

Avatar DefaultProfileData::GetDefaultProfileAvatar(std::string_view name) const {
    auto avatars = profileAvatars_.GetAllAvatarSprites();
    std::erase_if(avatars, [mark = GenderOfName(name)](const AvatarSprite* avatar) {
        return !CanCombineGenders(mark, avatar->gender);
    });
    return {.Id = avatars.empty() ? "" : PickRandom(avatars)->id, .Type = "game"};
}
