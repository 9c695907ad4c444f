// Whether the player may go backstage, and whom he may dress there. Each answer is that of the
// moment.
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
    int levelRequirement = -1;       // so many levels have to be won; -1: none
    std::string episodeRequirement;  // whose episode has to be completed; empty: none

    bool IsOpen() const { return !isLocked && !isComingSoon; }
    bool operator==(const BackStageLockStatus&) const = default;
};

struct IBackStageUnlockModel {
    virtual ~IBackStageUnlockModel() = default;
    virtual BackStageLockStatus GetFeatureStatus() const = 0;
    virtual BackStageLockStatus GetCharacterStatus(const Character& character) const = 0;
    virtual BackStageLockStatus GetCharacterStatus(const std::string& characterId) const = 0;
    // Also of somebody who isn't there: as the configuration says.
    virtual BackStageLockStatus GetStatusOfName(const std::string& characterName) const = 0;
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
    BackStageLockStatus GetStatusOfName(const std::string& characterName) const override;

private:
    BackStageLockStatus Test(BackStageLockStatus status, int level, int episodes) const;

    const ICharactersController& charactersController_;
    const IConfigGetter<BackStageConfiguration>& configGetter_;
    const IMainProgressionModel& mainProgressionModel_;
    const IEpisodeProgressionModel& progressionModel_;
};

// Why somebody or everything is locked, as the player reads it.
namespace BackStageLockedStrings {
std::string GetCharacterLockedMessage(const std::string& characterName,
                                      const BackStageLockStatus& status);
std::string GetFeatureLockedMessage(const BackStageLockStatus& status);
}  // namespace BackStageLockedStrings
