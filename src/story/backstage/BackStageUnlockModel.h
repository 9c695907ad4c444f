// Whether backstage is unlocked, and whom the player can dress there. The answers are computed on
// each call.
#pragma once
#include "BackStageConfiguration.h"
#include "boot/configuration/IConfigGetter.h"

class Character;
struct Episode;
struct ICharactersController;
struct IEpisodeProgressionModel;
struct IMainProgressionModel;

struct BackStageLockStatus {
    bool isLocked = true, isComingSoon = true;
    int levelRequirement = -1;       // this many levels must be completed; -1: none
    std::string episodeRequirement;  // id of the episode to complete; empty: none

    bool IsOpen() const { return !isLocked && !isComingSoon; }
    bool operator==(const BackStageLockStatus&) const = default;
};

struct IBackStageUnlockModel {
    virtual ~IBackStageUnlockModel() = default;
    virtual BackStageLockStatus GetFeatureStatus() const = 0;
    virtual BackStageLockStatus GetCharacterStatus(const Character& character) const = 0;
    virtual BackStageLockStatus GetCharacterStatus(const std::string& characterId) const = 0;
    // Doesn't look at the person's customizables, so the person needn't be loaded.
    virtual BackStageLockStatus GetStatusByName(const std::string& characterName) const = 0;
};

class BackStageUnlockModel final : public IBackStageUnlockModel {
public:
    BackStageUnlockModel(const ICharactersController& charactersController,
                         const IConfigGetter<BackStageConfiguration>& configGetter,
                         const IMainProgressionModel& mainProgressionModel,
                         const IEpisodeProgressionModel& progressionModel)
        : charactersController_(charactersController),
          configGetter_(configGetter),
          mainProgressionModel_(mainProgressionModel),
          progressionModel_(progressionModel) {}

    BackStageLockStatus GetFeatureStatus() const override;
    BackStageLockStatus GetCharacterStatus(const Character& character) const override;
    BackStageLockStatus GetCharacterStatus(const std::string& characterId) const override;
    BackStageLockStatus GetStatusByName(const std::string& characterName) const override;

private:
    BackStageLockStatus Test(BackStageLockStatus status, int level, int episodes) const;

    const ICharactersController& charactersController_;
    const IConfigGetter<BackStageConfiguration>& configGetter_;
    const IMainProgressionModel& mainProgressionModel_;
    const IEpisodeProgressionModel& progressionModel_;
};

// The texts that tell players why a person, or all of backstage, is locked.
namespace BackStageLockedStrings {
std::string GetCharacterLockedMessage(const std::string& characterName,
                                      const BackStageLockStatus& status);
std::string GetFeatureLockedMessage(const BackStageLockStatus& status);
}  // namespace BackStageLockedStrings
