#include "engine/node/templates.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "story/customization/core/StoredChoices.h"
#include "story/cutscenes/LocationActions.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/GivenStory.h"
#include "story/locations/ILocationSwitcher.h"
#include "test_actions.h"

#include <gtest/gtest.h>

namespace {
// Logs where it goes, and takes some frames to get there.
struct SlowSwitcher : ILocationSwitcher {
    const Location* CurrentLocation() const override { return location; }
    const Location* SecondaryLocation() const override { return nullptr; }
    bool IsSwitching() const override { return false; }
    Node* CurrentVellumScene() const override { return nullptr; }
    Node* SecondaryLocationVellumScene() const override { return nullptr; }
    Routine SwitchLocation(const Location* to, DoTransitions doTransitions,
                           std::function<void(float)>) override {
        if (!to) co_return;
        AddToLog((doTransitions == DoTransitions::Yes ? "covered " : "") + to->id);
        co_yield NextStep;
        co_yield NextStep;
        location = to;
        AddToLog("/" + to->id);
    }
    Routine SetSecondaryLocation(const Location*) override { co_return; }
    void DisableSecondaryLocation() override {}
    const Location* location = nullptr;
};

struct ShopEpisode : GivenEpisode {
    ShopEpisode() {
        for (const char* const id : {"Workroom", "Quay"})
            shop.locations.locations.emplace_back().id = id;
    }
    const Episode* CurrentEpisode() const override { return &shop; }
    Episode shop;
};

struct LocationActionsTest : testing::Test {
    static void SetUpTestSuite() { RegisterTestActions(); }
    LocationActionsTest() {
        FiberCtrl::Begin();
        stage.system.logicRegistry.Register(logic);
        TakeLog();
    }

    static std::string GoTo(const std::string& place, const std::string& more = "") {
        return R"({"_type_": "SwitchLocation", "locationId": ")" + place + "\"" + more + "}";
    }
    std::shared_ptr<Cutscene> Scene(const std::string& records) const {
        return stage.Scene(R"({"groups": [{"actions": [)" + records + "]}]}");
    }
    static void Frames(int count = 6) {
        while (count-- > 0) FiberCtrl::Step();
    }

    const Templates templates{
        [](const std::string& path) -> std::expected<std::string, std::string> {
            if (path != SharedLocations::path) return std::unexpected("no such file");
            return R"({ locations: [{ id: "Stage" }] })";
        }};
    SceneStage stage;
    ShopEpisode model;
    SlowSwitcher switcher;
    StoredChoices choices;
    SwitchLocationActionLogic logic{model, switcher, choices.model};
};
const char* const afterChoice = R"(, "WaitForChoose": true)";
}  // namespace

TEST_F(LocationActionsTest, WaitUntilTheLocationIsLoaded) {
    Fiber fiber(Scene(GoTo("Quay") + "," + GoTo("Quay", R"(, "Transition": true)") + "," +
                      GoTo("Attic") + "," + GoTo("Workroom", R"(, "Transition": true)") + "," +
                      GoTo("Stage"))
                    ->Run());
    Frames(20);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_EQ(TakeLog(), "Quay /Quay covered Workroom /Workroom Stage /Stage")
        << "shared places can be reached from any episode";
}

TEST_F(LocationActionsTest, MayWaitForAChoice) {
    const auto play = [this](const std::string& records) {
        const auto scene = Scene(records);
        scene->ManualCleanup = true;
        Fiber(scene->Run(), FiberBucket::Manual).StepUntilTerminated();
        return scene;
    };
    const auto first = play(GoTo("Quay", afterChoice));
    Frames();
    EXPECT_EQ(TakeLog(), "");
    choices.model.SetVariation("Curtains", {});
    Frames(1);
    EXPECT_EQ(TakeLog(), "Quay");
    first->Cleanup();  // a switch that has begun isn't cut short
    Frames();
    EXPECT_EQ(TakeLog(), "/Quay");

    // A scene only cancels its own switches.
    play(GoTo("Workroom", afterChoice));
    play(GoTo("Quay"))->Cleanup();
    choices.model.SetVariation("Curtains", {});
    Frames();
    EXPECT_EQ(TakeLog(), "Workroom /Workroom");
    play(GoTo("Quay", afterChoice))->Cleanup();
    choices.model.SetVariation("Curtains", {});
    Frames();
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(LocationActionsTest, GoBackToWhereTheyWere) {
    CutsceneLocationSwitcher back(model, switcher);
    EXPECT_EQ(back.CurrentLocation(), "");
    for (const char* const place : {"Quay", "", "Attic"}) {
        Fiber(back.SwitchLocation(place), FiberBucket::Manual).StepUntilTerminated();
        EXPECT_EQ(back.CurrentLocation(), "Quay");
    }
    EXPECT_EQ(TakeLog(), "Quay /Quay");
}
