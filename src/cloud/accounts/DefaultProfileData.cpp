#include "DefaultProfileData.h"

#include "cloud/names/FirstNames.h"
#include "cloud/profiles/IProfileAvatars.h"
#include "foundation/random/random.h"

template <class T> static const T& AnyOf(const std::vector<T>& list) {
    return list.at(std::size_t(VellumRandom().Range(0, int(list.size()))));
}

std::string DefaultProfileData::GetDefaultProfileName() const {
    return std::string(AnyOf(NamesOfTown()).name);
}

Avatar DefaultProfileData::GetDefaultProfileAvatar(std::string_view name) const {
    auto avatars = profileAvatars_.GetAllAvatarSprites();
    std::erase_if(avatars, [mark = MarkOfName(name)](const AvatarSprite* avatar) {
        return !CanCombineMarks(mark, avatar->mark);
    });
    return {.Id = avatars.empty() ? "" : AnyOf(avatars)->id, .Type = "game"};
}
