// When Shimmerfest is available to the player, and how long a run of it lasts.
#pragma once
#include "MagicTournamentData.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/themes/FeatureArchive.h"
#include "social/tournaments/timelimited/TimeLimitedTournamentModel.h"

namespace tournaments {
using MagicConfig = IConfigGetter<MagicTournamentConfig>;

// Shimmerfest's art, in one archive.
struct MagicTournamentAssets : FeatureArchive {
    explicit MagicTournamentAssets(const FeatureAssetsServices& services)
        : FeatureArchive(services, MagicTournamentFeatureName::PASCAL_NAME) {}
};

class MagicTournamentAssetsLoader : public FeatureArchiveLoader {
public:
    MagicTournamentAssetsLoader(const MagicTournamentAssets& assets,
                                IAutomaticAssetBundlesAccessRepository& archives,
                                IBackgroundTaskRunner& backgroundTaskRunner,
                                IMainProgressionModel& mainProgression, const MagicConfig& config,
                                AssetSyncEvents& assetSyncEvents)
        : FeatureArchiveLoader(assets, archives, backgroundTaskRunner, mainProgression,
                               assetSyncEvents,
                               [&config] { return config.Get()->LevelRequired - 1; }) {}
};

class MagicTournamentActivation
    : public TimeLimitedTournamentActivationBase<MagicTournamentMetaData,
                                                 MagicTournamentInstanceCustomData> {
public:
    MagicTournamentActivation(IFeatureManager& featureManager,
                              MagicTournamentFeatureHandler& handler, IUserSettings& userSettings,
                              const MagicConfig& config, const MagicTournamentAssets& assets,
                              const IMainProgressionModel& mainProgression);

    bool FeatureEnabled() const override;
    bool ReachedRequiredLevel() const;  // the level doesn't have to be won
    bool IsFeatureActiveAndValid() const {
        return HasActiveFeature() && FeatureEnabled() && assets_.IsAvailable();
    }
    // True if the next Shimmerfest can begin. It does so on a return to the main screen.
    bool CanNextRunBegin() const { return ReachedRequiredLevel() && IsNextRunAvailable(); }
    // If there is no active Shimmerfest, returns a new record, which isn't saved.
    std::shared_ptr<MagicTournamentInstanceCustomData> Data() const;
    TimeLimitedTournamentTypeCustomData& TypeData() const {
        return featureManager.GetFeatureTypeCustomData(handler_);
    }
    void Save() { userSettings.SaveLocalSettings(); }

private:
    bool ShouldActivateFeatureInternal(const MagicTournamentMetaData&) const override {
        return ReachedRequiredLevel() && assets_.IsAvailable();
    }

    const MagicTournamentFeatureHandler& handler_;
    const MagicConfig& config_;
    const MagicTournamentAssets& assets_;
    const IMainProgressionModel& mainProgression_;
};

class MagicTournamentTimeModel : public TimeLimitedTournamentTimeModel {
public:
    MagicTournamentTimeModel(const MagicTournamentActivation& activation,
                             IUserSettings& userSettings)
        : TimeLimitedTournamentTimeModel(activation, userSettings), activation_(activation) {}
    int TournamentDurationMinutes() const override {
        const auto metaData = activation_.GetMetaData();
        return metaData ? metaData->TournamentDurationMinutes : 0;
    }

private:
    const MagicTournamentActivation& activation_;
};

// Remembers what the player has seen.
class MagicTournamentViewModel {
public:
    explicit MagicTournamentViewModel(MagicTournamentActivation& activation)
        : activation_(activation) {}

    bool IntroViewJoinPressed = false;  // since the game was started

    bool IntroViewShown() const { return activation_.Data()->IntroViewShown; }
    int TimesInfoViewShown() const { return activation_.TypeData().TimesSeenInfoView; }
    int TimesMainViewShown() const { return activation_.Data()->TimesMainViewShown; }
    int TimesEndViewShown() const { return activation_.Data()->TimesEndViewShown; }

    void SetIntroViewShown();
    void UpdateTimesInfoViewShown();
    void UpdateTimesMainViewShown();
    void UpdateTimesEndViewShown();

private:
    MagicTournamentActivation& activation_;
};
}  // namespace tournaments
