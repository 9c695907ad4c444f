#include "foundation/fibers/fiber_ctrl.h"
#include "story/cutscenes/BackgroundCutsceneController.h"
#include "story/cutscenes/NestedCutscenes.h"
#include "story/locations/ICutsceneLocationSwitcher.h"
#include "story/locations/ILocationSwitcher.h"
#include "test_actions.h"

#include <gtest/gtest.h>

namespace {
struct BusyPlaces : ILocationSwitcher {
    bool isSwitching = false;
    bool IsSwitching() const override { return isSwitching; }
    const Location* CurrentLocation() const override { return nullptr; }
    const Location* SecondaryLocation() const override { return nullptr; }
    Node* CurrentVellumScene() const override { return nullptr; }
    Node* SecondaryLocationVellumScene() const override { return nullptr; }
    Routine SwitchLocation(const Location*, DoTransitions, std::function<void(float)>) override {
        co_return;
    }
    Routine SetSecondaryLocation(const Location*) override { co_return; }
    void DisableSecondaryLocation() override {}
};

class BackgroundScenes : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterTestActions(); }
    BackgroundScenes() {
        FiberCtrl::Begin();
        frameClock = {.step = 0.25f};
        for (const char* const id : {"sea", "town"})
            stage.texts[id] = Quoted("{ groups: [{ actions: [{ _type_: 'Work', time: 100 }] }] }");
    }
    ~BackgroundScenes() override { frameClock = {}; }

    void Frames(int count) {
        for (; count > 0; --count) {
            ++frameClock.frame;
            FiberCtrl::Step();
        }
    }
    // "sea" starts the scene with this id, "-" stops the current scene.
    void Ask(const std::string& request) {
        asked.emplace_back(request == "-" ? controller.Stop()
                                          : controller.StartCutsceneFromId(request));
    }

    TestStage stage;
    BusyPlaces places;
    IBackgroundCutsceneControllerEvents events;
    std::string begun;
    const Connection willStart =
        events.WillStart.Connect([this](const Cutscene& scene) { begun += scene.Id + " "; });
    BackgroundCutsceneController controller{stage.system.factory, events, places};
    std::vector<Fiber> asked;
};
}  // namespace

TEST_F(BackgroundScenes, ContinueUntilAnotherSceneStarts) {
    Ask("sea");
    Frames(3);
    EXPECT_TRUE(asked[0].IsTerminated()) << "starting a scene doesn't wait for its end";
    stage.system.skipController.SetSkipEnabled(true);
    stage.system.skipController.RequestSkip();
    Frames(3);
    EXPECT_EQ(undone.runs, 1) << "the skip button is for other scenes";
    Ask("gone");
    Frames(3);
    EXPECT_EQ(undone.runs, 1);
    Ask("town");
    Frames(3);
    EXPECT_EQ(undone.runs, 1);
    EXPECT_EQ(begun, "sea town ");
    Ask("-");
    Frames(1);
    EXPECT_EQ(undone.runs + undone.prepared, 0);
}

TEST_F(BackgroundScenes, OnlyTheLastRequestCountsAndWaitsForThePlace) {
    const struct {
        std::vector<const char*> requests;
        const char* begun;
    } cases[] = {{{"sea"}, "sea "},
                 {{"sea", "-"}, ""},
                 {{"-", "sea"}, "sea "},
                 {{"sea", "town"}, "town "},
                 {{"sea", "-", "town", "gone"}, ""}};
    for (const auto& [requests, expected] : cases) {
        places.isSwitching = true;
        begun.clear();
        for (const char* const request : requests) Ask(request);
        Frames(3);
        EXPECT_EQ(begun, "");
        places.isSwitching = false;
        Frames(3);
        EXPECT_EQ(begun, expected) << requests.size();
        for (const Fiber& one : asked) EXPECT_TRUE(one.IsTerminated());
    }
}

namespace {
struct VisitedPlaces : ICutsceneLocationSwitcher {
    std::string visited, current = "Workroom";
    std::string CurrentLocation() const override { return current; }
    Routine SwitchLocation(std::string id) override {
        visited += id + " ";
        current = std::move(id);
        co_return;
    }
};
}  // namespace

TEST_F(BackgroundScenes, CanPlayNestedScenes) {
    VisitedPlaces visits;
    PlayCutsceneActionLogic nested(stage.system.factory, visits);
    stage.system.logicRegistry.Register(nested);
    const auto play = [](const std::string& id) {
        return "{ _type_: 'PlayCutscene', cutsceneId: '" + id + "' }, ";
    };
    stage.texts["inner"] = Quoted("{ groups: [{ actions: [{ _type_: 'Work', time: 1 }, " +
                                  play("outer") + play("inner") + "] }] }");
    stage.texts["outer"] =
        Quoted("{ groups: [{ actions: [" + play("gone") + play("outer") + play("inner") +
               play("inner") + "{ _type_: 'Work', time: 1 }] }] }");
    Ask("outer");
    Frames(3);
    visits.current = "Lumora";  // as if the inner scene had switched to this place
    Frames(7);
    EXPECT_EQ(visits.visited, "Workroom ") << "the first one led back, the second hadn't left";
    EXPECT_EQ(undone.runs, 1);
    EXPECT_EQ(undone.prepared, 3) << "what the inner ones have placed stays";
    Frames(6);
    EXPECT_EQ(undone.runs + undone.prepared, 0);
}
