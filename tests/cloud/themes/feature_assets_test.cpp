#include "cloud/assets/packed_assets.h"
#include "cloud/content/AutomaticAssetBundles.h"
#include "cloud/themes/FeatureAssets.h"
#include "engine/assets/instantiator.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "foundation/text/format.h"

#include <gtest/gtest.h>

namespace {
struct Sail : Component {
    void Members(MemberList& m) override { m("value", value); }
    int value = 0;
};

struct FairArt : FeatureAssetModel {
    using FeatureAssetModel::FeatureAssetModel;
    Sail& CreateMainView() const { return Create<Sail>("MainView"); }
};

struct ChosenTheme : IAssetIdentifierProvider {
    bool CanProvide() const override { return !theme.empty(); }
    AssetIdentifier Get() const override { return {theme}; }
    std::string theme;
};

struct FeatureAssetsTest : testing::Test {
    FeatureAssetsTest() {
        static const bool registered = (RegisterComponent<Sail>("Sail"),
                                        RegisterComponent<Instantiator>("Instantiator"), true);
        (void)registered;
        packed.areHere = true;
        identifiers.identifiers.map = {{"Fair", {"FairDefault", "FairWinter"}},
                                       {"Fair", {"FairOld"}}};
        identifiers.fallbacks.featureFallbackIds = {{"Fair", "FairDefault"}};
        Draw("FairDefault", 1);
        Draw("FairWinter", 2);
    }
    void Draw(const std::string& theme, int value) {
        packed.Pack({theme}, {{"MainView.json", Format("{ Sail: { value: {0} } }", value)}});
    }
    int Shown() { return assets.GetAssetModel().CreateMainView().value; }

    PackedAssets packed;
    NodeTree tree;
    FeatureAssetIdentifiers identifiers;
    AutomaticAssetBundlesAccessRepository repository{packed, packed};
    AutomaticAssetBundleProvider archives{repository};
    ViewAssetLinker linker;
    Event<> modelsAreOutdated;
    FeatureAssetsServices services{identifiers, archives, linker, modelsAreOutdated};
    ChosenTheme chosen;
    CompositeAssetIdentifierProvider identifier{identifiers, "Fair", chosen};
    FeatureAssets<FairArt> assets{services, identifier};
};
}  // namespace

TEST_F(FeatureAssetsTest, UnknownThemeFallsBackToTheDefault) {
    const std::pair<const char*, const char*> cases[] = {{"", "FairDefault"},
                                                         {"FairWinter", "FairWinter"},
                                                         {"FairOld", "FairOld"},
                                                         {"fairwinter", "FairDefault"},
                                                         {"PostcardDefault", "FairDefault"}};
    for (const auto& [theme, expected] : cases) {
        chosen.theme = theme;
        EXPECT_EQ(identifier.Get().Id, expected);
    }
    chosen.theme = "FairWinter";
    identifiers.Remove("FairWinter");
    EXPECT_EQ(identifier.Get().Id, "FairDefault") << "the service hasn't got it";
    EXPECT_EQ(SingleAssetIdentifierProvider(identifiers, "Fair").Get().Id, "FairDefault");
    identifiers.identifiers.map[0].ids.push_back("FairNew-Year");
    identifiers.Remove("FairNew_Year");
    EXPECT_FALSE(identifiers.IsListed("Fair", "FairNew-Year")) << "its file has another name";

    const CompositeAssetIdentifierProvider other(identifiers, "fair", chosen);
    EXPECT_FALSE(other.CanProvide());
    EXPECT_THROW((void)other.Get(), std::logic_error);
    EXPECT_THROW((void)SingleAssetIdentifierProvider(identifiers, "fair").Get(), std::logic_error);
}

TEST_F(FeatureAssetsTest, ChangesWithTheThemeAndWithNewContent) {
    EXPECT_EQ(Shown(), 1);
    const FairArt& before = assets.GetAssetModel();
    chosen.theme = "FairWinter";
    EXPECT_EQ(Shown(), 2);
    chosen.theme.clear();
    EXPECT_EQ(&assets.GetAssetModel(), &before);
    Sail& standing = assets.GetAssetModel().CreateMainView();

    Draw("FairDefault", 3);
    EXPECT_EQ(Shown(), 1);
    modelsAreOutdated.Raise();
    EXPECT_EQ(Shown(), 3);
    EXPECT_EQ(standing.value, 1);
}

TEST_F(FeatureAssetsTest, IsOnlyAvailableOnceDownloaded) {
    packed.isOffline = true;
    EXPECT_FALSE(assets.AreAssetsAvailable());
    EXPECT_THROW((void)assets.GetAssetModel(), std::runtime_error);
    packed.isOffline = false;
    EXPECT_TRUE(FileSystem::WriteAllBytes(packed.PathOf({"FairDefault"}), "half of it"));
    EXPECT_FALSE(assets.AreAssetsAvailable()) << "it's damaged";
    packed.Pack({"FairDefault"},
                {{"MainView.json", "{ Sail: {} }"}, {"Mast.json", "{ Mast: {} }"}});
    EXPECT_FALSE(assets.AreAssetsAvailable()) << "it's newer than this program";
    archives.OnManifestChanged();
    packed.Pack({"FairDefault"},
                {{"MainView.json", "{ Sail: {} }"}, {"Wind.json", "{ speed: 3 }"}});
    EXPECT_TRUE(assets.AreAssetsAvailable()) << "this program never asks for the wind";

    const AssetIdentifier spring{"FairSpring", {std::string(32, '0')}};  // a wrong hash
    packed.Pack(spring, {{"MainView.json", "{ Sail: {} }"}});
    (void)repository.Get(spring);
    identifiers.identifiers.map[0].ids.push_back(spring.Id);
    chosen.theme = spring.Id;
    EXPECT_FALSE(assets.AreAssetsAvailable());
}

TEST_F(FeatureAssetsTest, TemplatesThatItCopiesAreLinkedToo) {
    packed.Pack(
        {"FairDefault"},
        {{"MainView.json",
          "{ Sail: {}, children: { Off: { active: false, Instantiator: { prefab: \"Part\" } } } }"},
         {"Part.json", "{ children: { Again: { Instantiator: { prefab: \"MainView\" } } } }"}});
    struct Recorder : IComponentLinker {
        void LinkReferencesOnObject(Node& object) override { seen += object.name + " "; }
        std::string seen;
    } recorder;
    linker.Register(recorder);
    (void)AssetLoader::GetNode(*archives.Get({"FairDefault"}), "MainView",
                               [this](Node& original) { linker.LinkAssets(original); });
    EXPECT_EQ(recorder.seen, "MainView Part ");
}
