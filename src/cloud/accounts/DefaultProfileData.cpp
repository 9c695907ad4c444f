#include "DefaultProfileData.h"

#include "cloud/profiles/IProfileAvatars.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/random/random.h"
#include "foundation/text/strings.h"

template <class T> static const T& AnyOf(const std::vector<T>& list) {
    return list.at(std::size_t(VellumRandom().Range(0, int(list.size()))));
}

std::string DefaultProfileData::GetDefaultProfileName() const {
    const std::string names =
        FileSystem::ReadAllText(fileRoots.content + "/names.txt").value_or("");
    return std::string(AnyOf(Split(Trim(names), '\n')));
}

Avatar DefaultProfileData::GetDefaultProfileAvatar() const {
    const auto avatars = profileAvatars_.GetAllAvatarSprites();
    return {.Id = avatars.empty() ? "" : AnyOf(avatars)->id, .Type = "game"};
}
