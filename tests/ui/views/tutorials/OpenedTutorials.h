// Tutorials on views as in the game, with a database and views that are written in the tests.
#pragma once
#include "analytics/events/RecordingAnalytics.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/masks/MaskOverlayWidget.h"
#include "ui/views/tutorials/ViewTutorialsSystem.h"

#include <optional>

void RegisterMasksClasses();
void RegisterViewTutorialClasses();

struct OpenedTutorials : CanvasViewsTest, IConfigGetter<ViewTutorialsConfiguration> {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterMasksClasses();
        RegisterViewTutorialClasses();
    }

    OpenedTutorials() {
        sections.Add<TutorialPersistableState>("menuTutorial", Table::Private);
        document.emplace(0, synchronizer, UserSettingsInitializationData(), nullptr, sections);
        files["TutorialOverlayView"] =
            "{ place: {}, Canvas: { touch: false }, DisableViewBlocking: {},"
            "  TutorialOverlayView: { maskOverlayWidget: \"Veil\" },"
            "  children: { Veil: { MaskedVeil: { colour: \"#000000FF\", touch: false },"
            "                      MaskOverlayWidget: {} } } }";
    }

    // `definitions` are the entries of the database.
    ViewTutorialsSystem& Open(const std::string& definitions) {
        files["TutorialsDatabase"] = "{ tutorialDefinitions: [" + definitions + "] }";
        return Open();
    }
    ViewTutorialsSystem& Open() {
        return system.emplace(framework.viewPresentation, stack, canvasViews.inputController,
                              analytics, *document, state.emplace(*document), *this);
    }

    // Looks for a tutorial as the main flow does. Returns the name of the running one.
    std::string LookFor() {
        system->viewQuery.TryRunTutorial();
        const auto* const running = system->tutorials.RunningTutorial();
        return running ? running->name : "";
    }
    std::string Seen() {
        std::string ids;
        for (const std::string& id : state->Get()->CompletedTutorials) ids += id + " ";
        return ids;
    }
    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    std::shared_ptr<const ViewTutorialsConfiguration> Get() const override {
        return std::make_shared<ViewTutorialsConfiguration>(configuration);
    }

    OpenedStore store;
    SynchronizerSlot synchronizer;
    SettingsSections sections;
    std::optional<UserSettingsManager> document;
    std::optional<UserSettingsGetter<TutorialPersistableState>> state;
    RecordingAnalytics analytics{AddTutorialEvents};
    ViewTutorialsConfiguration configuration;
    MaskOverlayWidgetController maskOverlayWidgets;
    std::optional<ViewTutorialsSystem> system;
};
