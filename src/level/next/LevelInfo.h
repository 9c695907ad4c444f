// Collects everything about the next level: its data, the kind of play, and its number.
#pragma once
#include "ILevelInfo.h"

#include <memory>

struct EndOfContentLevelDTO;
struct IEndOfContentLevels;
struct IEnoughStoryCurrencyReader;
struct ILumoraEocTournamentState;
struct ILumoraMainLevelDatabaseGetter;
struct IMainProgressionModel;
struct IVideoMatchLevels;
struct IVideoMatchLevelsAssets;

// Creates the data of the next main level, even if something else will be played before it.
std::shared_ptr<const ILumoraLevel> CreateMainLevel(const EndOfContentLevelDTO& next, int number);

class LevelInfoGetter {
public:
    struct Services {
        IMainProgressionModel& mainProgression;
        IEndOfContentLevels& endOfContentLevels;
        ILumoraMainLevelDatabaseGetter& levelAssetDatabaseGetter;
        IEnoughStoryCurrencyReader& enoughStoryCurrencyReader;
        ILumoraEocTournamentState& eocTournamentState;
        IVideoMatchLevels& videoMatchLevels;
        IVideoMatchLevelsAssets& videoMatchLevelsAssets;
    };

    explicit LevelInfoGetter(const Services& services) : services_(services) {}

    // Null if there is no level at all.
    std::shared_ptr<ILevelInfo> GetNext() const;

private:
    bool IsVideoMatchLevelAvailable() const;
    std::string FlowContext(bool reachedEndOfContent) const;
    std::string SecondaryFlowContext(bool reachedEndOfContent) const;

    Services services_;
};
