// Opens the Golden Thimble once the player is at the end of the story and the tournament's art is
// downloaded.
#pragma once
#include "LumoraEocTournamentData.h"
#include "cloud/themes/FeatureArchive.h"
#include "social/tournaments/attempts/AttemptsTournamentActivation.h"

struct IEnoughStoryCurrencyReader;
struct IEpisodeStoryDownloadedModel;
struct IInventoryService;

namespace tournaments {
using LumoraEocConfig = IConfigGetter<LumoraEocTournamentConfig>;

// The Golden Thimble's art, in one archive that is downloaded from a certain level on.
class LumoraEocTournamentAssetLoader : public FeatureArchive {
public:
    LumoraEocTournamentAssetLoader(const FeatureAssetsServices& services,
                                   IAutomaticAssetBundlesAccessRepository& archives,
                                   IBackgroundTaskRunner& backgroundTaskRunner,
                                   IMainProgressionModel& mainProgression,
                                   const LumoraEocConfig& config, AssetSyncEvents& assetSyncEvents);

private:
    const FeatureArchiveDownloader downloader_;
};

struct IEndOfContentQuery {
    virtual ~IEndOfContentQuery() = default;
    // True if the whole story is downloaded, and the player can afford all tasks that are left.
    virtual bool UserIsAtEndOfContent() const = 0;
};

class EndOfContentQuery : public IEndOfContentQuery {
public:
    EndOfContentQuery(const IEnoughStoryCurrencyReader& storyCurrency,
                      const IEpisodeStoryDownloadedModel& storyDownloaded)
        : storyCurrency_(storyCurrency), storyDownloaded_(storyDownloaded) {}
    bool UserIsAtEndOfContent() const override;

private:
    const IEnoughStoryCurrencyReader& storyCurrency_;
    const IEpisodeStoryDownloadedModel& storyDownloaded_;
};

class LumoraEocTournamentActivation : public AttemptsTournamentActivation {
public:
    LumoraEocTournamentActivation(IFeatureManager& featureManager,
                                  LumoraEocTournamentFeatureHandler& handler,
                                  IUserSettings& userSettings, const LumoraEocConfig& config,
                                  const IEndOfContentQuery& query, IInventoryService& inventory,
                                  const LumoraEocTournamentAssetLoader& assets);

    bool FeatureEnabled() const override;
    void MarkDirty() { isDirty_ = true; }

    const LumoraEocTournamentFeatureHandler& Handler() const { return handler_; }
    std::shared_ptr<LumoraEocTournamentInstanceCustomData> Data() const {  // or null
        return GetFeatureInstanceData<LumoraEocTournamentInstanceCustomData>();
    }
    const IEndOfContentQuery& Query() const { return query_; }

private:
    bool ShouldActivateFeatureInternal(const AttemptsTournamentMetaData& metaData) const override;
    bool HasEnoughTimeLeft(const AttemptsTournamentMetaData& metaData) const;

    const LumoraEocTournamentFeatureHandler& handler_;
    const LumoraEocConfig& config_;
    const IEndOfContentQuery& query_;
    const LumoraEocTournamentAssetLoader& assets_;
    // The query is slow, so it's only repeated after a change of the player's stars. That's why
    // ShouldActivateFeature returns true only once: call it just before you begin the run.
    mutable bool isDirty_ = true;
    const Connection inventoryChanged_;
};
}  // namespace tournaments
