#include "liveops/placements/Placements.h"

#include "analytics/events/RecordingAnalytics.h"
#include "engine/files/temporary_folder.h"
#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "liveops/placements/PlacementSystem.h"
#include "liveops/placements/PlacementTrial.h"
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/views/canvas/canvas_views.h"

#include <algorithm>

namespace {
struct GivenConfig : IConfigGetter<PlacementsConfig> {
    std::shared_ptr<const PlacementsConfig> Get() const override { return config; }
    void operator=(const char* document) {
        config = std::make_shared<PlacementsConfig>(
            JsonSerializer::Decode<PlacementsConfig>(document).value());
    }
    std::shared_ptr<const PlacementsConfig> config = std::make_shared<PlacementsConfig>();
};

struct NamedPopUp : virtual IPlacementRunnable {
    explicit NamedPopUp(std::string id) : id(std::move(id)) {}
    std::string ID() const override { return id; }
    const std::string id;
};

struct PlacementsTest : CanvasViewsTest {
    PlacementsTest() {
        files["Placements/SampleView"] = "{ place: {}, Canvas: {}, ScenarioView: {} }";
        closed = events.OnAfterPlacementClosed.Connect([this](const std::string& id) {
            AddToLog("/" + id + (runner.RunningPlacementId() == id ? "" : "?"));
        });
    }

    // Returns what Placement.Try prints.
    std::string Try(const char* document, const BreakablePlacementIdentifier& placement) {
        const TemporaryFolder folder;
        EXPECT_TRUE(FileSystem::WriteAllBytes(folder / "tried.json", document));
        auto read = PlacementTrial::Read(folder / "tried.json", placement.ID);
        if (!read) return read.error();
        CapturedOutput output(stdout);
        RunToItsEnd(
            PlacementTrial::Run(std::make_shared<PlacementTrial>(
                                    std::move(*read), framework.viewPresentation, analytics),
                                placement));
        return output.Take();
    }

    void RunToItsEnd(Routine routine) {
        Fiber fiber(std::move(routine));
        for (int i = 0; i < 500 && !fiber.IsTerminated(); ++i) Frame();
        EXPECT_TRUE(fiber.IsTerminated());
    }
    std::string Run(const BreakablePlacementIdentifier& placement) {
        RunToItsEnd(runner.Run(placement, {}));
        return TakeLog();
    }

    RecordingAnalytics analytics;
    Commands commands;
    GivenConfig config;
    IRewardFlowEvents rewards;
    IMainFlowEvents mainFlow;
    PlacementSystem system{config,
                           framework.viewPresentation,
                           framework.viewStackEvents,
                           stack,
                           rewards,
                           mainFlow,
                           analytics,
                           commands};
    PlacementRunner& runner = system.placementRunner;
    PlacementRunnableRegistry& registry = system.placementRunnableRegistry;
    IPlacementEvents& events = system.events;
    Connection closed;
};

// Shows a view for one frame, or for as long as "waits" is set.
struct ShowingPopUp : NamedPopUp, IRunnableNoBreak {
    ShowingPopUp(std::string id, PlacementsTest& test) : NamedPopUp(std::move(id)), test(test) {}
    Routine Run(IPlacementViewPresenter& presenter) override { return Show(&presenter); }
    Routine Show(IPlacementViewPresenter* presenter) {
        view = test.Create("");
        presenter->ShowView(*view);
        do co_yield NextStep;
        while (waits);
        if (closes) presenter->CloseAndDestroyView(*view);
    }
    PlacementsTest& test;
    bool waits = false, closes = true;
    Ref<TestView> view;
};
}  // namespace

TEST_F(PlacementsTest, ConfigurationDecidesWhichPopUpsRun) {
    const struct {
        const char *document, *ran;
    } cases[] = {
        // Unskippable pop-ups ignore the limits, but their views count.
        {R"({ Main: { ViewLimit: 1, Unskippable: [{ ID: "A", Enabled: true }, { ID: "B", Enabled: true }],
                      Skippable: [{ ID: "C", Enabled: true }] } })",
         "A Monetization 1\nB Monetization 1\n"},
        // Limits are only checked before a pop-up starts. One that shows nothing doesn't count.
        {R"({ Main: { ViewLimit: 2, Skippable: [{ ID: "A", Enabled: true, Views: 0 }, { ID: "B", Enabled: true },
                      { ID: "C", Enabled: true, Views: 3 }, { ID: "D", Enabled: true }] } })",
         "A Monetization 0\nB Monetization 1\nC Monetization 3\n"},
        // Pop-ups of a full category are skipped.
        {R"({ Main: { CategoryViewLimit: [{ Category: 0, ViewLimit: 1 }, { Category: 1, ViewLimit: 0 }],
                      Skippable: [{ ID: "A", Enabled: true }, { ID: "B", Enabled: true },
                      { ID: "C", Enabled: true, PlacementCategory: 1 }, { ID: "D", Enabled: true, PlacementCategory: "Default" }] } })",
         "A Monetization 1\nC Default 1\nD Default 1\n"},
        {R"({ Main: { Unskippable: [{ ID: "A", Enabled: true, Breaks: true }, { ID: "B", Enabled: true }],
                      Skippable: [{ ID: "C", Enabled: true }] } })",
         "A Monetization 1 broke\n"},
        // A pop-up that is listed twice runs twice. Pop-ups are disabled by default.
        {R"({ Main: { Skippable: [{ ID: "A", Enabled: true }, { ID: "B" }, { ID: "A", Enabled: true }] } })",
         "A Monetization 1\nA Monetization 1\n"},
        {R"({ "Main": { "Skippable": [{ "Id": "A" }] } })",
         "line 1, Main.Skippable[0].Id: unknown name"},
        {"{ Main: \n { ", "line 2"},
    };
    for (const auto& [document, ran] : cases) {
        const std::string told = Try(document, Placements::MainFlow);
        EXPECT_NE(told.find(ran), told.npos) << told;
    }
    EXPECT_EQ(analytics.Text(), "");
    EXPECT_EQ(Try("{}", Placements::MainFlowAppFocus), "");
    const std::string reports = analytics.Text();
    EXPECT_EQ(std::ranges::count(reports, '\n'), 2) << reports;
    EXPECT_NE(reports.find("Could not locate config for placement MainFlowAppFocus"), reports.npos);
}

TEST_F(PlacementsTest, TheFirstUseFixesACategorysLimit) {
    config = R"({"Main": {"Skippable": [{"ID": "A", "Enabled": true}, {"ID": "B", "Enabled": true}],
                          "CategoryViewLimit": [{"Category": 0, "ViewLimit": 1}]},
                 "MainFlowAppFocus": {"Skippable": [{"ID": "A", "Enabled": true, "PlacementCategory": 1},
                                                    {"ID": "B", "Enabled": true}]}})";
    ShowingPopUp a("A", *this), b("B", *this);
    registry.Register(a);
    registry.Register(b);
    EXPECT_EQ(Run(Placements::MainFlow), "/A");
    EXPECT_EQ(Run(Placements::MainFlowAppFocus), "/A");  // A keeps the category of its first run
    runner.SetOverrideCategoryViewLimit(PlacementCategory::Monetization, 0);
    EXPECT_EQ(Run(Placements::MainFlow), "");
    runner.SetOverrideCategoryViewLimit(PlacementCategory::Monetization, 5);
    EXPECT_EQ(Run(Placements::MainFlow), "/A /B");
    runner.RemoveOverrideCategoryViewLimit(PlacementCategory::Monetization);
    EXPECT_EQ(Run(Placements::MainFlow), "/A");
}

namespace {
// Shows its view without using the presenter.
struct OnItsOwn : ShowingPopUp {
    using ShowingPopUp::ShowingPopUp;
    Routine Run(IPlacementViewPresenter&) override { return ShowAlone(); }
    Routine ShowAlone() {
        view = test.Create("");
        test.framework.viewPresentation.ShowView(*view);
        co_yield NextStep;
        test.framework.viewPresentation.CloseAndDestroyView(*view, Animate::Yes);
    }
};
}  // namespace

TEST_F(PlacementsTest, PopUpsWithoutThePresenterCountTowardsTheLimit) {
    OnItsOwn a("A", *this), b("B", *this);
    ShowingPopUp c("C", *this);
    for (ShowingPopUp* const one : std::initializer_list<ShowingPopUp*>{&a, &b, &c})
        registry.Register(*one);
    const std::string all = R"([{"ID": "A", "Enabled": true}, {"ID": "B", "Enabled": true},
                                {"ID": "C", "Enabled": true}]})";
    config = (R"({"Main": {"ViewLimit": 1, "Skippable": )" + all + "}").c_str();
    EXPECT_EQ(Run(Placements::MainFlow), "/A");
    config = (R"({"Main": {"Skippable": )" + all + "}").c_str();
    EXPECT_EQ(Run(Placements::MainFlow), "/A /B /C");
    config = (R"({"Main": {"ViewLimit": 1, "Unskippable": )" + all + "}").c_str();
    EXPECT_EQ(Run(Placements::MainFlow), "/A /B /C");
    config =
        R"({"Main": {"ViewLimit": 1, "Unskippable": [{"ID": "A", "Enabled": true}],
                     "Skippable": [{"ID": "B", "Enabled": true}, {"ID": "C", "Enabled": true}]}})";
    EXPECT_EQ(Run(Placements::MainFlow), "/A");
}

TEST_F(PlacementsTest, RewardsOnTheWayHomeCountTowardsTheLimit) {
    ShowingPopUp a("A", *this);
    registry.Register(a);
    config = R"({"Main": {"ViewLimit": 1, "Skippable": [{"ID": "A", "Enabled": true}]}})";
    mainFlow.MainFlowLeft.Raise();
    rewards.RewardFlowStarted.Raise();
    EXPECT_EQ(Run(Placements::MainFlow), "");
    rewards.RewardFlowStarted.Raise();  // a prize on the main screen itself
    mainFlow.MainFlowLeft.Raise();
    EXPECT_EQ(Run(Placements::MainFlow), "/A");
}

TEST_F(PlacementsTest, PopUpMissingInTheConfigurationIsReported) {
    ShowingPopUp a("A", *this), same("A", *this);
    registry.Register(a);
    const std::string report = analytics.Text();
    EXPECT_NE(report.find("PlacementsError"), report.npos);
    EXPECT_THROW(registry.Register(same), std::logic_error);
    EXPECT_EQ(registry.GetPlacementCategory(a), PlacementCategory::Default);

    config = R"({"Main": {"Unskippable": [{"ID": "A", "Enabled": true}]}})";
    EXPECT_EQ(Run(Placements::MainFlow), "/A");
    EXPECT_EQ(registry.GetPlacementCategory(a), PlacementCategory::Monetization);
    config = R"({"Main": {"Unskippable": [{"ID": "A", "PlacementCategory": 1}]}})";
    EXPECT_EQ(registry.GetPlacementCategory(a), PlacementCategory::Monetization);
}

TEST_F(PlacementsTest, ARunThatIsDroppedLeavesNothingBehind) {
    config =
        R"({"Main": {"Unskippable": [{"ID": "Leaves", "Enabled": true}, {"ID": "Waits", "Enabled": true}]}})";
    ShowingPopUp leaves("Leaves", *this), waits("Waits", *this);
    leaves.closes = false;
    waits.waits = true;
    registry.Register(leaves);
    registry.Register(waits);
    Fiber fiber(runner.Run(Placements::MainFlow, {}));
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(runner.RunningPlacementId(), "Waits");
    EXPECT_TRUE(waits.view);
    fiber.Terminate();
    EXPECT_EQ(TakeLog(), "/Leaves /Waits");
    EXPECT_EQ(runner.RunningPlacementId(), "");
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_TRUE(leaves.view);  // it ended by itself, and left its view open on purpose
    EXPECT_FALSE(waits.view);
}

namespace {
struct Silent : NamedPopUp, IRunnableNoBreak {
    using NamedPopUp::NamedPopUp;
    Routine Run(IPlacementViewPresenter&) override { return {}; }
};
}  // namespace

TEST_F(PlacementsTest, PopUpsWithNothingToShowTakeNoFrame) {
    config = R"({"Main": {"Unskippable": [{"ID": "A", "Enabled": true}]}})";
    Silent a("A");
    registry.Register(a);
    EXPECT_FALSE(Fiber(runner.Run(Placements::MainFlow, {}), FiberBucket::Manual).Step());
    EXPECT_EQ(TakeLog(), "/A");
}

namespace {
struct Breaking : NamedPopUp, IRunnableCanBreak {
    using NamedPopUp::NamedPopUp;
    Routine Run(IPlacementViewPresenter&, EnumeratorResult<bool> broke) override {
        AddToLog("breaks");
        broke.value = true;
        co_return;
    }
};
struct Both : Breaking, IRunnableNoBreak {
    using Breaking::Breaking;
    using Breaking::Run;
    Routine Run(IPlacementViewPresenter&) override {
        AddToLog("runs");
        co_return;
    }
};
struct NoToolkitViews : IUIViewManager {
    SharedViewState ShowViewFromPrefab(const std::string&, ViewParameters) override { return {}; }
    SharedViewState ShowViewInstance(IUIView&, ViewParameters) override { return {}; }
    SharedViewState ShowView(const std::type_info&) override { return {}; }
    SharedViewState ShowView(const std::string&) override { return {}; }
    IUIView* TopLayerView() const override { return nullptr; }
    bool AnyViewsAnimating() const override { return false; }
};
struct Mediated : NamedPopUp, IPlacementRunnableNoBreak {
    using NamedPopUp::NamedPopUp;
    Routine Run(IPlacementViewMediator& mediator) override {
        AddToLog(mediator.ShowViewFromPrefab("Old/View") ? "shows" : "shows-none");
        co_return;
    }
};
}  // namespace

TEST_F(PlacementsTest, PlacementsRunOnlyTheirOwnInterfaceTypes) {
    config =
        R"({"Main": {"Unskippable": [{"ID": "Both", "Enabled": true}, {"ID": "Mediated", "Enabled": true},
                                          {"ID": "Breaking", "Enabled": true}]}})";
    Both both("Both");
    Mediated mediated("Mediated");
    Breaking breaking("Breaking");
    for (IPlacementRunnable* const one :
         std::initializer_list<IPlacementRunnable*>{&both, &mediated, &breaking})
        registry.Register(*one);
    EXPECT_EQ(Run(Placements::MainFlow), "runs /Both breaks /Breaking");
    std::string report = analytics.Text();
    EXPECT_NE(report.find("PlacementRunnableTypeMismatch"), report.npos);
    EXPECT_NE(report.find("data0=Mediated data1=Main"), report.npos) << report;

    NoToolkitViews toolkitViews;
    const PlacementForZenthraSystemUI more(runner, toolkitViews, framework.viewPresentation);
    RunToItsEnd(runner.Run(NonBreakablePlacementIdentifier("Main")));
    EXPECT_EQ(TakeLog(), "runs /Both shows-none /Mediated");
    report = analytics.Text();
    EXPECT_NE(report.find("data0=Breaking data1=Main"), report.npos) << report;
}
