// When Shimmerfest is there for the player, and how long a run of it lasts.
#pragma once
#include "MagicTournamentData.h"
#include "cloud/themes/FeatureAssets.h"
#include "social/tournaments/timelimited/TimeLimitedTournamentModel.h"

struct IBackgroundTaskRunner;
struct IMainProgressionModel;

namespace tournaments {
using MagicConfig = IConfigGetter<MagicTournamentConfig>;

// Its art: one archive.
class MagicTournamentAssets {
public:
    explicit MagicTournamentAssets(const FeatureAssetsServices& services)
        : archives_(services.archives),
          identifier(services.identifiers, MagicTournamentFeatureName::PASCAL_NAME) {}
    bool AreAssetsAvailable() const {
        return identifier.CanProvide() && archives_.CanGetBundle(identifier.Get());
    }

private:
    const IAssetBundleProvider& archives_;

public:
    const SingleAssetIdentifierProvider identifier;
};

// Fetches it some levels before the player needs it. What fails isn't tried again before the next
// start.
class MagicTournamentAssetsLoader {
public:
    MagicTournamentAssetsLoader(const MagicTournamentAssets& assets,
                                IAutomaticAssetBundlesAccessRepository& archives,
                                IBackgroundTaskRunner& backgroundTaskRunner,
                                IMainProgressionModel& mainProgression, const MagicConfig& config);

private:
    void TryDownload();
    Routine Download() const;

    const MagicTournamentAssets& assets_;
    IAutomaticAssetBundlesAccessRepository& archives_;
    IBackgroundTaskRunner& backgroundTaskRunner_;
    const IMainProgressionModel& mainProgression_;
    const MagicConfig& config_;
    bool wasRequested_ = false;
    const Connection progressChanged_;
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
    bool ReachedRequiredLevel() const;  // the level that comes next counts
    bool IsFeatureActiveAndValid() const {
        return HasActiveFeature() && FeatureEnabled() && assets_.AreAssetsAvailable();
    }
    // A new record while nothing is active.
    std::shared_ptr<MagicTournamentInstanceCustomData> Data() const;
    TimeLimitedTournamentTypeCustomData& TypeData() const {
        return featureManager.GetFeatureTypeCustomData(handler_);
    }
    void Save() { userSettings.SaveLocalSettings(); }

private:
    bool ShouldActivateFeatureInternal(const MagicTournamentMetaData&) const override {
        return ReachedRequiredLevel() && assets_.AreAssetsAvailable();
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

// What the player has seen.
class MagicTournamentViewModel {
public:
    explicit MagicTournamentViewModel(MagicTournamentActivation& activation)
        : activation_(activation) {}

    bool IntroViewJoinPressed = false;  // since the game began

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
