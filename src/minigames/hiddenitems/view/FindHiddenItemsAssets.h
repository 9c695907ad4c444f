// The contents of the attic's archive.
#pragma once
#include "boot/configuration/IConfigGetter.h"
#include "cloud/themes/FeatureArchive.h"
#include "engine/node/template_path.h"
#include "foundation/records/members.h"
#include "minigames/hiddenitems/FindHiddenItemsData.h"
#include "minigames/hiddenitems/IFindHiddenItems.h"

class FindHiddenItemsFeatureButton;
class FindHiddenItemsObstacle;
class FindHiddenItemsRewardView;
class FindHiddenItemsView;
class HiddenItem;
struct FindHiddenItemsCompositionDatabase;
struct FindHiddenItemsEndedView;
struct FindHiddenItemsInfoView;
struct HiddenItemsLastChanceToUseCurrencyView;

// The shelves for things that were found, one for each tier of a run.
struct FindHiddenItemsTieredHolderData {
    int tierCount = 0;
    std::vector<TemplatePath> Holders;

    void Members(MemberList& m) {
        m("tierCount", tierCount);
        m("Holders", Holders);
    }
};

struct FindHiddenItemsHolderDatabase {
    static constexpr auto path = "FindHiddenItemsHolderDatabase";
    std::vector<FindHiddenItemsTieredHolderData> tieredHolderData;

    void Members(MemberList& m) { m("tieredHolderData", tieredHolderData); }
    // Empty after the last tier, and if there are no shelves for this number of tiers.
    TemplatePath GetHolderForTier(int numberOfTiers, int tierIndex) const;
};

class FindHiddenItemsAssetModel : public FeatureAssetModel {
public:
    using FeatureAssetModel::FeatureAssetModel;
    FindHiddenItemsView& CreateFindHiddenItemsView() const;
    FindHiddenItemsFeatureButton& CreateFindHiddenItemsFeatureButton(Node& parent) const;
    const FindHiddenItemsCompositionDatabase& GetFindHiddenItemsCompositionDatabase() const;
    const FindHiddenItemsHolderDatabase& GetFindHiddenItemsHolderDatabase() const;
    FindHiddenItemsObstacle& CreateObstacleView(Node& parent) const;
    FindHiddenItemsRewardView& CreateRewardView(Node& parent) const;
    HiddenItem& CreateHiddenItem(Node& parent) const;
    FindHiddenItemsInfoView& CreateFindHiddenItemsInfoView() const;
    FindHiddenItemsEndedView& CreateFindHiddenItemsEndedView() const;
    HiddenItemsLastChanceToUseCurrencyView& CreateHiddenItemsLastChanceToUseCurrencyView() const;
    std::unique_ptr<Node> CreateHiddenItemsConsequenceToken() const;

    int CountChests() const;  // the number that the view has pictures for

private:
    template <class T> const T& Data() const;
};

using FindHiddenItemsFeatureAssets = IFeatureAssets<FindHiddenItemsAssetModel>;

class FindHiddenItemsAssets : public FindHiddenItemsFeatureAssets, public IFindHiddenItemsContent {
public:
    explicit FindHiddenItemsAssets(const FeatureAssetsServices& services)
        : archive(services, "FindHiddenItems"), assets_(services, archive.identifier) {}

    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    FindHiddenItemsAssetModel& GetAssetModel() override { return assets_.GetAssetModel(); }
    const FindHiddenItemsCompositionAsset* FindComposition(int tiers) override;
    std::string FindProblem(int tiers) override;

    const FeatureArchive archive;

private:
    FeatureAssets<FindHiddenItemsAssetModel> assets_;
};

class FindHiddenItemsClientAssetsLoader : public FeatureArchiveLoader {
public:
    FindHiddenItemsClientAssetsLoader(const FindHiddenItemsAssets& assets,
                                      IAutomaticAssetBundlesAccessRepository& archives,
                                      IBackgroundTaskRunner& backgroundTaskRunner,
                                      IMainProgressionModel& mainProgression,
                                      const IConfigGetter<FindHiddenItemsConfig>& config,
                                      AssetSyncEvents& assetSyncEvents)
        : FeatureArchiveLoader(assets.archive, archives, backgroundTaskRunner, mainProgression,
                               assetSyncEvents,
                               [&config] { return config.Get()->UnlocksAtLevel; }) {}
};
