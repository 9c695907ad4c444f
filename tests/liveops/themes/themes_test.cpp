// Features get the theme that the calendar names.
#include "cloud/assets/packed_assets.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/content/IContentManifestTransition.h"
#include "cloud/prerequisites/PrerequisitesFacade.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "engine/node/node_tree.h"
#include "foundation/flows/full_screen_manager.h"
#include "foundation/time/clock.h"
#include "liveops/features/live_features.h"
#include "liveops/themes/PrerequisiteResolver.h"
#include "liveops/themes/ThemedFeatureAssets.h"

#include <gtest/gtest.h>

namespace {
struct FairMetaData {
    std::string Theme;
    void Members(MemberList& m) { m("Theme", Theme); }
};

struct FairHandler : FeatureTypeHandler<FeatureInstanceCustomData, FairMetaData> {
    std::string_view FeatureType() const override { return "fair"; }
    int MetaDataVersion() const override { return 1; }
};

// Looks for a file in the theme's archive.
struct FairArt : FeatureAssetModel {
    using FeatureAssetModel::FeatureAssetModel;
    bool HasSnow() const { return Archive().FindAsset("Snow") != nullptr; }
};

struct NoTransition : IFullScreenTransition {
    Routine TransitionOut() override { co_return; }
    Routine TransitionIn() override { co_return; }
    void FullyOut() override {}
};

struct ThemesOfRuns : testing::Test, LiveFeatures {
    ThemesOfRuns() {
        packed.areHere = true;
        packed.Pack({"FairDefault"}, {{"Sun.json", "{}"}});
        packed.Pack({"FairWinter"}, {{"Snow.json", "{}"}});
        identifiers.identifiers.map = {{"Fair", {"FairDefault", "FairWinter"}}};
        identifiers.fallbacks.featureFallbackIds = {{"Fair", "FairDefault"}};
        Features().RegisterFeatureHandler(handler);
    }
    FeatureDTO Run(int number, const Json& metaData) {
        FeatureDTO run = RunOf("fair", number);
        run.Meta = metaData;
        return run;
    }
    static Json Theme(const char* name) { return Json::Table({{"Theme", name}}); }
    std::string Needed() const {
        std::string all;
        for (const auto& one : needs.GetAllPrerequisites()) all += one->GetIdentifier() + " ";
        return all;
    }

    PackedAssets packed;
    NodeTree tree;
    FeatureAssetIdentifiers identifiers;
    AutomaticAssetBundlesAccessRepository repository{packed, packed};
    AutomaticAssetBundleProvider archives{repository};
    ViewAssetLinker linker;
    Event<> modelsAreOutdated;
    FeatureAssetsServices assetsServices{identifiers, archives, linker, modelsAreOutdated};
    PrerequisitesFacade prerequisites;
    AutomaticAssetBundleResolver resolver{repository, packed, prerequisites};
    ThemedFeatureAssetsServices services{prerequisites, Features(), Features(), assetsServices};
    ThemedFeatureAssetsGenerator generator{services};
    FairHandler handler;
    ThemedFeatureNameRetriever<FairMetaData> theme{Features(), handler};
    std::unique_ptr<IThemedFeatureAssets<FairArt>> art =
        generator.SetupFeatureAssets<FairArt, FairMetaData>("Fair", theme, handler);
    FeatureMetaDataPrerequisitesProvider<FairMetaData> needs{
        Features(), Features(), handler, [](const FairMetaData& run) -> Prerequisites {
            return {std::make_shared<Prerequisite>(run.Theme)};
        }};
};
}  // namespace

TEST_F(ThemesOfRuns, EachRunHasItsOwnTheme) {
    EXPECT_EQ(art->Identifier().Get().Id, "FairDefault");
    packed.isOffline = true;
    Send({Run(1, Theme("FairSummer"))});
    EXPECT_TRUE(art->ArePrerequisitesResolved()) << "this build doesn't have that theme";
    Send({Run(1, Theme("FairWinter"))});
    EXPECT_FALSE(art->ArePrerequisitesResolved());
    packed.isOffline = false;
    EXPECT_TRUE(art->ArePrerequisitesResolved());
    EXPECT_EQ(art->Identifier().Get().Id, "FairDefault") << "the player doesn't take part yet";
    Features().ActivateFeature(handler);
    EXPECT_TRUE(art->GetAssetModel().HasSnow());
    Send({Run(1, Theme("FairWinter")), Run(2, Theme("FairSummer"))});
    EXPECT_EQ(Needed(), "FairWinter FairSummer ") << "each run once";

    Features().DeactivateFeature(handler);
    EXPECT_FALSE(art->GetAssetModel().HasSnow()) << "the theme ends with the run";
    Features().ActivateFeature(handler);
    EXPECT_EQ(theme.GetThemeName(), "FairSummer");
    EXPECT_EQ(art->Identifier().Get().Id, "FairDefault") << "this build doesn't have that theme";
}

TEST_F(ThemesOfRuns, UnreadableThemesAreReportedAndIgnored) {
    Send({Run(1, Json::Table({{"Theme", Json::Table({})}})), Run(2, Json::Table({}))});
    EXPECT_EQ(art->ArePrerequisitesResolved(), true);
    const std::string told = analytics.Text();
    const std::size_t report = told.find("clientError ");
    EXPECT_NE(report, std::string::npos) << told;
    EXPECT_EQ(told.find("clientError ", report + 1), std::string::npos) << told;
}

// Each frame takes half a second.
TEST_F(ThemesOfRuns, ScreenChangesWaitOnlyBrieflyForThemes) {
    NoTransition transition;
    FullScreenManager screens(transition);
    AssetSyncEvents events;
    int synced = 0;
    const Connection counting = events.AssetsSynced.Connect([&] { ++synced; });
    IContentManifestTransition manifests;
    PrerequisiteResolver all(prerequisites, events, lifeCycle, screens, manifests, Features());
    const auto framesOfChange = [&] {
        frameClock.unscaledStep = 0.5f;
        Fiber change(screens.ChangeToSameScreen(), FiberBucket::Manual);
        int frames = 1;
        for (; change.Step(); ++frames) FiberCtrl::Step();
        return frames;
    };
    const int before = framesOfChange();
    EXPECT_EQ(synced, 1);

    struct Slow : IPrerequisiteResolver {
        bool IsResolved(const Prerequisite&) const override { return isHere; }
        Routine Resolve(std::shared_ptr<const Prerequisite>, std::function<void(float)>,
                        EnumeratorResult<bool>) override {
            while (!isHere) co_yield NextStep;
        }
        bool isHere = false;
    } slow;
    struct Parcel : Prerequisite {
        using Prerequisite::Prerequisite;
    };
    struct Parcels : IPrerequisitesProvider {
        Prerequisites GetAllPrerequisites() const override {
            return {std::make_shared<Parcel>("parcel")};
        }
    } parcels;
    static_cast<IPrerequisites&>(prerequisites).RegisterResolver<Parcel>(slow);
    prerequisites.RegisterProvider(parcels);
    EXPECT_EQ(framesOfChange(), before + 4);
    EXPECT_EQ(framesOfChange(), before) << "another screen has already waited for them";
    EXPECT_EQ(synced, 1);
    slow.isHere = true;
    FiberCtrl::Step();
    EXPECT_EQ(synced, 2);
    EXPECT_EQ(framesOfChange(), before) << "nothing is missing";

    const auto fetchesWithTheCalendar = [&] {
        const int known = synced;
        Features().OnFeatureListUpdated.Raise();
        FiberCtrl::Step();
        return synced > known;
    };
    EXPECT_FALSE(fetchesWithTheCalendar()) << "the game is still loading";
    lifeCycle.BootWasCompleted();
    FiberCtrl::Step();
    EXPECT_TRUE(fetchesWithTheCalendar());
}
