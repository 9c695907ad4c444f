#include "engine/assets/asset_loader.h"
#include "engine/assets/instantiator.h"
#include "engine/assets/register.h"
#include "engine/assets/type_and_name_list.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "foundation/records/members.h"
#include "foundation/values/colour.h"

#include <gtest/gtest.h>

namespace {
NAMED_ENUM(Side, Left, Right)

struct ISign {
    virtual ~ISign() = default;
};

struct Sign : Component, ISign, IHasProperties {
    void Properties(PropertyList& p) override {
        p("Title", title, Mark::SourceText);
        p("Name", name);
        p("HasButton", hasButton, {}, true);
        p("Size", size);
        p("Count", count);
        p("Colour", colour);
        p("Side", side, {}, Side::Right);
        p("Close", close);
        p("Other", other);
    }
    void OnPropertiesSet() override { ++timesSet; }
    void Actions(ActionList& a) override {
        a("Hang", [this] { ++timesSet; });
    }

    std::string title, name = "old";
    bool hasButton = false;
    float size = 4;
    int count = 3, timesSet = 0;
    Colour colour;
    Side side = Side::Left;
    MethodReference close;
    Ref<Sign> other;
};

const std::map<std::string, std::string> files = {
    {"Sign", "{ position: [3, 4], Sign: {}, InstantiatorTraits: {}, children: { Nail: {} } }"},
    {"Wall", R"({ children: {
        First: { layer: 4, Instantiator: { prefab: "Sign",
            values: { Title: "open", Name: "open", Size: "1,5", Count: "abc", Colour: "#00FF0080",
                      Side: "Up", Close: "Hang" },
            references: { Close: "First", Other: "Second" } } },
        Second: { Instantiator: { prefab: "Sign", values: { Colour: "FFF", HasButton: "False" } } },
        Many: { Instantiator: { prefab: "Sign", values: { Count: "-12,000", Size: "1,5-" } } },
        Kept: { EmbeddedPrefabs: {}, children: { Third: { Instantiator: { prefab: "Sign" } } } },
        None: { Instantiator: {} },
    } })"},
};

struct AssetsTest : testing::Test {
    AssetsTest() {
        static const bool registered = [] {
            RegisterInstantiators();
            RegisterComponent<Sign>("Sign");
            return true;
        }();
        (void)registered;
        InstantiatorBase::SetLocalization([](auto text) { return "the " + std::string(text); });
    }

    Templates templates{[](const std::string& path) { return files.at(path); }};
    NodeTree tree;
};
}  // namespace

TEST_F(AssetsTest, AnInstantiatorGivesItsCopyValues) {
    Node& wall = *templates.Copy("Wall", tree.CurrentScene());
    const auto& first = *wall.FindNode("First")->Find<Instantiator>();
    const auto& second = *wall.FindNode("Second")->Find<Instantiator>();
    const Sign& sign = *first.GetInstance<Sign>();
    EXPECT_EQ(sign.Owner().name, "Sign_instance");
    EXPECT_EQ(sign.Owner().position, Vector3());
    EXPECT_EQ(sign.Owner().FindNode("Nail")->layer, 4);
    EXPECT_EQ(&*first.InstanceTraits()->Instantiator, &first);
    EXPECT_EQ(sign.title, "the open");
    EXPECT_EQ(sign.name, "open");
    EXPECT_EQ(sign.size, 1.5f);
    EXPECT_EQ(sign.count, 3);  // not a number, so it's unchanged
    EXPECT_EQ(sign.colour, (Colour{0, 1, 0, 128 / 255.0f}));
    EXPECT_EQ(sign.side, Side::Right);  // "Up" isn't a Side, so it gets the default
    EXPECT_TRUE(sign.hasButton);
    EXPECT_EQ(sign.other.Get(), second.GetInstance<Sign>());
    EXPECT_EQ(sign.close, (MethodReference{*wall.FindNode("First"), "Hang"}));
    EXPECT_EQ(sign.timesSet, 1);

    const Sign& plain = *second.GetInstance<Sign>();
    EXPECT_EQ(plain.name, "");
    EXPECT_FALSE(plain.hasButton);
    EXPECT_EQ(plain.count, 0);
    EXPECT_EQ(plain.colour, (Colour{0, 0, 0, 0}));

    const Sign& many = *wall.FindNode("Many")->Find<Instantiator>()->GetInstance<Sign>();
    EXPECT_EQ(many.count, -12000);
    EXPECT_EQ(many.size, -1.5f);
    EXPECT_FALSE(wall.FindNode("Kept")->Active());
    EXPECT_FALSE(wall.FindNode("Kept/Third")->Find<Instantiator>()->GetInstance());
    EXPECT_FALSE(wall.FindNode("None")->Find<Instantiator>()->GetInstance());
}

TEST_F(AssetsTest, AssetsAreFoundByTheirBareNameAndByInterface) {
    struct Bundle : IAssetBundle {
        const std::string* FindAsset(std::string_view name) const override {
            return name == "Sign" ? &path : nullptr;
        }
        std::string path = "Sign";
    } bundle;
    int modified = 0;
    const auto modify = [&](Node&) { ++modified; };
    EXPECT_TRUE(AssetLoader::GetAsset<Sign>(bundle, "Views/Sign.prefab", modify));
    EXPECT_FALSE(AssetLoader::GetAsset<Instantiator>(bundle, "Sign", modify));
    EXPECT_EQ(modified, 2);
    AssetLoader::GetAssetImplementingType<ISign>(bundle, "Sign");
    EXPECT_THROW(AssetLoader::GetAsset<Sign>(bundle, "Views/Sing.prefab"), std::runtime_error);
    EXPECT_THROW(Assets::Create<Instantiator>("Sign", tree.CurrentScene()), std::runtime_error);
    EXPECT_TRUE(Assets::Create<Sign>("Sign", tree.CurrentScene()).Owner().Active());
}

TEST_F(AssetsTest, ListsTheTypesThatATemplateOffers) {
    const TypeAndNameList list(*templates.FindOriginal("Sign"));
    EXPECT_EQ(list.DisplayNames,
              (std::vector<std::string>{"Node", "Sign", "  ISign (Interface)",
                                        "  IHasProperties (Interface)", "InstantiatorTraits"}));
}
