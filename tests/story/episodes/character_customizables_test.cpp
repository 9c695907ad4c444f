#include "engine/node/node.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/cutscenes/CutsceneInfoDatabase.h"
#include "story/episodes/EpisodeCharacterCustomizablesFactory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeFlowRecords.h"
#include "story/episodes/model/GivenStory.h"

#include <gtest/gtest.h>

namespace {
struct WornPart : Component, ICustomizableVisualizer {
    const std::string& CustomizableId() const override { return id; }
    void SetCustomizableId(std::string newId) override { id = std::move(newId); }
    CustomizableType Type() const override { return type; }
    void SetType(CustomizableType newType) override { type = newType; }
    std::string id;
    CustomizableType type = {};
};

struct EpisodePeople : testing::Test, ICharacterLoader, ICutsceneInfoDatabaseFactory {
    EpisodePeople() {
        FiberCtrl::Begin();
        const auto add = [&](Node& node, const char* id, CustomizableType type) {
            auto& part = node.Add<WornPart>();
            part.id = id;
            part.type = type;
        };
        add(*wrenna, "Hair", CustomizableType::Salon);
        Node& hidden = wrenna->AddChild("Hidden");
        hidden.SetActive(false);
        add(hidden, "Dress", CustomizableType::Wardrobe);
        add(hidden, "Hair", CustomizableType::Wardrobe);

        episode.id = "A";
        scenes.AddInfo({"A/wardrobe", "A", {"wrenna", "hobbe"}});
    }
    Routine LoadCharacterTemplate(std::string characterId,
                                  EnumeratorResult<CharacterTemplate> result) override {
        ++loads;
        for (int i = 0; i < framesToLoad; ++i) co_yield NextStep;
        if (characterId == "wrenna" && isThere) result.value = wrenna;
    }
    Routine Initialize() override { co_return; }
    const ICutsceneInfoDatabase* Database() const override { return &scenes; }

    void AddWardrobe(const char* scene) {
        auto flow = std::make_unique<WardrobeFlowData>();
        flow->cutscene.guid = scene;
        episode.flows.flows.push_back(std::move(flow));
    }

    const std::shared_ptr<Node> wrenna = std::make_shared<Node>("Wrenna");
    int framesToLoad = 0, loads = 0;
    bool isThere = true;
    CutsceneInfoDatabase scenes;
    Episode episode;
    const GivenEpisode present;
    EpisodeCharacterCustomizablesFactory people{*this, *this, present};
};
}  // namespace

TEST_F(EpisodePeople, OfferWhatTheirTemplateHas) {
    EXPECT_FALSE(people.TryCreateCustomizables()) << "there is no episode";
    EXPECT_FALSE(people.TryCreateCustomizables(&episode)) << "it has no wardrobe";
    AddWardrobe("A/wardrobe");
    const auto* const found = people.TryCreateCustomizables(&episode);
    ASSERT_TRUE(found);
    ASSERT_EQ(found->Customizables.size(), 2u);
    EXPECT_EQ(found->Customizables[0].Id, "Hair");
    EXPECT_EQ(found->Customizables[0].Type, CustomizableType::Salon) << "the first one wins";
    EXPECT_EQ(found->Customizables[1].Id, "Dress");
    EXPECT_EQ(people.TryCreateCustomizables(&episode), found);
    EXPECT_EQ(loads, 1);
}

TEST_F(EpisodePeople, AreLoadedInTheBackground) {
    AddWardrobe("A/wardrobe");
    framesToLoad = 2;
    isThere = false;
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(people.TryCreateCustomizables(&episode));
    EXPECT_EQ(loads, 1);
    for (int i = 0; i < 3; ++i) FiberCtrl::Step();
    isThere = true;
    EXPECT_FALSE(people.TryCreateCustomizables(&episode)) << "tried again";
    for (int i = 0; i < 3; ++i) FiberCtrl::Step();
    EXPECT_TRUE(people.TryCreateCustomizables(&episode));
    EXPECT_EQ(loads, 2);
}
