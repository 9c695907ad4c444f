#include "economy/lives/LifesConsequence.h"
#include "economy/lives/OwnedLives.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/picture.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "level/losing/ConsequencesContainer.h"
#include "level/losing/ContinueOffers.h"
#include "level/session/Consequences.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

void RegisterLosingClasses();

namespace {
struct Bubble : Component, ISimpleTooltipWidget {
    Node& ContentRoot() override { return Owner(); }
    void Show() override { AddToLog("bubble"); }
    void Hide() override {}
};

// A view that asks before a level is lost.
struct ConsequencesTest : OwnedLives, CanvasViewsTest, IConsequenceView {
    ConsequencesTest() {
        static const auto prepared = [] {
            RegisterLosingClasses();
            RegisterComponent<Bubble>("Bubble");
            return OpenPictures(CONTENT_FOLDER "/pictures");
        }();
        EXPECT_TRUE(prepared) << prepared.error();
        files["Consequences/LosingLife"] =
            FileSystem::ReadAllText(SOURCE_FOLDER "/content/Consequences/LosingLife.json")
                .value_or("");
        files["Asking"] =
            R"({ ConsequencesContainer: { row: "Row", more: "More", tooltip: "Bubble" },
                 children: { Row: {}, More: { active: false },
                             Bubble: { layer: 7, Bubble: {} } } })";
        view = templates.Copy("Asking", tree.CurrentScene());
    }

    void ShowMissingPieces() override {}
    void ShowConsequencePanel() override {}
    void AddConsequence(std::unique_ptr<Node> consequence) override {
        view->Find<ConsequencesContainer>()->AddConsequence(std::move(consequence));
    }
    void Add(std::string name) {
        auto icon = std::make_unique<Node>(std::move(name));
        icon->AddRectangle();
        icon->AddChild("Above").Add<Canvas>();
        AddConsequence(std::move(icon));
    }
    std::string NamesIn(std::string_view place) const {
        std::string names;
        for (const Node* const node : view->FindNode(place)->Children()) names += node->name + " ";
        return names;
    }

    Node* view;
};
}  // namespace

TEST_F(ConsequencesTest, LosingCostsALifeUnlessLivesAreUnlimited) {
    Consequences consequences;
    const LifesConsequence life(lives, consequences);
    const LevelPlayingContext context("Main");
    const auto show = [&] {
        Fiber(consequences.ShowConsequences(context, *this), FiberBucket::Manual)
            .StepUntilTerminated();
    };
    inventory.Set("Life", 0, {});
    EXPECT_TRUE(consequences.HasAnyValidConsequences(context)) << "even if no life was spent";
    EXPECT_FALSE(consequences.HasAnyValidConsequences(LevelPlayingContext("VideoMatchLevel")));
    show();
    Node* const heart = view->FindNode("Row/LosingLife");
    ASSERT_NE(heart, nullptr);
    EXPECT_FALSE(heart->FindNode("Torn")->Active());
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_TRUE(heart->FindNode("Torn")->Active());
    EXPECT_FALSE(heart->FindNode("Sewn")->Active());

    time.unlimited.Add("UnlimitedLives", TimeSpan::FromSeconds(60), {}, "", "");
    EXPECT_FALSE(consequences.HasAnyValidConsequences(context));
    show();
    EXPECT_EQ(NamesIn("Row"), "LosingLife ");
}

TEST_F(ConsequencesTest, ExtraConsequencesAreShownInTheTooltip) {
    const Node& more = *view->FindNode("More");
    for (const char* const name : {"a", "b", "c", "d"}) Add(name);
    EXPECT_EQ(NamesIn("Row"), "d c b a ");
    EXPECT_FALSE(more.ActiveSelf());
    for (const char* const name : {"e", "f", "g", "h"}) Add(name);
    EXPECT_TRUE(more.ActiveSelf());
    EXPECT_EQ(NamesIn("Row"), "d c b a ");
    EXPECT_EQ(NamesIn("Bubble"), "e f g ") << "there is no room for the last one";

    Node& first = *view->FindNode("Bubble/e");
    EXPECT_EQ(first.GetRectangle().Size(), (Vector2{70, 70}));
    EXPECT_EQ(first.FindNode("Above")->layer, 7);
    EXPECT_EQ(first.FindBelow<Canvas>(), nullptr) << "it would cover the tooltip";
    view->Call("InvokeTooltipClicked");
    EXPECT_EQ(TakeLog(), "bubble");
}

TEST(MoreMoves, OfferOnlyItemsThatWorkOnTheBoard) {
    RecordedLog log;
    const auto offers = JsonSerializer::Decode<OutOfMovesConfig>(
        R"({"OutOfMovesEntries": [{"Rewards": {"items": [{"id": "Inventory.Coin", "amount": 250},
            {"id": "Inventory.BoosterRocket", "amount": 2}, {"id": "Inventory.BoosterBomb"},
            {"id": "Inventory.BoosterClearSingle", "amount": 1}]}}]})");
    EXPECT_EQ(offers->OfferAfter(0).rewards.items,
              (std::vector<GameItemAmount>{{{"Inventory", "BoosterRocket"}, 2}}));
    const std::string told = log.Take();
    EXPECT_TRUE(told.contains("\"Coin\"") && told.contains("\"BoosterClearSingle\"")) << told;
}

TEST(MoreMoves, CostCoinsIfTheCurrencyDoesNotExist) {
    RecordedLog log;
    const auto currencyIn = [](std::string_view settings) {
        return JsonSerializer::Decode<OutOfMovesConfig>(settings)->costCurrency;
    };
    EXPECT_EQ(currencyIn(R"({"CostCurrency": "star"})"), "star");
    EXPECT_EQ(log.Take(), "");
    EXPECT_EQ(currencyIn(R"({"CostCurrency": "Coins"})"), "Coin");
    EXPECT_TRUE(log.Take().contains("\"Coins\""));
}
