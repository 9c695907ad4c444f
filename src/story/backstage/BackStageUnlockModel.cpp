#include "BackStageUnlockModel.h"

#include "engine/text/capitals.h"
#include "foundation/text/format.h"
#include "level/next/IMainProgressionModel.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/ICharactersController.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "ui/languages/L.h"

#include <algorithm>

void BackStageCharacterUnlockRequirements::Members(MemberList& m) {
    m("Name", Name, "The CharacterName of the character");
    m("IsComingSoon", IsComingSoon);
    m("UnlocksAtLevel", UnlocksAtLevel);
    m("EpisodeRequired", EpisodeRequired, "Need to have completed N Episodes to unlock");
}

void BackStageConfiguration::Members(MemberList& m) {
    m("FeatureEnabled", FeatureEnabled, "Kill-Switch");
    m("UnlocksAtLevel", UnlocksAtLevel);
    m("EpisodeRequired", EpisodeRequired, "Need to have completed N Episodes to unlock");
    m("CharacterUnlockRequirements", CharacterUnlockRequirements,
      "Requirements to unlock backstage character");
}

// ---------------------------------------------------------------- what is unlocked
// If the required episode doesn't exist yet, the result is "coming soon".
BackStageLockStatus BackStageUnlockModel::Test(BackStageLockStatus status, int level,
                                               int episodes) const {
    if (mainProgressionModel_.GetProgress() < level) {
        status.isLocked = true;
        status.levelRequirement = level;
    }
    const auto progression = progressionModel_.GetProgression();
    if (episodes <= int(progression->completedEpisodes.size())) return status;
    const Episode* const wanted = progression->TryGetNthEpisode(episodes);
    if (!wanted) return {};
    status.isLocked = true;
    status.episodeRequirement = wanted->id;  // an episode's id is the name of its main person
    return status;
}

BackStageLockStatus BackStageUnlockModel::GetFeatureStatus() const {
    const auto config = configGetter_.Get();
    if (!config->FeatureEnabled) return {};
    return Test({.isLocked = false, .isComingSoon = false}, config->UnlocksAtLevel,
                config->EpisodeRequired);
}

BackStageLockStatus BackStageUnlockModel::GetCharacterStatus(const Character& character) const {
    if (character.FindAllUserSelectableCustomizables().empty()) return {};
    return GetStatusByName(character.CharacterName());
}

BackStageLockStatus BackStageUnlockModel::GetCharacterStatus(const std::string& characterId) const {
    const auto character = charactersController_.GetCharacter(characterId);
    return character ? GetCharacterStatus(*character) : BackStageLockStatus();
}

BackStageLockStatus BackStageUnlockModel::GetStatusByName(const std::string& characterName) const {
    const auto config = configGetter_.Get();
    const auto& all = config->CharacterUnlockRequirements;
    const auto found = std::ranges::find_if(
        all, [&](const auto& one) { return ToUpper(one.Name) == ToUpper(characterName); });
    if (found == all.end()) return {};
    return Test({.isLocked = found->IsComingSoon, .isComingSoon = found->IsComingSoon},
                found->UnlocksAtLevel, found->EpisodeRequired);
}

// ---------------------------------------------------------------- texts about locks
std::string BackStageLockedStrings::GetCharacterLockedMessage(const std::string& characterName,
                                                              const BackStageLockStatus& status) {
    const std::string name = L::Get(characterName), whose = L::Get(status.episodeRequirement);
    const int level = status.levelRequirement;
    if (!status.isComingSoon && !whose.empty() && level < 1)
        return Format(L::Get("Complete {0}'s episode to unlock {1}"), whose, name);
    if (!status.isComingSoon && !whose.empty())
        return Format(L::Get("Complete level {0} and {1}'s episode to unlock {2}"), level, whose,
                      name);
    if (!status.isComingSoon && level >= 1)
        return Format(L::Get("Complete level {0} to unlock {1}"), level, name);
    return Format(L::Get("{0} is coming soon! \n Come back later"), name);
}

std::string BackStageLockedStrings::GetFeatureLockedMessage(const BackStageLockStatus& status) {
    const std::string whose = L::Get(status.episodeRequirement);
    const int level = status.levelRequirement;
    if (!status.isComingSoon && !whose.empty() && level < 1)
        return Format(L::Get("Complete {0}'s episode to unlock Backstage"), whose);
    if (!status.isComingSoon && !whose.empty())
        return Format(L::Get("Complete level {0} and {1}'s episode to unlock Backstage"), level,
                      whose);
    if (!status.isComingSoon && level >= 1)
        return Format(L::Get("Complete level {0} to unlock Backstage"), level);
    return L::Get("Backstage is coming soon! \n Come back later");
}
